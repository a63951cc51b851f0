import type { ComponentProps, ReactNode } from 'react';
import type { Text } from 'react-native';

type TextProps = ComponentProps<typeof Text>;

const rightToLeft = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefe]/;
/**
 * A bracket around the whole number isn't a part of it, or it would be turned without the other one.
 * Nor is a part of the date or the hour beside it: "14:30" would fall apart.
 */
const phoneNumber =
  /(?<!\d[:/.-]?)\+?(?:\d|\(\+?\d+\))(?:[\d \u00a0\u202f.\u2011-]|\(\d+\)){5,}\d(?![:/]?\d)/g;

/** Beside Arabic, Hebrew and the like, a number shows its parts in another order. */
export const holdsRightToLeft = (text: string) => rightToLeft.test(text);

/** The unseen characters between which a stretch keeps its order, whatever stands beside it. */
export const isolation = { start: '\u2066', end: '\u2069' };

/** Isolates the phone numbers in a text where that is needed. It is for the eye alone. */
export function withIsolatedNumbers(text: string): string {
  if (!holdsRightToLeft(text)) return text;
  return text.replace(phoneNumber, `${isolation.start}$&${isolation.end}`);
}

/** What can be selected stays as it is: it would be copied with the unseen characters. */
export function isolatedNumbers({
  children,
  selectable,
  'aria-label': label,
}: TextProps): TextProps {
  const text = selectable ? '' : plainText(children);
  const drawn = withIsolatedNumbers(text);
  return drawn === text ? nothing : { children: drawn, 'aria-label': label ?? text };
}

const nothing = {};

/** Empty when there is more than words among the children. */
function plainText(children: ReactNode): string {
  if (typeof children === 'string') return children;
  if (!Array.isArray(children) || children.some((one) => typeof one === 'object' && one)) return '';
  return children.filter((one) => typeof one !== 'boolean').join('');
}
