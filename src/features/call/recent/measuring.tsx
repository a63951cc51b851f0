import { useCallback, useState, type ReactNode } from 'react';
import { View, type LayoutChangeEvent } from 'react-native';
import { useLatestHandler } from '@/state';
import { ROUNDING, withHeight, type Heights } from './fitting';

/** The height of a view, and the handler by which it reports it. */
export function useHeight() {
  const [height, setHeight] = useState(0);
  const onLayout = useCallback(({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    setHeight((known) => (Math.abs(known - layout.height) < ROUNDING ? known : layout.height));
  }, []);
  return [height, onLayout] as const;
}

/** The heights of the forms with these keys. */
export function useHeights(keys: readonly string[]) {
  const [heights, setHeights] = useState<Heights>(new Map());
  const report = useLatestHandler((key: string, height: number) =>
    setHeights((known) => withHeight(known, key, height, keys)),
  );
  return [heights, report] as const;
}

type MeasuredProps = {
  name: string;
  report(key: string, height: number): void;
  children: ReactNode;
};

/** Lays its content out at the full width of its parent, unseen, unheard and untouched. */
export function Measured({ name, report, children }: MeasuredProps) {
  return (
    <View
      aria-hidden
      onLayout={({ nativeEvent }) => report(name, nativeEvent.layout.height)}
      style={{ position: 'absolute', top: 0, left: 0, right: 0, opacity: 0, pointerEvents: 'none' }}
    >
      {children}
    </View>
  );
}
