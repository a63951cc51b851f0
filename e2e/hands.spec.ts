/*
 * Checks that hurried or clumsy input does no more than was meant: double taps, a held key, a
 * double click, fast digits and typing that something interrupts. Most tests start recording
 * requests with `posted` before the gesture and compare the list afterwards, so that an unwanted
 * call or submission shows up even if the screen looks right. Double taps go through `tapTwice`,
 * which sends raw touches with their own times.
 */
import type { Locator, Page } from '@playwright/test';
import { conversationPath, demoNumber, replyField, timelineShown } from './conversations';
import { numberDisplay } from './dialer';
import { callButton, callScreen, ring } from './liveCall';
import { button, heading } from './locators';
import { checkTransfer, pickDocument, saveCarrierDetails } from './numbers';
import { presetPhone } from './phone';
import { posted } from './posted';
import { expect, test } from './test';

test.use({ person: 'maya' });

/** What a hurried thumb does, and what it hits the second time is whatever is there by then. */
async function tapTwice(page: Page, control: Locator, pauseMs: number) {
  // The box below is measured once, and both taps use it, so the control has to be in view before.
  await control.scrollIntoViewIfNeeded();
  // Any sooner, the first tap would be the second one of the press before, or not aimed at this.
  await page.waitForTimeout(600);
  const { x, y, width, height } = (await control.boundingBox())!;
  const finger = { x: x + width / 2, y: y + height / 2 };
  // Raw touch events are needed because they can carry a timestamp and be sent without waiting for
  // the page to react.
  const screen = await page.context().newCDPSession(page);
  // A busy machine delivers a tap late, but with the time at which the finger came down.
  const began = Date.now();
  async function tap(afterMs: number) {
    // The protocol counts in seconds. With a pause of 120 ms the second tap is stamped 0.12 after
    // the first, however late it is delivered.
    const timestamp = (began + afterMs) / 1000;
    const touch = (type: 'touchStart' | 'touchEnd', touchPoints: (typeof finger)[]) =>
      screen.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp });
    await Promise.all([touch('touchStart', [finger]), touch('touchEnd', [])]);
  }
  // Not awaited on purpose: if the page is slow to handle the first tap, the second still goes out
  // on time, as a thumb wouldn't wait either.
  const first = tap(0);
  await page.waitForTimeout(pauseMs);
  await Promise.all([first, tap(pauseMs)]);
}

// A shorter and a longer pause, as the screen may or may not have changed by the time of the
// second tap.
for (const pauseMs of [120, 300]) {
  test(`answering with two taps, ${pauseMs} ms apart, leaves the call live`, async ({
    page,
    sandbox,
  }) => {
    await presetPhone(page, { microphone: 'granted' });
    const ends = posted(page, '/v1/calls/end');
    await ring({ page, sandbox }, { from: demoNumber(164), silent: true });
    await tapTwice(page, callButton(page, 'Answer call'), pauseMs);
    await expect(callScreen(page).getByRole('timer')).toBeVisible();
    await expect(callButton(page, 'End call')).toBeEnabled();
    // The second tap may land where "End call" has appeared, and it must not have ended the call.
    expect(ends).toEqual([]);
  });
}

test('Enter, held down on “End call”, ends the call and begins no other', async ({ page }) => {
  await presetPhone(page, { microphone: 'granted' });
  const calls = posted(page, '/v1/calls');
  await page.goto(conversationPath(demoNumber(164)));
  await button(page, 'Call').press('Enter');
  await callButton(page, 'End call').focus();
  // Repeated `down` without `up` is what a held key sends. Forty rounds of 50 ms hold it for about
  // two seconds, well past the moment when the call screen closes.
  for (let pressed = 0; pressed < 40; pressed += 1) {
    await page.keyboard.down('Enter');
    await page.waitForTimeout(50);
  }
  await page.keyboard.up('Enter');
  await expect(callScreen(page)).toBeHidden();
  // The one request is the call begun above. A second would mean that the held key pressed "Call"
  // again once the focus was back on the page.
  expect(calls).toHaveLength(1);
});

test('signing out with two taps still asks first', async ({ page }) => {
  await page.goto('/me');
  await tapTwice(page, button(page, 'Sign out'), 200);
  // Gives a late second tap time to do harm before the question is looked at.
  await page.waitForTimeout(500);
  const question = page.getByRole('alertdialog', { name: 'Sign out of Zandle?' });
  await question.getByRole('button', { name: 'Cancel' }).click();
  await expect(question).toBeHidden();
});

test('a double click marks no text of the page that it opens', async ({ page }) => {
  await page.goto('/settings');
  // The first click opens the next page, and the second lands on whatever text is there, where a
  // double click would usually select a word.
  await button(page, /^Your numbers/).dblclick();
  await expect(heading(page, 'Your numbers')).toBeVisible();
  expect(await page.evaluate(() => String(getSelection()))).toBe('');
});

