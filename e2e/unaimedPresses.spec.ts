/*
 * These tests check that a tap already on its way does nothing when the screen changes beneath it,
 * and that the same tap works after a look. Each measures a place, starts a nextChange watch,
 * causes the change, and gives the place and the time of the change to tapUnaimed. The watch has
 * to start before the change, or its time would be noted too late. What counts as an effect
 * differs: a running call timer, or requests posted to start or end a call.
 */
import type { Locator, Page } from '@playwright/test';
import { conversationPath, demoNumber, timelineShown } from './conversations';
import { answeredCall, awaitCalls, callButton, callScreen, ring } from './liveCall';
import { button } from './locators';
import { onPhone, presetPhone } from './phone';
import { posted } from './posted';
import { expect, test } from './test';

test.use({ person: 'maya' });

const callFrom = (page: Page) => page.getByRole('button', { name: /^Call .* from/ });

/**
 * The box is null for a control that isn't visible, and this then throws, so callers need the
 * control on screen first. The point is in viewport pixels and goes stale as soon as the layout
 * moves.
 */
async function middle(control: Locator) {
  const { x, y, width, height } = (await control.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2 };
}

type Place = Awaited<ReturnType<typeof middle>>;

/** When the page next has what is looked for, or no longer has it. */
async function nextChange(page: Page, selector: string, there = true) {
  // The watch runs inside the page, looking once a frame, so the time is the page's own and not
  // delayed by the trip to the test. An `at` of 0 means not yet. If the condition already holds,
  // the first look notes the time at once, so callers start from the opposite state.
  const noted = await page.evaluateHandle(
    ([wanted, isThere]) => {
      const isSo = () => Boolean(document.querySelector(wanted)) === isThere;
      const note = { at: 0 };
      const look = () => (isSo() ? (note.at = Date.now()) : requestAnimationFrame(look));
      look();
      return note;
    },
    [selector, there] as const,
  );
  // Awaiting nextChange only sets the watch. The function it returns is called after the change
  // has been caused, and waits for the time noted.
  return async () => {
    await expect.poll(() => noted.evaluate(({ at }) => at)).toBeGreaterThan(0);
    return noted.evaluate(({ at }) => at);
  };
}

/** A finger that was on its way comes down on what has just come, and once more after a look. */
async function tapUnaimed(page: Page, place: Place, changedAt: number, effects: () => unknown) {
  // Playwright's own tap can't be given a time, so the early one goes through the DevTools
  // protocol, which only Chromium offers.
  const screen = await page.context().newCDPSession(page);
  // A busy machine delivers a tap late, but with the time at which the finger came down.
  const timestamp = (changedAt + 200) / 1000;
  await screen.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [place],
    timestamp,
  });
  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
  // A wrong press gets a second to show its effect before none is expected. The count must
  // therefore be 0 beforehand.
  await page.waitForTimeout(1000);
  expect(await effects()).toBe(0);
  // The second tap proves that the place really lies on a working control. Without it, a tap that
  // missed everything would pass as well.
  await page.touchscreen.tap(place.x, place.y);
  await expect.poll(effects).toBe(1);
}

const callWindow = '[role="dialog"][aria-label="Current call"]';

test('a call that comes under the finger is not answered unseen', async ({ page, sandbox }) => {
  await presetPhone(page, { microphone: 'granted' });
  const answer = callButton(page, 'Answer call');
  // This first call serves only to find where the answer button comes to rest. It is ended before
  // the call that is tested.
  const callId = await ring({ page, sandbox }, { from: demoNumber(164), silent: true });
  // It slides in.
  await answer.click({ trial: true });
  const place = await middle(answer);
  // The phone rings again only once Android has let go of this call.
  const present = page.waitForResponse('**/v1/devices/presence');
  await sandbox.turn('/calls/change', { callId, change: { status: 'completed' } });
  await callScreen(page).waitFor({ state: 'hidden' });
  await present;

  const comes = await nextChange(page, '[aria-label="Answer call"]');
  await sandbox.turn('/calls/ring', { hold: true, from: demoNumber(119), silent: true });
  // The timer is absent while the phone rings, so its count goes from 0 to 1 when the call is
  // answered.
  const answered = () => callScreen(page).getByRole('timer').count();
  await tapUnaimed(page, place, await comes(), answered);
});

