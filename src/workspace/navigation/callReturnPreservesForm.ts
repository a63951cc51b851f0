import { useEffect } from 'react';
import { rootRoutes } from '@/ui/stacks';

const written = new Set<object>();

/** For a form on a page that a call leaves otherwise. It holds the page once it is written on. */
export function usePreservedForm(isWritten: boolean): void {
  useEffect(() => {
    if (!isWritten) return undefined;
    const form = {};
    written.add(form);
    return () => void written.delete(form);
  }, [isWritten]);
}

export const isFormWritten = () => written.size > 0;

/** Whether a path shows a form that must not be left only because a call has ended. */
export function callReturnPreservesForm(path: string): boolean {
  if (isFormWritten()) return true;
  const shown = path.replace(/^\//, '');
  if (/(?:^|\/)call-details\//.test(shown)) return false;
  const [route] = Object.keys(rootRoutes)
    .filter((name) => shown === name || shown.startsWith(`${name}/`))
    .sort((one, other) => other.length - one.length);
  const presentation = route && rootRoutes[route]?.options?.presentation;
  return presentation !== undefined && presentation !== 'card';
}
