/*
 * Makes touch events visible as text. One example lists the phases of a drag on a list that can
 * also be pulled to refresh, one tells a tap on a key from a hold and a slide, and one counts the
 * lines that a text was broken into. Each keeps its own state, fed by the event handlers and drawn
 * beside what was touched.
 */
import { useRef, useState } from 'react';
import { FlatList, View } from 'react-native';
import { useDragEvents } from '@/platform/dragEvents';
import { fadingEdges } from '@/platform/fadingEdges';
import { useKeyTouches, type Touches } from '@/platform/keyTouches';
import { Pressable } from '@/platform/pressable';
import { RefreshControl } from '@/platform/refreshControl';
import { T, useTokens } from '@/ui';
import { Example } from '../KitPage';

const rows = Array.from({ length: 60 }, (_, index) => `Row ${index + 1}`);

export function DraggedList() {
  const { hex, material } = useTokens();
  const [heard, setHeard] = useState<string[]>([]);
  const [refreshing, setRefreshing] = useState(false);
  // Appends to the newest list rather than to the one of this rendering, since several events can
  // arrive before the next drawing.
  const hear = (event: string) => setHeard((before) => [...before, event]);
  const drags = useDragEvents({
    // A new drag starts the record over, so a fling that comes to rest reads "drag, fling, rest".
    onScrollBeginDrag: () => setHeard(['drag']),
    // A velocity that is zero or missing counts as letting go.
    onScrollEndDrag: ({ nativeEvent }) => hear(nativeEvent.velocity?.y ? 'fling' : 'let go'),
    onMomentumScrollEnd: () => hear('rest'),
  });
  const refresh = () => {
    setRefreshing(true);
    // Nothing is loaded here: the indicator just stays for one second.
    setTimeout(() => setRefreshing(false), 1000);
  };
  return (
    <Example title="A list to drag, fling and pull">
      <View style={{ width: '100%', height: 220 }}>
        <FlatList
          testID="dragged-list"
          tabIndex={0}
          data={rows}
          renderItem={({ item }) => <T style={{ padding: 8 }}>{item}</T>}
          refreshControl={
            <RefreshControl
              refreshing={refreshing}
              onRefresh={refresh}
              colors={[hex.tint]}
              progressBackgroundColor={material.surfaceContainerHigh}
            />
          }
          {...drags}
          {...fadingEdges({ top: 24, bottom: 24 })}
        />
      </View>
      <T testID="drags">{heard.join(', ') || 'At rest'}</T>
    </Example>
  );
}

export function HeldKey() {
  const { colors } = useTokens();
  // Where and when the touch began. It is a ref because handlers alone read it and it needs no
  // drawing; undefined after a slide means that the touch no longer counts.
  const start = useRef<Touches>(undefined);
  const [said, say] = useState('Untouched');
  const touches = useKeyTouches({
    onTouchStart: (touch) => (start.current = touch),
    onTouchMove({ touches: [now] }) {
      const from = start.current?.touches[0];
      // Just the sideways way counts, in both directions: from 100 to 110 is still on the key, to
      // 111 is off it.
      if (!from || !now || Math.abs(now.pageX - from.pageX) <= 10) return;
      // Forgetting the start makes further moves return early and keeps a later press from
      // replacing "Slid off".
      start.current = undefined;
      say('Slid off');
    },
    onTouchCancel: () => say('Slid off'),
    onPress({ touched, timestamp = 0 }) {
      // A press that came without a touch has no start to measure from, so it is told apart first.
      // With a start at 1000, a press at 1499 is "Tapped" and one at 1500 "Held".
      if (!touched) say('Activated');
      else if (start.current) say(timestamp - start.current.timestamp >= 500 ? 'Held' : 'Tapped');
    },
  });
  return (
    <Example title="A key to tap, hold and slide off">
      <Pressable
        role="button"
        style={{ padding: 24, borderRadius: 32, backgroundColor: colors.fill }}
        {...touches}
      >
        <T>Key</T>
      </Pressable>
      <T testID="key">{said}</T>
    </Example>
  );
}

export function CountedLines() {
  // Stays 0 until the text has been laid out, and follows when another width breaks it anew.
  const [lines, setLines] = useState(0);
  return (
    <Example title={`Lines of text: ${lines}`}>
      <T onTextLayout={({ nativeEvent }) => setLines(nativeEvent.lines.length)}>
        A sentence that fits on one line in a wide window, but not on a phone.
      </T>
    </Example>
  );
}
