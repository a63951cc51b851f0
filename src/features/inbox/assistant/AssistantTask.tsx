/*
 * Draws one assistant call as a card that opens the call when pressed: avatar, name, status, line
 * and time, and a summary where there is one. The call comes in ready for display, while the
 * connection state and the lines are read from the store here. Whether the call has ended decides
 * the card's colours.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { isNumberName } from '@/domain';
import { PersonAvatar } from '@/features/call';
import { Pressable } from '@/platform/pressable';
import {
  assistantActivity,
  assistantOwnerTransferFailed,
  callHasEnded,
  homeRowDate,
  lineIdentity,
  ownerTransferFailureDetail,
  rowDisplayName,
  type PresentedCall,
} from '@/presentation';
import { DynamicText, Glyph, T, useTheme, useTokens } from '@/ui';
import { selectAllLines, useVizezState, useWorkspaceActions } from '@/workspace';

type Props = { call: PresentedCall; now: number };

/**
 * Memoized, so a list render leaves a card alone while its call object and `now` are the same. Its
 * own store reads still update it.
 */
export const AssistantTask = memo(function AssistantTask({ call, now }: Props) {
  const { c, s } = useTheme();
  const { colors, ripple, space } = useTokens();
  const { showCall } = useWorkspaceActions();
  // The status label depends on the connection as well as on the call, so a card has to follow
  // both.
  const offline = useVizezState((vizez) => !vizez.connected);
  const { label } = assistantActivity(call, offline);
  const name = rowDisplayName(call.name);
  const live = !callHasEnded(call.status);
  // A live card is tinted and an ended one has the plain cell colour. The avatar is told the same
  // surface, and a live card's status chip takes the cell colour to stand out from the tint.
  const surface = live ? c.aiSoft : colors.cell;
  return (
    <Pressable
      role="button"
      aria-label={`Review assistant task for ${name}`}
      onPress={() => showCall(call)}
      android_ripple={{ color: ripple, foreground: true }}
      style={[s.panel, s.taskCard, { overflow: 'hidden', backgroundColor: surface }]}
    >
      <View style={[s.taskMeta, { gap: space.md }]}>
        <PersonAvatar name={call.name} size={44} assistant surface={surface} />
        <View style={s.grow}>
          <View style={s.sectionTop}>
            <T
              variant="titleMedium"
              numberOfLines={1}
              // Cut short, all numbers of an area would look alike.
              adjustsFontSizeToFit={isNumberName(call.name)}
              style={s.grow}
            >
              {name}
            </T>
            <View
              accessible
              role="img"
              aria-label={`Assistant status: ${label}`}
              style={[s.assistantStatus, live && { backgroundColor: colors.cell }]}
            >
              <DynamicText style={s.assistantStatusText}>{label}</DynamicText>
            </View>
          </View>
          <AssistantTaskWhen call={call} now={now} />
        </View>
      </View>
      <AssistantTaskSummary call={call} />
      <View style={s.sectionTop}>
        <DynamicText style={s.linkText}>View task</DynamicText>
        <Glyph name="arrow_forward" size={18} color={c.accent} />
      </View>
    </Pressable>
  );
});

function AssistantTaskWhen({ call, now }: Props) {
  // The line may be gone from the list, which leaves this undefined. It matters only when the call
  // has no `lineLabel` of its own, because that label comes first.
  const line = useVizezState((vizez) => selectAllLines(vizez).find(({ id }) => id === call.lineId));
  const time = homeRowDate({ latestAt: call.createdAt, date: call.date }, now);
  return (
    <T variant="bodySmall" color="labelSecondary">
      {`${call.lineLabel || lineIdentity(line)} · ${time}`}
    </T>
  );
}

function AssistantTaskSummary({ call }: { call: PresentedCall }) {
  // A failed transfer to the owner is told in place of the summary, even where the call has one.
  // With no text, or an empty one, nothing is drawn.
  const text = assistantOwnerTransferFailed(call) ? ownerTransferFailureDetail : call.summary;
  return text ? (
    <T variant="bodyMedium" color="assistant" italic>
      {text}
    </T>
  ) : null;
}
