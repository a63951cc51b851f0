/*
 * Walks through call forwarding as a person meets it: verifying a cell, finding its carrier,
 * dialing the carrier's codes, testing the result and turning it off. The sandbox decides
 * beforehand how a test call ends and which requests fail, the simulated phone records the dialed
 * codes, and the page is checked against both. Helpers such as `continueTo` expect the page to
 * stand at the right stage already, so the order of steps matters. The outer tests start without
 * any forwarding, while the group near the end uses another person, whose number forwards already.
 */
import type { Page } from '@playwright/test';
import {
  carrierFound,
  cell,
  continueTo,
  heading,
  requestCellCode,
  runTest,
  setupPath,
  shown,
  verifyCell,
} from './forwarding';
import { button } from './locators';
import { onPhone, setPhone } from './phone';
import { openSettings, showAccount } from './settingsPages';
import { expect, test } from './test';
import { look } from './unhurriedHand';

// Holds for the tests of this file except those in the group below, which sets its own person.
test.use({ person: 'jonas' });

/**
 * In the order of the setup, since `continueTo` presses "Continue" once for each title and waits
 * for that heading. "What forwards" is missing because the setup begins there.
 */
const stages = ['Before you start', 'Turn it on', 'Test it'];

/** Dials the open card's code, which counts only once the app is back. */
async function dial(page: Page, card: string, code: string) {
  // An endless visit to the dialer keeps the app away until `comeBack` or a reload, so that the
  // state in between can be looked at.
  await setPhone(page, { visitMs: Infinity });
  await expect(shown(page, /^These are T-Mobile/)).toBeVisible();
  await button(page, 'Dial').click();
  // Only the latest entry is compared, as codes dialed before stay in the phone's list.
  await expect.poll(() => onPhone(page, (phone) => phone.dialed.at(-1))).toBe(code);
  // This has to follow the poll above. Before the code has reached the phone, the mark would be
  // absent anyway and the check would prove nothing.
  await expect(button(page, `${card}, dialed`)).toBeHidden();
}

async function comeBack(page: Page, card: string) {
  // Ends the visit that `dial` left open, so it belongs after a call of `dial`.
  await onPhone(page, (phone) => phone.foreground());
  await expect(button(page, `${card}, dialed`)).toBeVisible();
}

test('a cell is verified, forwarded, tested and turned off again', async ({ page, sandbox }) => {
  test.slow();
  await page.goto('/cell-number');
  await requestCellCode(page);
  // The wrong code has to differ from the sandbox's. If that is 000000, 111111 is typed, and
  // otherwise 000000.
  const wrong = (await sandbox.code(cell)) === '000000' ? '111111' : '000000';
  await page.getByLabel('One-time code').fill(wrong);
  await expect(shown(page, /^Couldn’t verify that code/)).toBeVisible();
  await verifyCell(page, sandbox);

  await button(page, /^Set up forwarding/).click();
  await carrierFound(page);
  await continueTo(page, ...stages);
  await runTest(page, sandbox, 'Call my phone');
  await expect(shown(page, 'Works')).toBeVisible();
  await runTest(page, sandbox, 'Test No answer');
  await expect(shown(page, 'Works')).toBeVisible();
  await button(page, 'Done').click();
  await expect(button(page, /^Forwarding works/)).toBeVisible();

  await button(page, 'Turn off forwarding').click();
  await button(page, 'Dial').first().click();
  // The whole list is compared, so it also shows that walking through the setup, where "Dial"
  // wasn't pressed, dialed nothing. ##004# is the standard code that ends the conditional kinds of
  // forwarding together.
  await expect.poll(() => onPhone(page, (phone) => phone.dialed)).toEqual(['##004#']);
  await runTest(page, sandbox, 'Call my phone');
  await expect(page.getByRole('dialog').getByText('Forwarding is off')).toBeVisible();
  await button(page, 'Close dialog').click();
  await expect(button(page, /^Forwarding is off/)).toBeVisible();
});

