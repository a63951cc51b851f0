import {
  AssistantPersona,
  AssistantTone,
  AssistantVoice,
} from '@/domain/calls/assistant/assistantPersona';
import { accept } from '../accept';
import { post } from '../endpoint';
import { melody } from '../media/wav';

/** No speech: three notes, whose pitch tells the voice and whose steps tell the tone. */
export const personaPreviewEndpoint = post('/v1/settings/assistant-persona/preview', ({ body }) => {
  const { voice, tone } = accept(AssistantPersona, body, 'Choose a voice, a tone and a language.');
  const pitch = 220 + AssistantVoice.options.indexOf(voice) * 30;
  const step = 25 * (AssistantTone.options.indexOf(tone) + 1);
  return { audioBase64: melody([pitch, pitch + step, pitch + 2 * step], 500).toString('base64') };
});
