export type Diary = ReturnType<typeof createDiary>;

/** What happened in one run, to be printed when it fails. */
export function createDiary() {
  const began = Date.now();
  const lines: string[] = [];
  return {
    note(what: string): void {
      lines.push(`${((Date.now() - began) / 1000).toFixed(2).padStart(7)} s  ${what}`);
    },
    text: () => lines.join('\n'),
  };
}
