/*
 * Stages the call screen in its many states, by two routes. Sample scenes open `/kit/call` with
 * the state in the query string and no person, so they need no call at all. Real scenes start from
 * a phone whose microphone is granted, ring a call through the sandbox, and finish by waiting for
 * the element they are meant to show. Two extra samples reuse a state and add steps of their own.
 */
import { answeredCall, callButton, ring, screenedCall } from '../liveCall';
import { onPhone, presetPhone } from '../phone';
import type { Scene, Stage } from '../scene';

const sampleStates = [
  'incoming',
  'connecting',
  'connected',
  'connected-muted',
  'connected-speaker',
  'connected-audio',
  'connected-more',
  'connected-assistant',
  'assisted',
  'assisted-sheet',
  'request',
  'request-known',
  'request-unknown',
  'request-task',
  'listening',
  'introducing',
  'joined',
  'dialing',
  'ended',
  'minimized',
  'transcript-long',
  'transcript-open',
  'end-unconfirmed',
  'end-unconfirmed-live',
  'identity-overflow',
  'identity-overflow-incoming',
  'caption-overflow',
  'structured-caption-overflow',
  'recovery-overflow',
];

/**
 * `name` falls back to the state, so `sample('connected')` is "sample connected" while
 * `sample('connected', 'keypad')` opens the same state as "sample keypad". The list wraps this in
 * an arrow because a bare `map(sample)` would pass the index as `name`.
 */
const sample = (state: string, name = state): Scene => ({
  name: `sample ${name}`,
  person: null,
  path: `/kit/call?state=${state}`,
});

const real = (name: string, steps: (stage: Stage) => Promise<unknown>): Scene => ({
  name,
  before: ({ page }) => presetPhone(page, { microphone: 'granted' }),
  steps,
});

export const scenes: Scene[] = [
  real('ringing with a doubtful caller ID', async (stage) => {
    await ring(stage, { known: true, stirShaken: { attestation: 'C', validated: false } });
    await callButton(stage.page, 'Answer call').waitFor();
  }),
  real('refused join', async (stage) => {
    await screenedCall(stage, { room: false });
    const body = { error: 'This invitation has ended.' };
    // Set before Join is pressed, so that the join request meets the 409 and there is a refusal
    // for the alert to report.
    await stage.sandbox.turn('/faults', { path: '/v1/calls/join', status: 409, body });
    await callButton(stage.page, 'Join').click();
    await stage.page.getByRole('alert').waitFor();
  }),
  real('pill and notice', async (stage) => {
    const { page } = stage;
    await answeredCall(stage);
    await callButton(page, 'Minimize call').click();
    // The failure has to be queued before the switch is clicked, or the mute would already have
    // gone through and no alert would come.
    await onPhone(page, (phone) => phone.failNext('setMuted'));
    await page.getByRole('switch', { name: 'Mute' }).click();
    await page.getByRole('alert').waitFor();
  }),
  real('on another device', async (stage) => {
    await ring(stage, { from: '+12025550164', answeredBy: 'another device' });
    await stage.sandbox.turn('/clock', { ms: 5000 });
    await stage.page.getByRole('button', { name: /^View live call/ }).waitFor();
  }),
  real('request panel', async (stage) => {
    const callId = await ring(stage, { answeredBy: 'assistant' });
    await stage.sandbox.turn('/clock', { ms: 7000 });
    await stage.sandbox.turn('/calls/invite', { callId, ring: false });
    await stage.page.goto(`/call-details/${callId}`);
    await stage.page.getByText('Your assistant is asking you to join').first().waitFor();
  }),
  ...sampleStates.map((state) => sample(state)),
  {
    ...sample('connected', 'keypad'),
    async steps({ page }) {
      await page.getByRole('switch', { name: 'Keypad' }).click();
      // Clicks one key at a time, in order: 4, then 2, then #.
      for (const digit of '42#') await page.getByLabel(`Send digit ${digit}`).click();
    },
  },
  {
    ...sample('request-known', 'reply'),
    async steps({ page }) {
      await page.getByRole('button', { name: 'Reply', exact: true }).click();
      await page.getByLabel('Message for assistant to say').fill('Keep them, I like that green');
      await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 300 }));
    },
  },
];
