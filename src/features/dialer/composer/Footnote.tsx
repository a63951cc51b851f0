/*
 * Draws themed text as a secondary footnote by default; since the caller's props are spread last,
 * a passed variant or color wins.
 */
import { T, type ThemedTextProps } from '@/ui';

export function Footnote(text: ThemedTextProps) {
  return <T variant="footnote" color="labelSecondary" {...text} />;
}
