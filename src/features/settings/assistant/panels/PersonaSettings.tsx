// No screen places this panel: a phone has the pages of the same settings.

import { type AssistantPersona, failureMessage } from '@/domain';
import { useOptimisticSetting } from '@/features/settings-kit';
import { Button, Filters, Footnote } from '@/ui';
import { useVizezActions, useVizezState, useWorkspaceActions } from '@/workspace';
import {
  assistantLanguageChoices,
  assistantToneChoices,
  assistantVoiceChoices,
} from '../voice/personaWording';
import { useVoiceSample } from '../voice/useVoiceSample';
import { hasBundledVoicePreview } from '../voice/voicePreview';
import { Label, LiveNote, PanelFrame } from './panelPieces';

/**
 * Keyed by the phase of the running sample, so a new phase needs an entry here before the button
 * and note can show it.
 */
const sampleTexts = {
  preparing: { button: 'Cancel preview', note: 'Preparing voice preview…' },
  playing: { button: 'Stop preview', note: 'Playing voice preview.' },
};

/**
 * Voice, tone and language are one stored value. Each group of chips changes one field of it, and
 * the sample is played from the value on screen, saved or not.
 */
export function PersonaSettings() {
  const connected = useVizezState((vizez) => vizez.connected);
  const { setNotice } = useWorkspaceActions();
  // The whole persona is sent each time, so repeating a save gives the same result. That is why it
  // may be retried as idempotent.
  const { value, saving, set } = useOptimisticSetting(
    useVizezState((vizez) => vizez.assistantPersona),
    useVizezActions().updateAssistantPersona,
    undefined,
    "Couldn't save the assistant voice and style.",
    { retry: 'idempotent' },
  );
  // The string changes whenever one of the three fields does, for example from 'cedar:calm:en' to
  // another tone. A sample that fails ends up as a workspace notice, with the given sentence as
  // the fallback text.
  const { sample, start, stop } = useVoiceSample(
    `${value.voice}:${value.tone}:${value.defaultLanguage}`,
    ({ error }) => setNotice(failureMessage(error, 'Could not play this voice.')),
  );
  const disabled = saving || !connected;
  // Merges into the displayed value, not the stored one. Picking a tone and then a voice before
  // the store has caught up sends both; merging into the stored persona would lose the tone.
  const change = (field: Partial<AssistantPersona>) => set({ ...value, ...field });
  // Undefined while no sample runs, which gives the button its 'Hear sample' label and hides the
  // note.
  const texts = sample && sampleTexts[sample.phase];
  // The sample button has its own rule instead of the shared flag: a voice with a bundled preview
  // can still be played offline. While a sample is preparing or playing, the same button stops it.
  return (
    <PanelFrame title="Voice & language">
      <Footnote>One voice and manner across every number.</Footnote>
      <Chips
        label="VOICE"
        choices={assistantVoiceChoices}
        value={value.voice}
        disabled={disabled}
        onChange={(voice) => change({ voice })}
      />
      <Button
        secondary
        label={texts?.button ?? 'Hear sample'}
        disabled={saving || (!connected && !hasBundledVoicePreview(value))}
        onPress={() => (sample ? stop() : void start(value))}
      />
      {texts && <LiveNote>{texts.note}</LiveNote>}
      <Footnote>
        English voice samples are included with the app. Other languages use a short live preview.
      </Footnote>
      <Chips
        label="TONE"
        choices={assistantToneChoices}
        value={value.tone}
        disabled={disabled}
        onChange={(tone) => change({ tone })}
      />
      <Chips
        label="DEFAULT SPOKEN LANGUAGE"
        choices={assistantLanguageChoices}
        value={value.defaultLanguage}
        disabled={disabled}
        onChange={(defaultLanguage) => change({ defaultLanguage })}
      />
      {saving && <LiveNote>Saving…</LiveNote>}
      {!connected && (
        <LiveNote>
          Offline · Reconnect to change your assistant or preview another language.
        </LiveNote>
      )}
      <Footnote>
        A contact can use a different language without creating another assistant.
      </Footnote>
    </PanelFrame>
  );
}

type ChipsProps<Id> = {
  label: string;
  choices: readonly { id: Id; label: string }[];
  value: Id;
  disabled: boolean;
  onChange: (id: Id) => void;
};

/**
 * The type parameter ties the choices to the value, so onChange returns that field's own type and
 * not a plain string. Filters expects value where the choices have id, hence the mapping.
 */
function Chips<Id extends string>({ choices, ...chips }: ChipsProps<Id>) {
  return (
    <>
      <Label>{chips.label}</Label>
      <Filters {...chips} options={choices.map(({ id, label }) => ({ value: id, label }))} />
    </>
  );
}
