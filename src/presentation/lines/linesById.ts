/** Of two lines with one id the first counts, so that a current line wins over its history. */
export function linesById<Line extends { id: string }>(lines: readonly Line[]): Map<string, Line> {
  const byId = new Map<string, Line>();
  for (const line of lines) if (!byId.has(line.id)) byId.set(line.id, line);
  return byId;
}
