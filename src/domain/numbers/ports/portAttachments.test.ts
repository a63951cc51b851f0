/*
 * Runs passes over the texting attachments against a store in memory, where `held` is what the
 * provider has and `log` is what was sent. The passes of a case share one store, so they show what
 * is sent again and what just waits to be seen.
 */
import {
  PortAttachmentNotDispatched,
  type PortAttachmentState,
  type PortAttachmentStore,
  portSmsReady,
  reconcilePortAttachments,
} from './portAttachments';

function number(changes: Partial<PortAttachmentStore> = {}) {
  const kept = { state: { sent: [], verified: [] } as PortAttachmentState, log: [] as string[] };
  const held = new Set<string>();
  const store: PortAttachmentStore = {
    load: () => kept.state,
    save: (state) => void (kept.state = state),
    commit: async () => {},
    inspect: async (step) => held.has(step),
    prepare: async () => true,
    async dispatch(step) {
      kept.log.push(step);
      held.add(step);
    },
    ...changes,
  };
  return { kept, held, pass: (now = 0) => reconcilePortAttachments(store, now) };
}

test('attaches what texting needs, each once', async () => {
  const { kept, pass } = number();
  // Two passes overlap and a third follows, yet each attachment is sent once. The third, at 7,
  // sets the next attempt to 7 + 300,000.
  await Promise.all([pass(), pass()]);
  await pass(7);
  expect(kept.log).toEqual(['profile', 'campaign', 'cnam']);
  expect(kept.state).toMatchObject({ checkedAt: 7, nextAttemptAt: 300_007 });
  expect(portSmsReady(kept.state, 'ported')).toBe(true);
  expect(portSmsReady(kept.state, 'submitted')).toBe(false);
});

test('an attachment that may have left waits to be seen', async () => {
  const { kept, held, pass } = number({
    async dispatch(step) {
      kept.log.push(step);
      // An unclear failure keeps "profile" in `sent`; the declared one takes "campaign" out again.
      if (step === 'profile') throw new Error('No answer');
      if (step === 'campaign') throw new PortAttachmentNotDispatched({});
      held.add(step);
    },
  });
  await pass();
  expect(kept.state).toMatchObject({ sent: ['profile', 'cnam'], verified: ['cnam'] });
  await pass();
  // The second pass repeats only "campaign". "profile" waits until `inspect` finds it.
  expect(kept.log).toEqual(['profile', 'campaign', 'cnam', 'campaign']);
  expect(portSmsReady(kept.state, 'ported')).toBe(false);
  held.add('profile').add('campaign');
  await pass();
  expect(portSmsReady(kept.state, 'ported')).toBe(true);
});

test('findings that can’t be kept fail the pass, and nothing was sent', async () => {
  const { kept, pass } = number({ commit: () => Promise.reject(new Error('disk')) });
  // The failed commit stops each sending before dispatch, and the last commit then fails the pass.
  // The error names "profile" whichever step was concerned.
  await expect(pass()).rejects.toMatchObject({
    _tag: 'PortAttachmentUnconfirmed',
    step: 'profile',
  });
  expect(kept.log).toEqual([]);
  expect(kept.state.sent).toEqual([]);
});
