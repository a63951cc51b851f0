/*
 * Lays out the voice page as two sections built from one `useVoiceSettings` view. The voices are
 * custom tiles whose selection goes through an optimistic value, while tone and language are plain
 * choice items that hand their saves to the settings kit. The page is exported through
 * `leavingWithAccount`.
 */
import {
  MaterialSettingsPage,
  type SettingsSection,
  useOptimisticSetting,
} from '@/features/settings-kit';
import { leavingWithAccount } from '../../accountGone';
import { useScopedOptions } from '../header/ScopedScreenOptions';
import { settingGlyphs } from '../summaries/settingGlyphs';
import {
  assistantLanguageChoices,
  assistantToneChoices,
  assistantVoiceChoices,
} from './personaWording';
import { useVoiceSettings, voiceFootnote, type VoiceView } from './useVoiceSettings';
import { VoiceRow } from './VoiceRow';

const screenOptions = { title: 'Voice' };

export const VoiceScreen = leavingWithAccount(VoicePage);

function VoicePage() {
  const options = useScopedOptions(screenOptions);
  const view = useVoiceSettings();
  // The rows read and set this value instead of `view.persona.voice`, so the selection and the
  // save share one path. A failed save is worded here.
  const shown = useOptimisticSetting(
    view.persona.voice,
    view.chooseVoice,
    undefined,
    "Couldn't save the assistant voice.",
    { retry: 'idempotent' },
  );
  // If the stored voice isn't among the choices, no row is selected.
  const voices: SettingsSection = {
    id: 'voices',
    title: 'Voices',
    footer: voiceFootnote(view),
    items: assistantVoiceChoices.map(({ id }) => ({
      id,
      kind: 'tile',
      content: (
        <VoiceRow
          view={view}
          voice={id}
          selected={id === shown.value}
          onChoose={() => shown.set(id)}
        />
      ),
    })),
  };
  return <MaterialSettingsPage options={options} sections={[voices, mannerSection(view)]} />;
}

function mannerSection(view: VoiceView): SettingsSection {
  // Shared by both items. `as const` keeps 'choice' and 'idempotent' as literal types, which would
  // otherwise widen to string when spread below.
  const choice = { kind: 'choice', retry: 'idempotent', disabled: !view.editable } as const;
  return {
    id: 'manner',
    title: 'How it speaks',
    footer: 'A contact can have their own language on their card. Changes apply to the next call.',
    items: [
      {
        ...choice,
        id: 'tone',
        title: 'Tone',
        ...settingGlyphs.voice,
        options: assistantToneChoices,
        selected: view.persona.tone,
        onSelect: view.chooseTone,
      },
      {
        ...choice,
        id: 'language',
        title: 'Language',
        glyph: 'translate',
        tone: 'tint',
        options: assistantLanguageChoices,
        selected: view.persona.defaultLanguage,
        onSelect: view.chooseLanguage,
      },
    ],
  };
}
