export { createClientPublication, type ClientPublication } from './clientPublication';
export { shallowEqual } from './shallowEqual';
export { deepEqual, shareStructure } from './shareStructure';
export { createStore, type ReadableStore, type Store, type Update } from './store';
export { type Equality, useStore } from './useStore';
export { fieldSetter, patchStore, type Patch } from './storeFields';
export { useLatest } from './useLatest';
export { memoCell } from './memoCell';
export { useLatestHandler } from './useLatestHandler';
