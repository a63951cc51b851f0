/*
 * Checks that two voices give different samples and that an unknown voice is refused.
 */
import { defaultAssistantPersona } from '@/domain/calls/assistant/assistantPersona';
import { signedIn } from '../client';
import { Sandbox } from '../sandbox';

test('each voice has a sample of its own', async () => {
  const maya = await signedIn(await Sandbox.start());
  const preview = (voice: string) =>
    maya.post('/v1/settings/assistant-persona/preview', { ...defaultAssistantPersona, voice });
  const [ash, sage, nobody] = await Promise.all(['ash', 'sage', 'nobody'].map(preview));
  // A WAV file starts with these four bytes, so this checks the container and not the notes.
  expect(Buffer.from(ash?.body.audioBase64, 'base64').toString('latin1', 0, 4)).toBe('RIFF');
  expect(ash?.body).not.toEqual(sage?.body);
  expect(nobody?.status).toBe(400);
});
