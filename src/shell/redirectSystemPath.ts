/**
 * What the router opens for a link from outside. A tel: link opens the inbox; its number goes
 * nowhere. The way back from a provider's sign-in page carries the new session's cookie, which only
 * the sign-in may see: no route gets it among its parameters.
 */
export function redirectSystemPath({ path }: { path: string }): string {
  if (/^tel:/i.test(path)) return '/inbox';
  return path.replace(/([?&])cookie=[^&#]*(&?)/, (_cookie, before, after) => (after ? before : ''));
}
