/*
 * Checks how a full set of role models is filled from the saved choice, the models in effect and
 * the catalog.
 */
import { advancedAvailable, advancedModelsForSave } from './modelChoices';

test('each role keeps its model, else takes the one in effect, else the first supported', () => {
  const catalog = { voice: ['a', 'b'], companion: ['a', 'b'], triage: ['a'], transcription: [] };
  // Companion's 'gone' isn't in the catalog, so the effective 'b' wins. Triage fails on both and
  // takes the first listed, 'a'.
  const models = { voice: 'b', companion: 'gone', triage: 'gone', transcription: 'gone' };
  const effective = { voice: 'a', companion: 'b', triage: 'gone' };
  expect(advancedModelsForSave({ preset: 'advanced', models }, effective, catalog)).toEqual({
    voice: 'b',
    companion: 'b',
    triage: 'a',
    transcription: '',
  });
  expect(advancedModelsForSave({ preset: 'standard' }, effective, catalog).voice).toBe('a');
  expect(advancedAvailable(catalog)).toBe(false);
});
