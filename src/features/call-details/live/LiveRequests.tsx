/*
 * Gathers what can be done during a live call: answer the assistant's requests, take the call
 * over, move it to this device or end it. Nothing is drawn once the call has ended. Taking over
 * and moving both get `close`, so the sheet closes before either runs. `MoveAction` and
 * `EndAssistantCall` check the connection themselves, which is why they stand outside the
 * `connected` tests.
 */
import { View } from 'react-native';
import { AttemptFailureContext, CallRequestPanel } from '@/features/call';
import { callHasEnded, canJoinAssistant, type PresentedCall } from '@/presentation';
import { useLatestHandler } from '@/state';
import { useTokens } from '@/ui';
import { useErrorReport, useVizezState } from '@/workspace';
import { Section } from '../kit/Section';
import { BodyText, Note } from '../kit/sheetTexts';
import { useCloseCallDetails } from '../presence/callDetailsNavigation';
import { EndAssistantCall } from './endControls';
import { JoinAction } from './JoinAction';
import { MoveAction } from './MoveAction';

/** What the owner can do about a call that is still going on. */
export function LiveRequests({ call }: { call: PresentedCall }) {
  const { space } = useTokens();
  const connected = useVizezState((vizez) => vizez.connected);
  const actor = useVizezState((vizez) => vizez.callParticipantId);
  const close = useCloseCallDetails();
  const reportElsewhere = useErrorReport();
  // Reaches the request panel through `AttemptFailureContext`, so its failures are reported with
  // this screen's wording.
  const reportAnswer = useLatestHandler((failure: string) =>
    reportElsewhere(failure, "Your answer to the assistant couldn't be sent."),
  );
  // Has to stay below the hooks, which must run in the same order on every render.
  if (callHasEnded(call.status)) return null;
  // Is `false` unless the assistant asked, and may be empty; the ternary below draws nothing in
  // either case.
  const reason = call.takeover?.requestedBy === 'assistant' && call.takeover.reason;
  return (
    <>
      {connected && (
        <AttemptFailureContext value={reportAnswer}>
          <CallRequestPanel call={call} actor={actor} />
        </AttemptFailureContext>
      )}
      {connected && canJoinAssistant(call) && (
        <View style={{ gap: space.sm, alignItems: 'flex-start' }}>
          <JoinAction call={call} beforeJoin={close} />
          <Note>Your assistant stays with the caller until you connect.</Note>
        </View>
      )}
      <MoveAction call={call} beforeMove={close} />
      <EndAssistantCall call={call} />
      {reason ? (
        <Section title="Why your assistant asked you to join">
          <BodyText>{reason}</BodyText>
        </Section>
      ) : null}
    </>
  );
}
