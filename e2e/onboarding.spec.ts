/*
 * Tests the setup of a new owner: which step follows which, where a restart resumes, and what is
 * said when an order, a save or the carrier fails. Before each test of the first block a new
 * account signs up, and helpers such as toOffer and toPicker bring it to the step in question.
 * Sandbox calls decide how the carrier and single requests behave, and have to come before the
 * press they are meant for. A restart loads the root anew, so only what was kept outside the
 * page's memory can bring the step back. The last block starts from an account that already has a
 * line.
 */
import type { Page } from '@playwright/test';
import { home } from './home';
import { keptValues } from './keptOnDevice';
import { button, heading, shownText } from './locators';
import { field, offer } from './numbers';
import {
  claimNumber,
  goOn,
  newcomer,
  passCalling,
  signUp,
  toChoice,
  toMove,
  toOffer,
  toPicker,
} from './onboarding';
import { presetPhone, pressBack } from './phone';
import { expect, test } from './test';

/**
 * The sandbox knows the new account by its phone number.
 */
const account = newcomer;
const terms = (page: Page) => heading(page, 'Before you use ZerozoZadir');

/** A phone starts at the root, whatever it showed before. */
async function restart(page: Page, resumes: string) {
  // Only the heading shows that the root led on to the expected step; the address alone would load
  // in any case.
  await page.goto('/');
  await heading(page, resumes).waitFor();
}

/** In the page. Playwright's own clock would set back the one that taps are told apart by. */
function passTime(ms: number) {
  // The old function is kept aside, as the new one would otherwise call itself without end. Only
  // the time that is read jumps ahead: timers run on as before, and the next load undoes it, so
  // this has to come after a restart.
  const { now } = Date;
  Date.now = () => now() + ms;
}

