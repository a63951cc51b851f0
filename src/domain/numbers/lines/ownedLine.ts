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
