/**
 * The older text of a transcript, in front of the lines of its segments. `renderings` are the forms
 * those lines may have; a transcript that ends with none of them gives nothing.
 */
export function textBeforeSegments(
  transcript: string,
  renderings: readonly string[],
): string | undefined {
  const lines = renderings.find((rendered) => rendered !== '' && transcript.endsWith(rendered));
  return lines === undefined ? undefined : transcript.slice(0, -lines.length).trim();
}
