import { useEffect, useRef, type ComponentPropsWithRef, type ReactNode } from 'react';
import { ScrollView, type ViewStyle } from 'react-native';
import { fadingEdges } from '@/platform/fadingEdges';
import { restOfColumn } from '../boxes';

const FADE = 16;

/** A part of the call that scrolls when it must, also by keys, and lets taps through a keyboard. */
export function Scroller(props: ComponentPropsWithRef<typeof ScrollView>) {
  return <ScrollView keyboardShouldPersistTaps="handled" tabIndex={0} {...props} />;
}

type ScrollingColumnProps = {
  style: ViewStyle;
  /** A sentence at the column's end, which is brought into view when it comes. */
  news?: string;
  children: ReactNode;
};

/** Fills the room above the dock, and fades out where there is more below. */
export function ScrollingColumn({ style, news, children }: ScrollingColumnProps) {
  const scroller = useRef<ScrollView>(null);
  useEffect(() => {
    if (!news) return undefined;
    const frame = requestAnimationFrame(() => scroller.current?.scrollToEnd({ animated: false }));
    return () => cancelAnimationFrame(frame);
  }, [news]);
  return (
    <Scroller
      ref={scroller}
      {...fadingEdges({ top: 0, bottom: FADE }, restOfColumn)}
      contentContainerStyle={[style, { paddingBottom: FADE }]}
    >
      {children}
    </Scroller>
  );
}