test('a caller who gives up leaves nobody on Home to be called', async ({ page, sandbox }) => {
  await presetPhone(page, { microphone: 'granted' });
  const calls = posted(page, '/v1/calls');
  await awaitCalls(page);
  const place = await middle(callFrom(page).nth(3));
  const callId = await ring({ page, sandbox }, { from: demoNumber(164), silent: true });
  // The call window has to be there before its going is watched, or its absence would be noted
  // straight away.
  await callButton(page, 'Answer call').waitFor();
  const goes = await nextChange(page, callWindow, false);
  await sandbox.turn('/calls/change', { callId, change: { status: 'completed' } });
  await tapUnaimed(page, place, await goes(), () => calls.length);
});

test('details that open by themselves don’t end the call that this phone has lost', async ({
  page,
  sandbox,
}) => {
  await presetPhone(page, { microphone: 'granted' });
  const ends = posted(page, '/v1/calls/end');
  await answeredCall({ page, sandbox });
  // A service that heard the leg go would end the call by itself.
  await page.route('**/sandbox/line/reports', (route) => route.abort());
  const comes = await nextChange(page, '[data-testid="call-details"] [aria-label="End call"]');
  await onPhone(page, (phone) => phone.drop());
  const changedAt = await comes();
  // This button doesn't exist before the change, so its place is measured afterwards. The trial
  // click waits until it rests, and the tap still carries a time reckoned from changedAt.
  const end = page.getByTestId('call-details').getByRole('button', { name: 'End call' });
  await end.click({ trial: true });
  await tapUnaimed(page, await middle(end), changedAt, () => ends.length);
});

test('a text that moves the rows calls nobody else', async ({ page, sandbox }) => {
  await presetPhone(page, { microphone: 'granted' });
  const calls = posted(page, '/v1/calls');
  await page.goto('/inbox');
  const place = await middle(callFrom(page).first());
  const moves = await nextChange(page, '[aria-label*="555-0188"]');
  await sandbox.turn('/texts/receive', {
    from: '+13125550188',
    lineId: 'line-maya',
    text: 'Hello',
  });
  await tapUnaimed(page, place, await moves(), () => calls.length);
});

test('a text that scrolls its conversation calls nobody back', async ({ page, sandbox }) => {
  await presetPhone(page, { microphone: 'granted' });
  const calls = posted(page, '/v1/calls');
  const from = demoNumber(164);
  // Too low for the conversation, which so has to scroll.
  await page.setViewportSize({ width: 412, height: 520 });
  await page.goto(conversationPath(from));
  await timelineShown(page);
  const callBack = button(page, 'Call back').last();
  // The place is taken before the text is sent, and the time when a label with its words appears.
  // Each text needs words of its own, or an earlier one would match at once.
  const text = async (words: string) => {
    const place = await middle(callBack);
    const comes = await nextChange(page, `[aria-label*="${words}"]`);
    await sandbox.turn('/texts/receive', { from, lineId: 'line-maya', text: words });
    return { place, comesAt: await comes() };
  };
  // Each is as high as the one before.
  await text('First');
  const { place: before } = await text('Second');
  await page.waitForTimeout(1000);
  const { y } = await middle(callBack);
  // The button is expected to move as far for the third text as for the second. If it went from
  // 400 to 360, the next stop is 2 * 360 - 400 = 320, and there the finger comes down.
  const place = { x: before.x, y: 2 * y - before.y };
  const { comesAt } = await text('Third');
  await tapUnaimed(page, place, comesAt, () => calls.length);
});
