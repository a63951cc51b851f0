import { rootRoutes } from '@/ui/stacks';

/** Whether a path shows a form that must not be left only because a call has ended. */
export function callReturnPreservesForm(path: string): boolean {
  const shown = path.replace(/^\//, '');
  if (/(?:^|\/)call-details\//.test(shown)) return false;
  const [route] = Object.keys(rootRoutes)
    .filter((name) => shown === name || shown.startsWith(`${name}/`))
    .sort((one, other) => other.length - one.length);
  const presentation = route && rootRoutes[route]?.options?.presentation;
  return presentation !== undefined && presentation !== 'card';
}
