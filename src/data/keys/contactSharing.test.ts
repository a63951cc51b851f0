/*
 * Checks that a wiped scope refuses an answer until it is read again, and which facts hide the
 * question about sharing.
 */
import { createMemoryStore } from '../storage/memoryStore.fixture';
import {
  contactSharingPromptVisible,
  forgetContactSharingAnswers,
  readContactSharingAnswered,
  rememberContactSharingAnswered,
} from './contactSharing';

test('an answer that comes after the wipe is not kept', async () => {
  const store = createMemoryStore();
  const answered = async () => {
    await rememberContactSharingAnswered(store, 'maya:phone');
    return readContactSharingAnswered(store, 'maya:phone');
  };
  forgetContactSharingAnswers('maya', 'identity');
  // The first answer is refused, but the read after it admits the scope again, so the second one
  // is stored.
  expect([await answered(), await answered()]).toEqual([false, true]);
});

// Each row changes one fact of a case that shows the question. An answer still unknown hides it
// too, as only false counts as unanswered.
test.each([
  [{}, true],
  [{ answered: undefined }, false],
  [{ shared: true }, false],
  [{ screeningCallers: false }, false],
])('with %j the question shows: %s', (facts, visible) => {
  const open = {
    connected: true,
    hasVoiceLine: true,
    screeningCallers: true,
    shared: false,
    answered: false,
  };
  expect(contactSharingPromptVisible({ ...open, ...facts })).toBe(visible);
});
