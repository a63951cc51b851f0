/** Makes a view one element for a screen reader. */
export const spokenAs = (label: string) =>
  ({ accessible: true, role: 'group', 'aria-label': label }) as const;
