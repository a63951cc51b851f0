/*
 * Puts the transcript part of the details together: notes on its state, the turns, then the rows
 * for translating and improving it. A call without a transcript gets a line of explanation
 * instead, or nothing, as the host asks.
 */
import { View } from 'react-native';
import { Section } from '../kit/Section';
import { ActionRow } from '../kit/sheetActions';
import { CallNote } from '../kit/sheetTexts';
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

/**
 * Kept outside the component so that the context value is the same function on each render, and
 * its readers aren't rendered again for it.
 */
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
    const note = <CallNote alert={alert}>{text}</CallNote>;
    // With `making` set, the section shows whatever the mode. Otherwise "section" keeps the
    // heading, "line" gives the bare note, and another mode gives nothing.
    if (making || missing === 'section') return <Section title="Transcript">{note}</Section>;
    return missing === 'line' ? note : null;
  }
  // The key starts everything below afresh for another call: the pages opened, the draft of names
  // and the translation.
  return (
    <Section key={call.id} title={transcriptTitle(call)}>
      {transcriptNotes(call).map(({ text, alert }) => (
        <CallNote key={text} alert={alert}>
          {text}
        </CallNote>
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
