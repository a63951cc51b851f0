import { Dimensions } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { clamp } from '@/domain';

type Detents = { sheetAllowedDetents: number[] };

/** What the short form of the call details needs, in density-independent pixels. */
const briefHeight = 256;

const detentsOf = new Map<number, Detents>();

/** A call opened for a glance starts as a low sheet; it can be pulled up like any other. */
export function briefDetents({ brief }: Readonly<Record<string, unknown>>): Detents | undefined {
  if (brief !== '1') return undefined;
  const { height } = Dimensions.get('window');
  const fraction = briefFraction(height - (initialWindowMetrics?.insets.top ?? 0));
  const known = detentsOf.get(fraction) ?? { sheetAllowedDetents: [fraction, 1] };
  detentsOf.set(fraction, known);
  return known;
}

export function briefFraction(usableHeight: number): number {
  const fraction = clamp(briefHeight / usableHeight, 0.2, 0.5);
  return Math.round(fraction * 100) / 100;
}
