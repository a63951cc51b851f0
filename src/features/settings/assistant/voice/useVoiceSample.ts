/*
 * Runs a voice sample from request to end and publishes its phase in a store that the view reads.
 * Each start first stops the one before, and its own abort signal tells it afterwards whether it
 * still counts.
 */
import { useEffect, useState } from 'react';
import type { AssistantPersona, AssistantVoice } from '@/domain';
import { createStore, useLatestHandler, useStore } from '@/state';
import { useVizezActions, type VizezActions } from '@/workspace';
import {
  bundledVoicePreview,
  playVoicePreview,
  prepareBundledVoicePreviews,
  stopVoicePreview,
} from './voicePreview';

export type VoiceSample = { voice: AssistantVoice; phase: 'preparing' | 'playing' };

export type SampleFailure = { error: unknown; persona: AssistantPersona; tryAgain: () => void };

/** Plays one sample at a time. It stops when `manner` changes, and when its view goes. */
export function useVoiceSample(manner: string, onFailure: (failure: SampleFailure) => void) {
  const { previewAssistantPersona } = useVizezActions();
  const report = useLatestHandler(onFailure);
  const [player] = useState(() => createSamplePlayer(previewAssistantPersona, report));
  const { start, stop } = player;
  useEffect(prepareBundledVoicePreviews, []);
  // Nothing runs on mount: `stop` is the cleanup, called when `manner` changes or the view
  // unmounts.
  useEffect(() => stop, [stop, manner]);
  return { sample: useStore(player.sample), start, stop };
}

function createSamplePlayer(
  askService: VizezActions['previewAssistantPersona'],
  report: (failure: SampleFailure) => void,
) {
  const sample = createStore<VoiceSample | undefined>(undefined);
  let running: AbortController | undefined;

  function stop(): void {
    running?.abort();
    stopVoicePreview();
    sample.set(undefined);
  }

  async function start(persona: AssistantPersona): Promise<void> {
    stop();
    const { signal } = (running = new AbortController());
    const { voice } = persona;
    sample.set({ voice, phase: 'preparing' });
    try {
      const audio =
        (await bundledVoicePreview(persona)) ?? (await askService(persona, signal)).audioBase64;
      // Reading a bundled file takes no signal, so a stop during it is noticed here, before
      // anything plays.
      if (signal.aborted) return;
      sample.set({ voice, phase: 'playing' });
      await playVoicePreview(audio);
    } catch (error) {
      if (!signal.aborted) report({ error, persona, tryAgain: () => void start(persona) });
    } finally {
      // A replaced run must not clear its successor: if cedar starts during marin, marin's signal
      // is aborted and cedar's phase stays.
      if (!signal.aborted) sample.set(undefined);
    }
  }

  return { sample, start, stop };
}
