import { View } from 'react-native';
import { Section } from '../kit/Section';
import { ActionRow } from '../kit/sheetActions';
import { Note } from '../kit/sheetTexts';
import type { MissingTranscriptMode } from '../recording/recordingOffer';
import { TranscriptBody, type TranscriptBodyProps } from './TranscriptBody';
import {
  RegenerationTriggerContext,
  TranscriptRegeneration,
  triggerWords,
} from './TranscriptRegeneration';
import { TranscriptTranslation } from './TranscriptTranslation';
import {
  hasTranscript,
  missingTranscript,
  transcriptNotes,
  transcriptTitle,
  transcriptTranslationAvailable,
} from './transcriptWording';

const improveRow = (open: () => void) => (
  <ActionRow {...triggerWords} glyph="edit_note" onPress={open} />
);

/** A call's transcript with what can be done to it, or why there is none. */
export function TranscriptSection({
  missing,
  ...body
}: TranscriptBodyProps & { missing: MissingTranscriptMode }) {
  const { call, contactName } = body;
  if (!hasTranscript(call)) {
    const { text, alert, making } = missingTranscript(call);
    const note = <Note alert={alert}>{text}</Note>;
    if (making || missing === 'section') return <Section title="Transcript">{note}</Section>;
    return missing === 'line' ? note : null;
  }
  return (
    <Section key={call.id} title={transcriptTitle(call)}>
      {transcriptNotes(call).map(({ text, alert }) => (
        <Note key={text} alert={alert}>
          {text}
        </Note>
      ))}
      <TranscriptBody {...body} />
      <View>
        {transcriptTranslationAvailable(call) && <TranscriptTranslation call={call} />}
        <RegenerationTriggerContext value={improveRow}>
          <TranscriptRegeneration call={call} resolvedContactName={contactName} />
        </RegenerationTriggerContext>
      </View>
    </Section>
  );
}
