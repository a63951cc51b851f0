/** A tel: link opens the inbox; its number goes nowhere. */
export function redirectSystemPath({ path }: { path: string }): string {
  return /^tel:/i.test(path) ? '/inbox' : path;
}
