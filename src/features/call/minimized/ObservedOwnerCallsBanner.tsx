/*
 * Lists the owner's calls that go on elsewhere, as cards that open the conversation. The banner
 * reads the calls and lines from the workspace, pairs them by line id and hands the pair to a
 * memoized row. The row works out the name, status, caption and start time, and CallDetailLine
 * runs its clock.
 */
import { memo } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { formatVizezNumber, type SyncedCall } from '@/domain';
import { useKeyboardShown } from '@/platform/keyboard';
import { Pressable } from '@/platform/pressable';
import { callClockTiming, lineDisplayName, type LabelledLine } from '@/presentation';
import { T, useTokens } from '@/ui';
import { useVizezShallow, useVizezState, useWorkspaceActions } from '@/workspace';
import { restOfRow, row, shrinking } from '../boxes';
import { Scroller } from '../surface/Scroller';
import { CallDetailLine } from './CallDetailLine';
import { observedCaptionText, observedOwnerCalls, ownerAudioLabel } from './observedCalls';

/** The owner's calls that go on elsewhere. */
export function ObservedOwnerCallsBanner() {
  const { space } = useTokens();
  const calls = useVizezShallow(observedOwnerCalls);
  // A call's lineId may match none of these. `find` then gives undefined, and the row names the
  // line "Zandle".
  const lines = useVizezState((vizez) => vizez.lines);
  // The list may take half the window's height and scrolls beyond that: 400 of 800 upright, 195 of
  // 390 when turned. The value is read through a hook, so it follows a rotation.
  const { height } = useWindowDimensions();
  // On a small phone they would leave no room for what is written.
  const writing = useKeyboardShown();
  // This stands after all the hooks, as they must run in the same order whether or not anything is
  // drawn.
  if (calls.length === 0 || writing) return null;
  return (
    <Scroller
      // What stands beneath, a reply's field for one, keeps its place on a turned phone.
      style={[shrinking, { maxHeight: height / 2 }]}
      contentContainerStyle={{
        gap: space.sm,
        paddingHorizontal: space.lg,
        paddingVertical: space.sm,
      }}
    >
      {calls.map((call) => (
        <ObservedCallRow
          key={call.id}
          call={call}
          line={lines.find(({ id }) => id === call.lineId)}
        />
      ))}
    </Scroller>
  );
}

/**
 * It takes the call and line as separate objects, so that memo can skip a row when another call in
 * the list changes and its own two objects stay the same.
 */
export const ObservedCallRow = memo(function ObservedCallRow({
  call,
  line,
}: {
  call: SyncedCall;
  line?: LabelledLine;
}) {
  const { colors, elevation, radius, space } = useTokens();
  const { openConversation } = useWorkspaceActions();
  // `||` lets an empty name fall through to the destination, which `??` would not.
  const name = formatVizezNumber(call.name || call.destination);
  const status = ownerAudioLabel(call);
  const lineName = line ? lineDisplayName(line) : 'Zandle';
  // An empty string means that there is no caption, and the row then leaves out that text instead
  // of keeping a blank line.
  const caption = observedCaptionText(call);
  // The row passes `connected: true` with this start and no recovery, so CallDetailLine shows a
  // running time. The status it passes along isn't drawn there; it stands in the text beneath.
  const { startedAt } = callClockTiming(call);
  return (
    <Pressable
      role="button"
      aria-label={`View live call with ${name}. ${status}. ${lineName}`}
      accessibilityHint="Shows the live conversation and captions without joining audio"
      onPress={() => openConversation(call.destination, call.lineId, call.id)}
      style={({ pressed }) => ({
        gap: space.xxs,
        paddingVertical: space.md,
        paddingHorizontal: space.lg,
        borderRadius: radius.card,
        backgroundColor: colors.cell,
        // On Home it floats over rows of its own colour.
        boxShadow: elevation.raised,
        borderWidth: 1,
        borderColor: colors.separator,
        opacity: pressed ? 0.7 : 1,
      })}
    >
      <View style={[row, { gap: space.sm }]}>
        <T variant="titleMedium" numberOfLines={1} style={restOfRow}>
          {name}
        </T>
        <CallDetailLine timeOnly summary={{ connected: true, startedAt, status }} />
      </View>
      <T variant="footnote" color="labelSecondary" numberOfLines={1}>
        {`${status} · ${lineName}`}
      </T>
      {caption !== '' && (
        <T variant="subheadline" numberOfLines={2}>
          {caption}
        </T>
      )}
    </Pressable>
  );
});
