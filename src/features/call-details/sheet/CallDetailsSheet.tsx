/*
 * Lays out the sections of one call's details from a single review, in a fixed order from the
 * header down to deletion. The recording is worked out once here and shared, so the panel and the
 * transcript act on the same offer. Conditions that need more than the call, such as the session
 * or `canCall`, are tested here; the other sections return nothing when they have nothing to show.
 */
import { View } from 'react-native';
import { vizezNative } from '@/native';
import { callConnected, countriesOf, type CallIntake } from '@/presentation';
import { useTokens } from '@/ui';
import {
  useVizezActions,
  useVizezShallow,
  type CallerContactReviewSession,
  type CallReview,
} from '@/workspace';
import { CallerContactSuggestion } from '../contact/CallerContactSuggestion';
import { FollowUpSection } from '../follow-up/FollowUpSection';
import { DisconnectedCallEnd } from '../live/endControls';
import { LiveRequests } from '../live/LiveRequests';
import { DeleteAudio } from '../recording/DeleteAudio';
import { RecordingPanel } from '../recording/RecordingPanel';
import { useCallDetailsRecording } from '../recording/useCallDetailsRecording';
import { TranscriptSection } from '../transcript/TranscriptSection';
import { ContextSection, IncomingRuleSection } from './backgroundSections';
import { CallAgain } from './CallAgain';
import { CallerMessage } from './CallerMessage';
import { DetailsHeader } from './DetailsHeader';
import { SummarySection } from './SummarySection';
import { useReviewReport } from './useReviewReport';

/** All there is to know of one call and to do with it. Most sections decide themselves whether they show. */
export function CallDetailsSheet({ review }: { review: CallReview }) {
  const { call, line, contact, contactName, session, canCall } = review;
  const { space } = useTokens();
  // For an ended, connected call with neither recording nor intake, `shown` depends on the
  // transcript alone and `missing` is `line`. With a playable recording they become true and
  // `section`. `turns` is undefined without a source, so the transcript then has nothing to play.
  const recording = useCallDetailsRecording(call, callConnected(call));
  useReviewReport(call, useVizezActions().markCallReviewed);
  return (
    <View style={{ gap: space.xxl }}>
      <DetailsHeader call={call} line={line} />
      <DisconnectedCallEnd call={call} />
      <LiveRequests call={call} />
      <CallerMessage call={call} />
      {session && call.intake && <SuggestedContact session={session} intake={call.intake} />}
      {recording.shown && <RecordingPanel call={call} choice={recording.choice} />}
      <SummarySection call={call} />
      <IncomingRuleSection call={call} />
      <FollowUpSection call={call} canCall={canCall} />
      <TranscriptSection
        call={call}
        recording={recording.turns}
        contactName={contactName}
        missing={recording.missing}
      />
      <ContextSection call={call} contact={contact} />
      {canCall && <CallAgain call={call} />}
      <DeleteAudio call={call} />
    </View>
  );
}

/**
 * A component of its own, so the contacts and line countries are subscribed to only while there is
 * both a session and an intake.
 */
function SuggestedContact(caller: { session: CallerContactReviewSession; intake: CallIntake }) {
  // The selector returns a new object each time it runs, hence the shallow variant. Its two fields
  // are spread into the suggestion as props.
  const phone = useVizezShallow(({ contacts, connected }) => ({ contacts, connected }));
  const lineCountries = useVizezShallow(countriesOf);
  return (
    <CallerContactSuggestion
      {...caller}
      {...phone}
      lineCountries={lineCountries}
      onSave={useVizezActions().addContact}
      openEditor={vizezNative.openContactEditor}
    />
  );
}
