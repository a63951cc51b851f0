/*
 * Chooses a custom set of models, then takes one of them out of the catalog and watches the
 * workspace fall back to the standard for that role.
 */
import { defaultAssistantModelPolicy } from '@/domain/calls/assistant/assistantModels';
import { signedIn, turn } from '../client';
import { Sandbox } from '../sandbox';

test('a chosen model is in effect only while the catalog has it', async () => {
  const sandbox = await Sandbox.start();
  const maya = await signedIn(sandbox);
  const inEffect = async () => (await maya.get('/v1/workspace')).body.models;
  const standard = await inEffect();
  const models = { ...standard, triage: 'reason-3-nano' };
  await maya.post('/v1/settings/assistant-models/compare-and-set', {
    expectedRevision: 0,
    expected: defaultAssistantModelPolicy,
    replacement: { version: 1, default: { preset: 'advanced', models } },
  });
  expect(await inEffect()).toEqual(models);
  // Only the triage list is replaced, and it no longer holds the chosen "reason-3-nano".
  await turn(sandbox, '/models/catalog', { triage: [standard.triage] });
  expect(await inEffect()).toEqual(standard);
});
