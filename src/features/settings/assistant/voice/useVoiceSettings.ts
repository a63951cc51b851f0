/*
 * Joins the stored persona, the right to edit it and the sample player into the one view that the
 * voice page and its rows use. Choices are saved field by field, while playing a sample saves
 * nothing. The sample is tied to the page's focus as well as to its tone and language.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';
import type { AssistantPersona, AssistantTone, AssistantVoice, SpokenLanguage } from '@/domain';
import { haptics } from '@/platform/haptics';
import { joinPresent } from '@/presentation';
import { showOwnedSnackbar } from '@/ui';
import { useVizezActions, useVizezState } from '@/workspace';
import { useDocumentSaves } from '../saves/useDocumentSaves';
import { useSettingsAccess } from '../saves/useSettingsSave';
import { voiceName } from './personaWording';
import { useVoiceSample } from './useVoiceSample';
import { bundledVoicePreviewIsOffline, hasBundledVoicePreview } from './voicePreview';

export type VoiceView = ReturnType<typeof useVoiceSettings>;

export function useVoiceSettings() {
  const access = useSettingsAccess();
  const persona = useVizezState((vizez) => vizez.assistantPersona);
  const savePersona = useDocumentSaves(persona, useVizezActions().updateAssistantPersona);
  // Merges one field into the persona that the save hands over, not the one from this render, so
  // the other fields keep their stored values.
  const change = (field: Partial<AssistantPersona>) =>
    savePersona((stored) => ({ ...stored, ...field }));
  const { sample, start, stop } = usePageSample(persona);
  return {
    ...access,
    persona,
    preview: sample,
    /** For the voice that is being sampled, it stops the sample. */
    play(voice: AssistantVoice): void {
      // The chosen tone and language go with the voice asked for, which need not be the stored
      // one.
      if (sample?.voice === voice) stop();
      else void start({ ...persona, voice });
    },
    // Without the right to edit, a voice can still be heard if its sample is bundled, which takes
    // English and a known pair of voice and tone.
    canPlay: (voice: AssistantVoice) =>
      access.editable ||
      (bundledVoicePreviewIsOffline && hasBundledVoicePreview({ ...persona, voice })),
    chooseVoice: (voice: AssistantVoice) => change({ voice }),
    chooseTone: (tone: AssistantTone) => change({ tone }),
    chooseLanguage: (defaultLanguage: SpokenLanguage) => change({ defaultLanguage }),
  };
}

function usePageSample({ tone, defaultLanguage }: AssistantPersona) {
  const dismissFailure = useRef<() => void>(undefined);
  // The voice isn't part of the key, so choosing another voice lets a running sample go on, while
  // a new tone or language stops it.
  const player = useVoiceSample(`${tone}:${defaultLanguage}`, ({ persona, tryAgain }) => {
    haptics.reject();
    dismissFailure.current?.();
    dismissFailure.current = showOwnedSnackbar({
      message: `Couldn't play ${voiceName(persona.voice)}.`,
      action: { label: 'Try again', onPress: tryAgain },
    });
  });
  const { stop } = player;
  // A page can lose focus and stay mounted beneath another, so the cleanup on unmount alone would
  // let the sample play on.
  useFocusEffect(
    useCallback(
      () => () => {
        stop();
        // On another page, nothing could stop the sample that it starts.
        dismissFailure.current?.();
      },
      [stop],
    ),
  );
  return player;
}

export function sampleStatus({ preview }: Pick<VoiceView, 'preview'>, voice: AssistantVoice) {
  const phase = preview?.voice === voice ? preview.phase : undefined;
  return { phase, status: phase === 'preparing' ? 'Getting a sample…' : undefined };
}

/**
 * Conditions that don't hold leave `false` in the list, and the notes are set apart by a blank
 * line.
 */
export function voiceFootnote({ persona, connected, scope }: VoiceView): string {
  return joinPresent(
    [
      "Your assistant speaks in this voice on every number and always says it's an assistant.",
      persona.defaultLanguage !== 'en' &&
        'Samples in other languages than English come from the service, so they need a connection.',
      !connected && "Offline · Reconnect to change your assistant's voice.",
      scope.readOnlyNote,
    ],
    '\n\n',
  );
}
