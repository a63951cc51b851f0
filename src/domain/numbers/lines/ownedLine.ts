/** What the rules of numbers read of an account's line. */
export type OwnedLine = {
  readonly id: string;
  readonly number: string;
  readonly voice: boolean;
  readonly inbound: boolean;
};

/** The line of this id, when it takes incoming calls. */
export function incomingLine<Line extends OwnedLine>(
  lines: readonly Line[],
  lineId: string,
): Line | undefined {
  return lines.find(({ id, voice, inbound }) => id === lineId && voice && inbound);
}

/** Whether a number is itself a line, as a cell is that has moved here: no carrier forwards it. */
export function isOwnLine(lines: readonly { readonly number: string }[], number: string): boolean {
  return lines.some((line) => line.number === number);
}
