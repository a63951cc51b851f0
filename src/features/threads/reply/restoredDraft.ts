/** A failed text goes beneath whatever has been written since, unless it is still there itself. */
export function restoredDraft(draft: string | undefined, text: string): string {
  const written = draft?.trim();
  return written && written !== text ? `${written}\n${text}` : text;
}
