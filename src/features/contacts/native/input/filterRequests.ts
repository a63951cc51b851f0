import { useEffect, useState } from 'react';
import { isPlainObject } from '@/domain';
import type { NativeViewEvent } from '@/platform/nativeViews';
import { createStore, useStore } from '@/state';
import { useDirectoryControls } from '@/workspace';

// Between the native list and a toolbar apart from it, as a split layout has. No screen has one.

export type DirectoryFilterRequest = { filter: string; sequence: number; activation: string };

const lastRequest = createStore<DirectoryFilterRequest>({
  filter: 'all',
  sequence: 0,
  activation: '',
});
const directoryFilter = createStore('all');

function useActivation(): string {
  const { scope, activationEpoch } = useDirectoryControls();
  return `${scope}\n${activationEpoch}`;
}

export function useRequestContactsFilter(): (filter: string) => void {
  const activation = useActivation();
  return (filter) =>
    lastRequest.set(({ sequence }) => ({ filter, sequence: sequence + 1, activation }));
}

/** A request counts only in the directory that it was made in. */
export function useContactsFilterRequest(): DirectoryFilterRequest | undefined {
  const request = useStore(lastRequest);
  return request.activation === useActivation() ? request : undefined;
}

/** The same, without what was asked before the caller was first drawn. */
export function useMountedFilterRequest(): DirectoryFilterRequest | undefined {
  const [before] = useState(() => lastRequest.get().sequence);
  const request = useContactsFilterRequest();
  return request && request.sequence > before ? request : undefined;
}

/** The filter that the native list has reported. */
export const useDirectoryFilter = (): string => useStore(directoryFilter);

export function onDirectoryFilter({ nativeEvent }: NativeViewEvent): void {
  const filter = isPlainObject(nativeEvent) && nativeEvent.filter;
  if (typeof filter === 'string' && /^(?:(?:all|favorites|follow-up)$|group:)/.test(filter)) {
    directoryFilter.set(filter);
  }
}

const resetFilter = () => directoryFilter.set('all');

export function useDirectoryFilterBinding() {
  useEffect(() => {
    resetFilter();
    return resetFilter;
  }, []);
  return { request: useMountedFilterRequest(), onFilter: onDirectoryFilter };
}