test('eleven quick taps on one key are eleven digits', async ({ page }) => {
  await page.goto('/keypad');
  const { x, y, width, height } = (await button(page, 'Dial 5').boundingBox())!;
  for (let taps = 0; taps < 11; taps += 1) {
    await page.touchscreen.tap(x + width / 2, y + height / 2);
  }
  // Skips the formatting between digits, yet demands exactly eleven fives and no other digit.
  await expect(numberDisplay(page)).toHaveText(/^(\D*5){11}\D*$/);
});

test('a sentence typed key by key is sent whole, though a text comes in between', async ({
  page,
  sandbox,
}) => {
  const sent = posted(page, '/messages');
  const sentence = 'The train is late, so start without me and keep me a plate, will you?';
  await page.goto(conversationPath(demoNumber(119)));
  await timelineShown(page);
  await replyField(page).click();
  await page.keyboard.type(sentence.slice(0, 30), { delay: 15 });
  // Arrives in the middle of the sentence. The rest is typed without another click, so the field
  // has to keep both its focus and its text.
  await sandbox.turn('/texts/receive', { from: demoNumber(119), text: 'Where are you?' });
  await expect(page.getByTestId('timeline').getByText('Where are you?')).toBeVisible();
  await page.keyboard.type(sentence.slice(30), { delay: 15 });
  await button(page, 'Send reply').click();
  await expect.poll(() => sent).toMatchObject([{ text: sentence }]);
});

test('a reply is not covered by the details of the call that it follows', async ({
  page,
  sandbox,
}) => {
  const number = demoNumber(164);
  await page.goto(conversationPath(number));
  await timelineShown(page);
  // The service's record of the call comes when half of the reply is written.
  let arrive = () => {};
  const held = new Promise<void>((resolve) => (arrive = resolve));
  // Every sync request waits for the same promise, so one call of `arrive` lets them all through.
  await page.route('**/v1/sync**', (route) => held.then(() => route.continue()));
  // Cut before the call is made, so that its record can't come over the open stream while sync is
  // held.
  await sandbox.turn('/streams/cut', {});
  const call = (await sandbox.turn('/calls/ring', { from: number })) as { id: string };
  await sandbox.turn('/calls/hang-up', { callId: call.id });
  // Moves within the running app. Loading the address anew would start the app afresh instead of
  // adding a page over the first.
  await page.evaluate(
    (path) => {
      history.pushState(null, '', path);
      dispatchEvent(new PopStateEvent('popstate'));
    },
    conversationPath(number, 'line-maya', call.id),
  );

  await replyField(page).last().click();
  const sentence = 'Sorry that I missed you. Are you coming over for the cake on Saturday?';
  await page.keyboard.type(sentence.slice(0, 30), { delay: 15 });
  arrive();
  // The third entry shows that the held record has arrived, and only then is the rest typed. From
  // here on the details could open over the reply.
  await expect(page.getByRole('button', { name: /^Missed call/ })).toHaveCount(3);
  await page.keyboard.type(sentence.slice(30), { delay: 50 });
  await expect(replyField(page).last()).toHaveValue(sentence);
  await expect(page.getByRole('dialog')).toBeHidden();
});

test.describe('with a number to bring', () => {
  test.use({ person: 'jonas' });

  test('a transfer that is reviewed with two taps is not submitted', async ({ page }) => {
    const submitted = posted(page, '/ports/submit');
    await page.goto('/numbers');
    await checkTransfer(page, '415 555 0121');
    await button(page, 'Continue').click();
    await saveCarrierDetails(page);
    await pickDocument(page, 'Upload signed authorization');
    await tapTwice(page, button(page, 'Review transfer'), 200);
    await expect(heading(page, 'Ready to request the move?')).toBeVisible();
    // A submission might follow the tap with some delay, and the empty list means little before
    // that.
    await page.waitForTimeout(500);
    expect(submitted).toEqual([]);
  });
});

for (const pauseMs of [120, 300]) {
  // The first tap opens the keypad with the number, so the second one falls on the keypad.
  test(`a number in a text, tapped twice ${pauseMs} ms apart, is shown as it is and not called`, async ({
    page,
    sandbox,
  }) => {
    const calls = posted(page, '/v1/calls');
    const text = 'My new number is 202-555-0143.';
    await sandbox.turn('/texts/receive', { from: demoNumber(164), lineId: 'line-maya', text });
    await page.goto(conversationPath(demoNumber(164)));
    await tapTwice(page, page.getByRole('link', { name: '202-555-0143' }), pauseMs);
    await expect(numberDisplay(page)).toHaveText('(202) 555-0143');
    // Looks again after a second, since a digit added late or a call begun late would otherwise be
    // missed.
    await page.waitForTimeout(1000);
    await expect(numberDisplay(page)).toHaveText('(202) 555-0143');
    expect(calls).toEqual([]);
  });
}
