import { useEffect, type ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';
import { fadingEdges } from '@/platform/fadingEdges';
import { restOfColumn } from '../boxes';
import { LatestPill } from '../transcript/LatestPill';
import { useTranscriptScroll } from '../transcript/useTranscriptScroll';
import { Scroller } from './Scroller';

const fades = { top: 8, bottom: 16 };

type ScrollingColumnProps = {
  style: ViewStyle;
  /** A sentence at the column's end, which is brought into view when it comes. */
  news?: string;
  /** It holds a growing transcript, and keeps to its newest words as a list of its own would. */
  follows?: boolean;
  children: ReactNode;
};

/** Fills the room above the dock, and fades out where there is more. */
export function ScrollingColumn({ style, news, follows = false, children }: ScrollingColumnProps) {
  const { reading, edges, jumpToLatest, props } = useTranscriptScroll(follows, follows);
  const scroller = props.ref;
  useEffect(() => {
    if (!news) return undefined;
    const frame = requestAnimationFrame(() => scroller.current?.scrollToEnd({ animated: false }));
    return () => cancelAnimationFrame(frame);
  }, [news, scroller]);
  return (
    <View style={restOfColumn}>
      <Scroller
        {...props}
        {...fadingEdges(edges.above ? fades : { ...fades, top: 0 }, restOfColumn)}
        contentContainerStyle={[style, { flexGrow: 1, paddingBottom: fades.bottom }]}
      >
        {children}
      </Scroller>
      {follows && <LatestPill shown={reading} onPress={jumpToLatest} />}
    </View>
  );
}
