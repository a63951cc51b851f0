/**
 * What the router opens for a link from outside. A tel: link opens the inbox; its number goes
 * nowhere. The way back from a provider's sign-in page carries the new session's cookie, which only
 * the sign-in may see: no route gets it among its parameters. Nothing opens when such a way back
 * names no page of its own: the running app stays on the page that went to the provider.
 */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }): string {
  if (/^tel:/i.test(path)) return '/inbox';
  if (!initial && /^(?:[\w.-]+:\/\/)?\/\?/.test(path)) return '';
  return path.replace(/([?&])cookie=[^&#]*(&?)/, (_cookie, before, after) => (after ? before : ''));
}
