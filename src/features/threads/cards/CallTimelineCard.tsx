/*
 * Draws one call in a thread as a card, and opens the call's details from it. callCardModel turns
 * the call and the connection state into a model, which the header and the body share, so both
 * show the same state of the call. The follow-up row is read from the workspace by the call's id
 * and not from the model.
 */
import { memo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { CallFollowUpRow, useCallDetailsLink } from '@/features/call-details';
import { Pressable } from '@/platform/pressable';
import {
  briefCallRecord,
  callCardModel,
  useExpiryRefresh,
  type PresentedCall,
} from '@/presentation';
import { Glyph, T, useTokens } from '@/ui';
import { selectFollowUps, useVizezActions, useVizezState } from '@/workspace';
import { AssistantAskLine } from './AssistantWords';
import { CardBody } from './CardBody';
import { CardHeader } from './CardHeader';

type CallTimelineCardProps = {
  call: PresentedCall;
  /** A stamp above it already says the time. */
  stamped: boolean;
};

/** A call among the texts. A tap opens its details. */
export const CallTimelineCard = memo(function CallTimelineCard({
  call,
  stamped,
}: CallTimelineCardProps) {
  const { colors, material, radius, ripple } = useTokens();
  // Goes into the model and on to the body and the follow-up row, so losing the connection changes
  // all three.
  const online = useVizezState((vizez) => vizez.connected);
  const openDetails = useCallDetailsLink();
  // Filled by CardHeader and handed to openDetails along with the call, so it has to stay on the
  // header's pressable.
  const header = useRef<View>(null);
  // A call without a recording passes undefined, as a hook has to run at every render.
  useExpiryRefresh(call.recording?.expiresAt);
  const model = callCardModel(call, online);
  // Both the card and its header use this, so a tap anywhere and a screen reader's press on the
  // header do the same.
  const open = () => openDetails(call.id, briefCallRecord(call), header);

  return (
    <View style={styles.column}>
      {model.asked ? <AssistantAskLine asked={model.asked} /> : null}
      <Pressable
        // Screen readers and keyboards reach the card by its header.
        accessible={false}
        tabIndex={-1}
        onPress={open}
        android_ripple={{ color: ripple, foreground: true }}
        style={[
          styles.surface,
          { borderRadius: radius.card, backgroundColor: material.surfaceContainer },
        ]}
      >
        <CardHeader ref={header} call={call} model={model} stamped={stamped} onPress={open} />
        <CardBody call={call} model={model} online={online} />
        {!model.live && (
          <View style={styles.details}>
            <T variant="bodySmall" color="labelSecondary" style={{ flex: 1 }}>
              {model.details}
            </T>
            <Glyph name="chevron_right" size={14} color={colors.labelSecondary} />
          </View>
        )}
        <CardFollowUp callId={call.id} online={online} />
      </Pressable>
    </View>
  );
});

function CardFollowUp({ callId, online }: { callId: string; online: boolean }) {
  const { saveCallFollowUp } = useVizezActions();
  // Selecting just this call's entry keeps the card from rendering again for a follow-up of
  // another call. Without an entry, no row is shown.
  const followUp = useVizezState((vizez) => selectFollowUps(vizez).get(callId));
  if (!followUp) return null;
  return <CallFollowUpRow followUp={followUp} connected={online} onSave={saveCallFollowUp} />;
}

/**
 * The surface hides its overflow so that its content keeps to the rounded corners.
 */
const styles = StyleSheet.create({
  column: { gap: 8 },
  surface: { gap: 8, paddingVertical: 12, paddingHorizontal: 16, overflow: 'hidden' },
  details: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
