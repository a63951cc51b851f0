/** A failed text goes beneath whatever has been written since, unless it still stands there itself. */
export function restoredDraft(draft: string | undefined, text: string): string {
  const written = draft?.trim();
  if (!written) return text;
  return `\n${written}\n`.includes(`\n${text}\n`) ? written : `${written}\n${text}`;
}