test('three codes are dialed in turn, across a reload, and back leads to the first stage', async ({
  page,
}) => {
  test.slow();
  await page.goto(setupPath());
  await carrierFound(page);
  await continueTo(page, ...stages);
  // From "Test it" three presses of back pass the stages in reverse and end at the one where the
  // setup began.
  for (const title of ['Turn it on', 'Before you start', 'What forwards']) {
    await onPhone(page, (phone) => phone.pressBack());
    await expect(heading(page, title)).toBeVisible();
  }

  await continueTo(page, 'Before you start', 'Turn it on');
  // With both ways to a dialer failing, the code is offered for copying. The shorter list further
  // down lets the system dialer work again, and the remaining codes go through it.
  await setPhone(page, { failing: ['openForwardingDialer', 'openSystemDialer'] });
  await button(page, 'Dial').click();
  await expect(button(page, 'Copy code')).toBeVisible();
  // As on a phone without the app's native module.
  await setPhone(page, { failing: ['openForwardingDialer'] });
  // The card's ring time is part of the code: "20 sec" becomes the `20` before the last `#`. The
  // two other codes carry no time.
  await dial(page, 'No answer · 20 sec', '**61*12025550187**20#');
  await comeBack(page, 'No answer · 20 sec');
  await dial(page, 'Declined or busy', '**67*12025550187#');
  // Takes the place of `comeBack`: an app that starts anew is back as well, and must still know
  // which code was dialed before.
  await page.reload();
  await expect(button(page, 'Declined or busy, dialed')).toBeVisible();
  await dial(page, 'Vuvov off or no signal', '**62*12025550187#');
  await comeBack(page, 'Vuvov off or no signal');
  await expect(button(page, 'Dial')).toBeHidden();
});

