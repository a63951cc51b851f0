/*
 * Draws the player for a call's recording and beneath it whatever there is to say about the audio.
 * What may be played was settled beforehand in `choice`, so the panel passes on its source and
 * doesn't judge the recording again. The player is drawn without a source too, as for a call that
 * has kept just its transcript.
 */
import { View } from 'react-native';
import type { LiveCallRecord } from '@/domain';
import { VoiceprintPlayer } from '@/features/playback';
import {
  audioAvailableUntil,
  audioRetentionSummary,
  missingAudioLabel,
  recordingDurationSeconds,
  shortDate,
} from '@/presentation';
import { Glyph, useTokens } from '@/ui';
import { CallNote, Note } from '../kit/sheetTexts';
import type { RecordingChoice } from './recordingOffer';

type RecordingPanelProps = { call: LiveCallRecord; choice: RecordingChoice };

export function RecordingPanel({ call, choice }: RecordingPanelProps) {
  const { recording } = call;
  return (
    <View style={{ gap: useTokens().space.sm }}>
      <VoiceprintPlayer
        size="sheet"
        segments={call.transcriptSegments}
        speechActivity={recording?.speechActivity}
        playbackOffsetMs={recording?.playbackStartOffsetMs}
        durationSeconds={recordingDurationSeconds(recording, call.durationSeconds)}
        recording={choice.source}
      />
      <RecordingStatus call={call} choice={choice} />
    </View>
  );
}

function RecordingStatus({ call, choice }: RecordingPanelProps) {
  const { colors, space } = useTokens();
  // The order matters: a message about the recording's state comes before the general words for
  // missing audio, and it can stand beside a playable source.
  if (choice.message) return <CallNote alert={choice.failed}>{choice.message}</CallNote>;
  if (!choice.source) {
    return (
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: space.sm }}>
        <Glyph name="volume_up" size={18} color={colors.labelSecondary} />
        <Note style={{ flexShrink: 1 }}>{missingAudioLabel(call)}</Note>
      </View>
    );
  }
  // An absent `audioRetention` counts as `keep`, which gets no summary. The end date is tested
  // separately, so both notes, one or neither may appear.
  const { audioRetention = 'keep', recording } = call;
  const until = audioAvailableUntil(call);
  return (
    <>
      {audioRetention !== 'keep' && (
        <Note>{audioRetentionSummary(audioRetention, recording?.expiresAt)}</Note>
      )}
      {until !== undefined && <Note>Available until {shortDate(until)}</Note>}
    </>
  );
}
