// Only a service runs this, never the app.

import { z } from 'zod';

import type { AssistantVoiceEngine } from './assistantModels';

const TurnMilliseconds = z.int().min(0).max(20_000);

/** How an OpenAI Realtime session hears that the other side has finished speaking. */
export const RealtimeTurnDetection = z.discriminatedUnion('type', [
  z.object({
    type: z.literal('semantic_vad'),
    eagerness: z.enum(['low', 'medium', 'high', 'auto']),
  }),
  z.object({
    type: z.literal('server_vad'),
    silence_duration_ms: TurnMilliseconds,
    prefix_padding_ms: TurnMilliseconds,
  }),
]);
export type RealtimeTurnDetection = z.infer<typeof RealtimeTurnDetection>;

/** The voice engine of one call with its turn detection. */
export const AssistantVoiceSelection = z.discriminatedUnion('engine', [
  z.object({
    engine: z.literal('maravel'),
    turnDetection: z.object({ type: z.literal('provider-default') }),
  }),
  z.object({ engine: z.literal('openai-realtime'), turnDetection: RealtimeTurnDetection }),
]);
export type AssistantVoiceSelection = z.infer<typeof AssistantVoiceSelection>;

export function defaultAssistantVoiceSelection(
  engine: AssistantVoiceEngine,
): AssistantVoiceSelection {
  return engine === 'maravel'
    ? { engine, turnDetection: { type: 'provider-default' } }
    : { engine, turnDetection: { type: 'semantic_vad', eagerness: 'auto' } };
}
