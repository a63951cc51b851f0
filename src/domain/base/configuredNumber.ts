/** The whole number a setting's text holds; anything else counts as not configured. */
export function configuredWholeNumber(text: string | undefined): number | undefined {
  if (!text?.trim()) return undefined;
  const number = Number(text);
  return Number.isInteger(number) ? number : undefined;
}