test('voicemail shows its fixes, and a test whose start is lost can be repeated', async ({
  page,
  sandbox,
}) => {
  test.slow();
  const account = 'account-jonas';
  // The outcome is set before the test starts. Someone picks up the call, but it isn't forwarded,
  // which the page reports as the carrier's voicemail.
  await sandbox.turn('/forwarding-tests', { account, number: cell, becomes: 'answered' });
  await page.goto(setupPath());
  await carrierFound(page);
  await continueTo(page, ...stages);
  await button(page, 'Call my phone').click();
  await expect(shown(page, 'Your carrier voicemail answered')).toBeVisible();
  await expect(shown(page, 'Dial the code again')).toBeVisible();
  await expect(button(page, 'Open Vuvov settings')).toBeVisible();

  const path = '/v1/lines/redirected-numbers/test';
  // The request is lost before it reaches the service, so no test begins. The high count makes
  // repeated attempts fail too.
  await sandbox.turn('/faults', { path, lose: 'before', times: 100 });
  await button(page, 'Test again').click();
  await expect(shown(page, 'We couldn’t start the test. Try again.')).toBeVisible();

  // Without this the earlier fault, which has most of its hundred times left, would go on losing
  // requests on the same path.
  await sandbox.turn('/faults/clear');
  const forwarded = { account, number: cell, becomes: 'forwarded', afterMs: 500 };
  await sandbox.turn('/forwarding-tests', forwarded);
  // Only the answer is lost: the call has been placed.
  await sandbox.turn('/faults', { path, lose: 'after' });
  await button(page, 'Test again').click();
  await expect(shown(page, 'Works')).toBeVisible();
  // Checked after the result is there: the lost answer must not leave an error beside a test that
  // went well.
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('a carrier without codes that was chosen by mistake can be changed', async ({ page }) => {
  // The number decides which carrier is found at first. This one leads to a carrier that has no
  // codes to dial, so the setup can't go on until another is chosen.
  await page.goto(setupPath('+14155550130'));
  await heading(page, 'Google Voice forwards from its own settings').waitFor();
  // The label is either "Change carrier" alone or a question such as "Not T-Mobile? Change
  // carrier", hence a pattern that is tied to the end only.
  await button(page, /Change carrier$/).click();
  await button(page, /^Other/).click();
  await expect(heading(page, 'What forwards')).toBeVisible();
  await button(page, 'Change carrier').click();
  await button(page, 'T-Mobile').click();
  await expect(button(page, 'Not T-Mobile? Change carrier')).toBeVisible();
});

test('a carrier whose codes don’t reach the line leads to no test', async ({ page }) => {
  await page.goto(setupPath('+447400123452'));
  await expect(shown(page, /^Vodafone.*codes can’t forward to \(202\) 555-0187/)).toBeVisible();
  // The way is barred at the first stage already, before a code could be dialed in vain.
  await expect(button(page, 'Continue')).toBeDisabled();
  await button(page, /Change carrier$/).click();
  await button(page, /^Other/).click();
  await continueTo(page, 'Before you start', 'Turn it on');

  // Who changes that and comes back later isn't held at the codes.
  for (const title of ['Before you start', 'What forwards']) {
    await onPhone(page, (phone) => phone.pressBack());
    await expect(heading(page, title)).toBeVisible();
  }
  await button(page, 'Change carrier').click();
  await button(page, /^Vodafone/).click();
  await expect(button(page, /^Not Vodafone/)).toBeVisible();
  // The page stood at "What forwards", yet the reload opens "Turn it on", which had been reached
  // before. The unsuitable carrier has to bar "Continue" there too, and "Change what forwards" has
  // to offer a way out.
  await page.reload();
  await expect(heading(page, 'Turn it on')).toBeVisible();
  await expect(button(page, 'Continue')).toBeDisabled();
  await button(page, 'Change what forwards').click();
  await button(page, /Change carrier$/).click();
  await button(page, /^Other/).click();
  await continueTo(page, ...stages);
});

test.describe('with a number that forwards', () => {
  test.use({ person: 'maya' });

  test('the list tells of a test that voicemail took', async ({ page, sandbox }) => {
    const number = '+12025550109';
    await sandbox.turn('/forwarding-tests', { number, becomes: 'answered' });
    await page.goto('/lines/line-maya/redirected-numbers');
    // Seen first, so that "Needs attention" below can only be the result of the test that is run
    // here.
    await expect(shown(page, 'Works')).toBeVisible();
    await button(page, 'Test forwarding').click();
    await expect(shown(page, /^Voicemail answered/)).toBeVisible();
    await expect(shown(page, 'Needs attention')).toBeVisible();
  });

  /** Her own cell's, which is verified. */
  const open = (page: Page, path: string, lineId: string) =>
    page.goto(`${path}?number=%2B12025550191&account=personal&lineId=${lineId}`);

  // Unlike `dial`, this doesn't hold the phone in its dialer, so the app returns without
  // `comeBack`. A pattern is enough where the kind of code counts and not the whole number.
  async function dialNext(page: Page, code: RegExp) {
    await button(page, 'Dial').first().click();
    await expect.poll(() => onPhone(page, (phone) => phone.dialed.at(-1))).toMatch(code);
    await look(page);
  }

  async function forwardEveryCallToLondon(page: Page) {
    await open(page, '/redirect-setup', 'line-london');
    await button(page, /Change carrier$/).click();
    await button(page, /^Other/).click();
    await page.getByRole('radio', { name: /^Every call/ }).click();
    await continueTo(page, 'Before you start', 'Turn it on');
    await dialNext(page, /^\*\*21\*\+44/);
  }

  // Stops at the codes without dialing one. Choosing alone changes nothing at the carrier, and the
  // tests below build on that difference.
  async function chooseMissedCalls(page: Page) {
    await open(page, '/redirect-setup', 'line-maya');
    await page.getByRole('radio', { name: /^Calls you miss/ }).click();
    await continueTo(page, 'Before you start', 'Turn it on');
  }

  // Leaves the question open for the caller to read or confirm. Waiting for its button keeps a
  // check for missing text from running before the question is drawn.
  async function askToRemoveLondon(page: Page) {
    await page.goto('/lines/line-london');
    await button(page, 'Remove number').click();
    const question = page.getByRole('alertdialog');
    await button(question, 'Remove').waitFor();
    return question;
  }

  test('every call goes to its line until the code that ends that', async ({ page }) => {
    test.slow();
    await forwardEveryCallToLondon(page);
    await chooseMissedCalls(page);
    await open(page, '/forward-off', 'line-maya');
    // Missed calls were merely chosen for this line, while the code for every call was really
    // dialed. So the page offers ##002#, the standard code that ends all forwarding.
    await expect(shown(page, '##002#')).toBeVisible();
    await expect(await askToRemoveLondon(page)).toContainText('may go on forwarding calls');

    await open(page, '/redirect-setup', 'line-maya');
    // `dialNext` presses the first "Dial" on the page, so this list has to match the order of the
    // cards: what ends "every call" comes ahead of the three codes for missed calls.
    for (const [card, code] of [
      ['Stop forwarding every call', /^##21#$/],
      ['No answer', /^\*\*61\*/],
      ['Declined or busy', /^\*\*67\*/],
      ['Vuvov off or no signal', /^\*\*62\*/],
    ] as const) {
      await dialNext(page, code);
      await expect(button(page, `${card}, dialed`)).toBeVisible();
    }
    // ##21# has ended what led to London, so the warning seen earlier must be gone.
    await expect(await askToRemoveLondon(page)).not.toContainText('may go on forwarding calls');
  });

  test('a new phone can’t tell that only missed calls are forwarded', async ({ page }) => {
    await chooseMissedCalls(page);
    await dialNext(page, /^\*\*61\*/);
    await expect(shown(page, /^If your phone doesn’t ring at all/)).toBeVisible();
    await open(page, '/forward-off', 'line-maya');
    // One code for missed calls was dialed here, but forwarding set up elsewhere is unknown to
    // this phone. It therefore gets the code that ends everything, not ##004# as in the first
    // test.
    await expect(shown(page, '##002#')).toBeVisible();
    await expect(shown(page, /^Call .* from another phone/)).toBeVisible();
  });

  test('forwarding to a line that was given up isn’t called off by a call from another', async ({
    page,
  }) => {
    test.slow();
    await chooseMissedCalls(page);
    await forwardEveryCallToLondon(page);
    await button(await askToRemoveLondon(page), 'Remove').click();
    await expect(shown(page, 'Number removed.')).toBeVisible();

    await page.goto('/cell-number');
    await expect(button(page, /^Forwarding goes elsewhere/)).toBeVisible();
    const turnOff = button(page, 'Turn off forwarding');
    await turnOff.click();
    await dialNext(page, /^##002#$/);
    await expect(shown(page, /^Call .* from another phone/)).toBeVisible();
    // The app offers no test call of its own here and asks for a call from another phone instead.
    await expect(button(page, 'Call my phone')).toHaveCount(0);
    await button(page, 'Close dialog').click();
    // Dialing alone doesn't settle the matter, so the way to turn forwarding off has to remain.
    await expect(turnOff).toBeVisible();
  });
});

test('a member of a shared account sees what forwards, and manages nothing', async ({
  page,
  sandbox,
}) => {
  // A call that arrives redirected is what tells the account of the forwarding number. Its reason
  // `busy` reappears below as "Declined or busy".
  await sandbox.turn('/calls/ring', {
    account: 'workspace:family',
    answeredBy: 'assistant',
    numberRedirect: { from: cell, reason: 'busy' },
  });
  await page.goto('/inbox');
  // No tap leads to a shared account's numbers, so the page is come back to from the history.
  await openSettings(page);
  await button(page, /^Your numbers/).click();
  await heading(page, 'Your numbers').waitFor();
  // Two entries back lies the inbox, where the account can be switched, and two forward lies the
  // numbers page again, now for the shared account. A new history entry in between would discard
  // the way forward.
  await page.evaluate('history.go(-2)');
  await showAccount(page, 'Lindqvist family');
  await page.evaluate('history.go(2)');
  await button(page, /^Bring a number/).click();
  await expect(heading(page, 'Bring your number to Personal')).toBeVisible();
  await button(page, 'Done').click();
  await button(page, /^Home.*555-0120/).click();
  await button(page, /^Numbers that forward here/).click();
  await expect(shown(page, 'Forwards: Declined or busy')).toBeVisible();
  await expect(shown(page, /^Only owners and admins can add/)).toBeVisible();
  // The count covers hidden buttons of the page's text too late to matter if asked sooner, so it
  // waits for the explanation above to be shown.
  await expect(button(page, /^(Test forwarding|Remove from list|Add number)$/)).toHaveCount(0);
});
