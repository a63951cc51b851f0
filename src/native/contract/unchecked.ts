/** The fields of whatever the module sent; nothing for a value that has none. */
export function fieldsOf(value: unknown): Readonly<Record<string, unknown>> | undefined {
  return typeof value === 'object' && value !== null
    ? (value as Record<string, unknown>)
    : undefined;
}

export function isAmong<Word extends string>(
  words: readonly Word[],
  value: unknown,
): value is Word {
  return words.includes(value as Word);
}
