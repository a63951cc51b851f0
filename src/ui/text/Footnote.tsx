/*
 * Presets variant and colour for `T`; props spread last override both.
 */
import { T, type ThemedTextProps } from './T';

export function Footnote(text: ThemedTextProps) {
  return <T variant="footnote" color="labelSecondary" {...text} />;
}
