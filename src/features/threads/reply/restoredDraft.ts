/** A failed text goes beneath whatever has been written since. */
export function restoredDraft(draft: string | undefined, text: string): string {
  const written = draft?.trim();
  return written ? `${written}\n${text}` : text;
}