test.describe('a new owner', () => {
  // Triples the time for each test, which has a sign-up to go through before its own steps.
  test.slow();
  test.beforeEach(async ({ page, sandbox }) => {
    await page.goto('/');
    await signUp({ page, sandbox });
  });

  test('keeps their number, forwards it, and then meets the terms once', async ({
    page,
    sandbox,
  }) => {
    // Arranged at the start, so that the test call much later finds the number forwarded.
    await sandbox.turn('/forwarding-tests', {
      account,
      number: newcomer,
      becomes: 'forwarded',
      afterMs: 500,
    });
    await expect(page.getByRole('group', { name: 'Carrier, T-Mobile · detected' })).toBeVisible();
    await toOffer(page);
    await expect(shownText(page, '(415) 555-0100')).toBeVisible();
    // The line is activated, and the step moves on by itself.
    await goOn(page, 'Continue', 'What forwards');
    await goOn(page, 'Continue', 'Before you start');
    // Goes back one step and forward again, to show that the way is still open in both directions.
    await pressBack(page);
    await expect(heading(page, 'What forwards')).toBeVisible();
    await goOn(page, 'Continue', 'Before you start');
    await goOn(page, 'Continue', 'Turn it on');
    await goOn(page, 'Continue', 'Test it');
    await button(page, 'Call my phone').click();
    await shownText(page, /^Tested /).waitFor();
    await goOn(page, 'Done', 'Make calls ring here');
    await button(page, 'Allow').click();
    // A single press of Allow has to settle all four entries.
    await expect(shownText(page, 'Allowed')).toHaveCount(4);
    await goOn(page, 'Continue', 'Meet your assistant');
    await field(page, 'Name callers hear').fill(' Robin ');
    // Listens before the press that sends the name. It was typed as " Robin " and has to arrive as
    // "Robin".
    const named = page.waitForRequest(/availability\/compare-and-set/);
    await goOn(page, 'Continue', 'You’re set up');
    expect((await named).postData()).toContain('"nameForCallers":"Robin"');
    await expect(shownText(page, 'Forwards calls you miss')).toBeVisible();

    await goOn(page, 'Start using Zandle', 'Before you use ZerozoZadir');
    await button(page, 'Agree and continue').click();
    await expect(terms(page)).toBeHidden();
    // With the setup over, Back has to end at Home and not in one of its steps.
    await pressBack(page);
    await expect(home(page)).toBeVisible();
    // Even a fresh start asks for the terms no more.
    await page.goto('/');
    await expect(home(page)).toBeVisible();
    await expect(terms(page)).toBeHidden();
  });

  test('resumes where they were, and leaves nothing behind when signing out', async ({ page }) => {
    await toChoice(page);
    await restart(page, 'How should Zandle work with your number?');
    await expect(shownText(page, '(415) 555-0131 · T-Mobile')).toBeVisible();
    await page.getByRole('radio', { name: /^Move it to Zandle/ }).click();
    await goOn(page, 'Continue', 'Moving your number');
    // A step opened by its address waits for the stored choices.
    await page.reload();
    await goOn(page, 'Continue', 'Your Zandle line');
    await restart(page, 'Your Zandle line');
    await expect(shownText(page, /while your number moves/)).toBeVisible();
    await goOn(page, 'Change number', 'Pick your number');
    // The offer is only opened, not taken, so the restart below comes back to the picker.
    await offer(page, 'Oakland').click();
    await expect(button(page, 'Make it mine')).toBeVisible();
    await restart(page, 'Pick your number');

    await goOn(page, 'Not now', 'Meet your assistant');
    await goOn(page, 'Start', 'Before you use ZerozoZadir');
    // The entry is seen first, so that its absence after signing out means something. The later
    // check leaves out the version and so covers other versions too.
    expect(await keptValues(page)).toContain('vizez-onboarding-v2');
    await button(page, 'Sign out').click();
    await expect(button(page, 'Use mobile number')).toBeVisible();
    // Polled, because the sign-in can be on the screen before the clearing is through.
    await expect.poll(() => keptValues(page)).not.toContain('vizez-onboarding');
  });

  test('proves another cell and starts to move it', async ({ page, sandbox }) => {
    const cell = field(page, 'Cell number');
    await cell.fill('');
    // Typed digit by digit, so that the field formats the number at each key as it would for a
    // person.
    await cell.pressSequentially('4085550121', { delay: 50 });
    await expect(cell).toHaveValue('(408) 555-0121');
    // The area code is corrected where it stands.
    await cell.press('Home');
    // Four steps from the start pass "(408" and put the caret behind the 8. Two Backspaces leave
    // "(4", and 1 and 5 make it "(415". This works only if the caret keeps its place while the
    // field is formatted anew.
    for (const key of ['ArrowRight', 'ArrowRight', 'ArrowRight', 'ArrowRight'])
      await cell.press(key);
    for (const key of ['Backspace', 'Backspace', '1', '5']) await cell.press(key, { delay: 50 });
    await expect(cell).toHaveValue('(415) 555-0121');
    await page.getByRole('radio', { name: 'Verizon' }).click();
    await button(page, 'Text me a code').click();
    const entry = page.getByLabel('One-time code');
    await entry.waitFor();
    const code = await sandbox.code('+14155550121');
    // A wrong code is needed here. Zeros will do, unless they happen to be the right code, and
    // then the last digit becomes 1.
    await entry.fill(code === '000000' ? '000001' : '000000');
    await expect(page.getByRole('alert')).toHaveText(/^That code didn’t work/);
    await entry.fill(code);
    // Exact, because a carrier that was detected has more words in its name, and this one was
    // picked by hand.
    await page.getByRole('group', { name: 'Carrier, Verizon', exact: true }).waitFor();

    await toMove(page);
    await button(page, /^Bring your number, Enter your Verizon/).click();
    // The number that was just proved is carried over and needn't be typed again.
    await expect(field(page, 'Number to bring')).toHaveValue('(415) 555-0121');
    await button(page, 'Check number').click();
    await field(page, 'Line name').fill('Old phone');
    await page.getByRole('dialog').getByRole('button', { name: 'Continue' }).click();
    await button(page, 'Save carrier details').waitFor();
    // Closed before the carrier details are filled in, which is why the last step says that the
    // move still needs them.
    await button(page, 'Close dialog').click();
    await expect(button(page, 'Move status')).toBeVisible();
    await page.getByRole('switch', { name: 'Forward calls while it moves' }).click();
    await goOn(page, 'Continue', 'Make calls ring here');
    await passCalling(page);
    await goOn(page, 'Continue', 'You’re set up');
    await expect(shownText(page, 'Move needs your carrier details')).toBeVisible();
  });

  test('is led from a refused number to another', async ({ page, sandbox }) => {
    await sandbox.turn('/carrier', { account, answer: 'refused' });
    await toPicker(page);
    await claimNumber(page);
    await heading(page, 'Make calls ring here').waitFor();
    await pressBack(page);
    await passCalling(page);
    await goOn(page, 'Continue', "We couldn't activate your number");

    // Changed before the second number is claimed, or that one would be refused too.
    await sandbox.turn('/carrier', { account, answer: 'done' });
    await goOn(page, 'Pick another number', 'Pick your number');
    await claimNumber(page, 'Austin');
    await passCalling(page);
    await goOn(page, 'Continue', 'You’re set up');
    await expect(page.getByRole('group', { name: /^Your Zandle line, \(512\)/ })).toBeVisible();

    // The number that they have is not offered once more.
    await button(page, /^Bring your number later/).click();
    await heading(page, 'What number do people call you on?').waitFor();
    await goOn(page, 'I’ll do this later', 'You’re set up');
    // The question about their number was only a side way, so Back leads to the step before the
    // last one and not to the question again.
    await pressBack(page);
    await expect(heading(page, 'Meet your assistant')).toBeVisible();
  });

  test('has a way on after a lost purchase and a restart', async ({ page, sandbox }) => {
    // Makes the offer come from another area than 415, so the step has to say why it shows a 510
    // number.
    await sandbox.turn('/numbers/near', { account, area: 'other' });
    // Ten times, so that tries after the first fail too and the order stays in doubt.
    await sandbox.turn('/faults', { path: '/v1/numbers/purchase', lose: 'before', times: 10 });
    await toOffer(page);
    await expect(shownText(page, /^No numbers are free in 415\. We picked \(510\)/)).toBeVisible();
    await button(page, 'Continue').click();
    await expect(button(page, 'Check order status')).toBeVisible();
    await expect(page.getByRole('alert')).toHaveText(/^We couldn't confirm this order/);
    await button(page, 'Check order status').click();
    await expect(shownText(page, /^Order status is still unconfirmed/)).toBeVisible();

    await sandbox.turn('/faults/clear');
    await restart(page, 'Your Zandle line');
    // The page's clock goes just over a minute ahead. With the faults cleared as well, the check
    // no longer leaves the order open, and another number can be picked.
    await page.evaluate(passTime, 61_000);
    await button(page, 'Check order status').click();
    await goOn(page, 'Pick a number', 'Pick your number');
    await claimNumber(page, 'Austin');
    await heading(page, 'What forwards').waitFor();
    await expect(shownText(page, /^\(512\)/)).toBeVisible();
  });

  test('isn’t told that calls ring where notifications are off', async ({ page }) => {
    // Set before the restart, so that the page is loaded with notifications denied.
    await presetPhone(page, { notifications: 'denied' });
    await restart(page, 'What number do people call you on?');
    await toPicker(page);
    await claimNumber(page);
    await passCalling(page);
    await goOn(page, 'Continue', 'You’re set up');
    await expect(shownText(page, 'Allow notifications so calls can ring')).toBeVisible();
  });

  test('can leave an order that is long in coming', async ({ page, sandbox }) => {
    // An hour until delivery, so the order can't arrive while the test runs.
    await sandbox.turn('/carrier', { account, deliveryMs: 3_600_000 });
    await toOffer(page);
    await button(page, 'Continue').click();
    await expect(shownText(page, /^Activating/)).toBeVisible();
    await restart(page, 'Your Zandle line');
    await goOn(page, 'Not now', 'Meet your assistant');
  });

  test('reads only their choice in a rule that is still being saved', async ({ page }) => {
    const otherContacts = button(page, /^Other contacts/);
    async function choose(option: RegExp) {
      await otherContacts.click();
      await page.getByRole('radio', { name: option }).click();
    }
    await toPicker(page);
    await goOn(page, 'Not now', 'Meet your assistant');
    await choose(/^Assistant screens/);
    await button(page, /^Unknown/).waitFor({ state: 'hidden' });
    // The handler never answers, so the save stays under way for the rest of the test.
    await page.route('**/v1/settings/call-routing', () => {});
    await choose(/^Assistant if busy/);
    // The pattern ends with the choice, so no further words may follow it while the save is open.
    await expect(otherContacts).toHaveText(/Assistant if busy$/);
  });

  test('is told at the end of a purchase that got no answer', async ({ page, sandbox }) => {
    await sandbox.turn('/faults', { path: '/v1/numbers/purchase', lose: 'before', times: 10 });
    await toPicker(page);
    await claimNumber(page);
    await passCalling(page);
    // The doubt doesn't hold up the steps in between and is told only when they are done.
    await goOn(page, 'Continue', "We couldn't confirm your order");
    await button(page, 'Check order status').click();
    await expect(shownText(page, /^Order status is still unconfirmed/)).toBeVisible();
    // The news has to outlive a restart, or the owner could take the order for settled.
    await restart(page, "We couldn't confirm your order");
  });

  test('is offered no second number when the app ends during a purchase', async ({
    page,
    sandbox,
  }) => {
    let purchases = 0;
    page.on('request', (request) => void (request.url().endsWith('/purchase') && purchases++));
    await toOffer(page);
    // Set once the offer is there and before Continue buys it. Twelve seconds keep the purchase
    // open across the restart.
    await sandbox.turn('/faults', { path: '/v1/numbers/purchase', delayMs: 12_000 });
    await button(page, 'Continue').click();
    // The restart has to fall into a purchase that is really under way, so its request is awaited
    // first.
    await expect.poll(() => purchases).toBe(1);
    await restart(page, 'Your Zandle line');
    await expect(button(page, 'Check order status')).toBeVisible();
    // Once the order has arrived, the step goes on by itself.
    await heading(page, 'What forwards').waitFor({ timeout: 30_000 });
    await expect(shownText(page, /^\(415\) 555-0100/)).toBeVisible();
    // Still one: after the restart the first order was followed up and no new one was sent.
    expect(purchases).toBe(1);
  });

  test('is led from an order in doubt to the numbers page, across restarts', async ({
    page,
    sandbox,
  }) => {
    // The lost answer leaves the order in doubt, and an hour until delivery keeps the number
    // itself from settling it.
    await sandbox.turn('/carrier', { account, answer: 'lost', deliveryMs: 3_600_000 });
    await toPicker(page);
    await claimNumber(page);
    await heading(page, 'Make calls ring here').waitFor();
    // Restarts at this step, at the assistant and at the order in doubt, each of which has to come
    // back as it was left.
    await restart(page, 'Make calls ring here');
    await passCalling(page);
    await restart(page, 'Meet your assistant');
    await goOn(page, 'Continue', "We couldn't confirm your order");
    await restart(page, "We couldn't confirm your order");
    // The numbers page doesn't open at once. The assistant and the terms come first, and only
    // after both does the order that needs checking appear.
    await goOn(page, 'Your numbers', 'Meet your assistant');
    await goOn(page, 'Start', 'Before you use ZerozoZadir');
    await button(page, 'Agree and continue').click();
    await expect(terms(page)).toBeHidden();
    await expect(shownText(page, /^Activation needs checking/)).toBeVisible();
    await pressBack(page);
    await expect(home(page)).toBeVisible();
  });

  test('gets one fresh offer for one that has expired', async ({ page }) => {
    let searches = 0;
    page.on('request', (request) => void (request.url().endsWith('/search-near') && searches++));
    await toOffer(page);
    await expect(button(page, 'Change number')).toBeVisible();
    // Listens before the clock moves, so that a quick renewal isn't overlooked.
    const renewed = page.waitForResponse(/search-near$/);
    // Eleven minutes on, the offer has run out, and the page has to search again without a press.
    await page.evaluate(passTime, 11 * 60_000);
    await renewed;
    await expect(button(page, 'Change number')).toBeVisible();
    await goOn(page, 'Continue', 'What forwards');
    // One search for the first offer and one for its renewal; a third would mean that a fresh
    // offer was replaced as well.
    expect(searches).toBe(2);
  });

  test('reads what to allow in whole words, also in large type', async ({ page }) => {
    await page.setViewportSize({ width: 360, height: 780 });
    await page.goto('/onboarding/calling?fontScale=1.5');
    // Runs in the page. With a line height of 24, one line of text is 24 high and below 48, while
    // two lines reach 48 and fail. A line height that isn't given as a number turns into NaN and
    // fails too.
    const isOneLine = (text: Element) =>
      text.clientHeight < 2 * parseFloat(getComputedStyle(text).lineHeight);
    expect(await page.getByText('Notifications', { exact: true }).evaluate(isOneLine)).toBe(true);
  });

  test('can leave a forward step whose line is gone, and the setup never returns', async ({
    page,
    sandbox,
  }) => {
    await toChoice(page);
    // Opens the step by its address, with a number that this account has no line for.
    await page.goto('/onboarding/forward?number=15105550100');
    await goOn(page, 'Not now', 'Meet your assistant');
    // Fails the save once: the second try below goes through without the fault being cleared.
    await sandbox.turn('/faults', { path: '/v1/settings/recording-disclosure', status: 500 });
    await button(page, 'Start').click();
    await expect(shownText(page, "Couldn't save your choices.")).toBeVisible();
    // The setup must not be kept as skipped while its choices are unsaved, or a restart could pass
    // over them.
    expect(await keptValues(page)).not.toContain('skipped');
    await goOn(page, 'Try again', 'Before you use ZerozoZadir');
    await button(page, 'Agree and continue').click();
    await expect(terms(page)).toBeHidden();
    // Once the setup is over, even the address of one of its steps leads Home.
    await page.goto('/onboarding/your-number');
    await expect(home(page)).toBeVisible();
  });
});

test('a resumed forward step can be left when the carrier has no codes', async ({
  page,
  sandbox,
}) => {
  test.slow();
  // Used both for the step that follows the offer and for the one that the restart has to bring
  // back.
  const title = 'Google Voice forwards from its own settings';
  await page.goto('/');
  await signUp({ page, sandbox }, '+14155550130');
  await toOffer(page);
  await button(page, 'Change number').waitFor();
  await goOn(page, 'Continue', title);
  await restart(page, title);
  await goOn(page, 'Not now', 'Meet your assistant');
});

test.describe('an account with a line', () => {
  test.use({ person: 'maya' });

  test('makes way for a new owner, who starts in the setup', async ({ page, sandbox }) => {
    test.slow();
    await page.goto('/me');
    await button(page, 'Sign out').click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Sign out' }).click();
    await signUp({ page, sandbox });
    // The new account starts at the first step, although the one before it on this phone had its
    // setup behind it.
    await expect(page.getByRole('progressbar', { name: 'Your number, step 1 of 6' })).toBeVisible();
  });

  test('is asked about recording and then about the terms, except during a call', async ({
    page,
    sandbox,
  }) => {
    test.slow();
    // Both consents are withdrawn, so that an account long set up is asked for them again.
    await sandbox.turn('/recording-notice/withdraw');
    await sandbox.turn('/terms/withdraw');
    await restart(page, 'Call recording');
    // Back doesn't get round the question, as Continue is still there to be pressed below.
    await pressBack(page);
    await sandbox.turn('/faults', { path: '/v1/settings/recording-disclosure', status: 500 });
    await button(page, 'Continue').click();
    await expect(page.getByRole('dialog').getByRole('alert')).toBeVisible();

    await expect(async () => {
      // Each try rings a new call, as the question has to give way while one is going on.
      const call = await sandbox.turn('/calls/ring', { from: '+12025550119' });
      try {
        await expect(heading(page, 'Call recording')).toBeHidden();
      } finally {
        // Hangs up after a failed try too, or the calls would pile up with each new one.
        await sandbox.turn('/calls/hang-up', { callId: (call as { id: string }).id });
      }
    }).toPass();

    // The question is back after the call, and this time the save goes through, as the fault was
    // spent on the first press.
    await goOn(page, 'Continue', 'Before you use ZerozoZadir');
    await pressBack(page);
    // The terms follow the same pattern: a failed save keeps the dialog open with an alert, and
    // the second press closes it.
    await sandbox.turn('/faults', { path: '/v1/account/terms', status: 500 });
    await button(page, 'Agree and continue').click();
    await expect(page.getByRole('dialog').getByRole('alert')).toBeVisible();
    await button(page, 'Agree and continue').click();
    await expect(terms(page)).toBeHidden();
  });
});
