/** Records put into words, rows and stages. No views. */
export * from './accounts';
export * from './call-cards';
export * from './callers';
export * from './calls';
export * from './clocks';
export * from './contacts';
export * from './conversations';
export * from './home';
export * from './lines';
export * from './live-call';
export * from './number-field';
export * from './previews';
export * from './recording';
export { createGrouping } from './reuse/grouping';
export * from './search';
export * from './transcript';
export * from './words';
export { perObject } from './reuse/perObject';
