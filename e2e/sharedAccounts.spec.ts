/*
 * Follows shared accounts through their life: making one, inviting, changing roles, sharing
 * numbers, leaving, being removed, and switching while something is unread, half written or out of
 * reach. Tests run as Maya unless a describe block names somebody else. Where two people are
 * involved, the second gets a page of their own with a stored sign-in, against the same sandbox,
 * so what one does reaches the other through the service. The checks ask mainly whether the page
 * shows the right account and keeps nothing of another's.
 */
import type { Browser, Page } from '@playwright/test';
import { appLinkHost } from '../src/domain/accounts/appLinks';
import type { PagePhone } from '../src/platform/simulated/inBrowser';
import { answer, openAccountSettings, openSwitcher } from './accountPages';
import { cell } from './forwarding';
import { home, homeRow } from './home';
import { callButton, callScreen } from './liveCall';
import { button, menuItem } from './locators';
import { checkTransfer, offer } from './numbers';
import { beginViewAnew, onPhone, pressBack } from './phone';
import type { RunningSandbox } from './sandboxProcess';
import { openSettings, showAccount } from './settingsPages';
import { signedInState } from './signedInPage';
import { expect, test } from './test';

/**
 * A plain string matches part of the name, whatever its case, so 'Reply to' finds the box of
 * whoever is written to.
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name });

/** Maya does it elsewhere; Priya's app hears of it when it comes back to the front. */
async function removeFromStudio(page: Page, browser: Browser, sandbox: RunningSandbox) {
  // A new page from the browser has a context of its own, so Maya's sign-in doesn't touch Priya's
  // storage.
  const maya = await browser.newPage({ storageState: await signedInState(sandbox, 'maya') });
  await maya.goto(`${sandbox.url}/inbox`);
  await openAccountSettings(maya, 'Fox & Fern Studio');
  await button(maya, /^Members, /).click();
  await button(maya, /^Priya Raman, /).click();
  await menuItem(maya, 'Remove Priya Raman').click();
  await answer(maya, 'Remove');
  // The removal has to be confirmed before the page closes, or its request might be cut short.
  await expect(maya.getByText('Priya Raman was removed.')).toBeVisible();
  await maya.close();

  // Going through the background makes the second step a real return to the front; setting
  // 'active' alone might be no change.
  await onPhone(page, ({ appState }) => {
    appState.set('background');
    appState.set('active');
  });
}

test.use({ person: 'maya' });

test('a family is made, joined by its second member, and a role given and taken back', async ({
  page,
  browser,
  sandbox,
}) => {
  test.slow();
  await page.goto('/inbox');
  await openSwitcher(page);
  await menuItem(page, 'Add a family or business').click();
  await field(page, 'Name').fill(' Bergs ');
  await button(page, 'Create Bergs').click();
  await button(page, 'Members, 1').click();
  await button(page, 'Invite someone').click();
  const recipient = field(page, 'Vuvov number or email');
  // The first address leads to a message in the form's live region, and the form stays usable: the
  // number typed next goes through.
  await recipient.fill('nobody@example.com');
  await button(page, 'Send invitation').click();
  await expect(page.getByRole('form').locator('[aria-live]')).toBeVisible();
  await recipient.fill('+442079460108');
  await button(page, 'Send invitation').click();
  await expect(page.getByText('Member · invited')).toBeVisible();

  const priya = await browser.newPage({ storageState: await signedInState(sandbox, 'priya') });
  await priya.goto(`${sandbox.url}/inbox`);
  await openSwitcher(priya);
  // She must have the invitation on screen under its old name before Maya renames the account.
  await expect(menuItem(priya, 'Join Bergs')).toBeVisible();
  // The account changes after she has read her invitation.
  await page.goBack();
  await field(page, 'Account name').fill('The Bergs');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'The Bergs' })).toBeVisible();
  // Joining under the old name doesn't go through at first; Try again then joins the account under
  // its new one.
  await menuItem(priya, 'Join Bergs').click();
  await button(priya, 'Try again').click();
  await expect(button(priya, 'The Bergs, switch account')).toBeVisible();
  await priya.close();

  await button(page, /^Members, /).click();
  await button(page, /^Priya Raman, Member/).click();
  await menuItem(page, 'Make an admin').click();
  await expect(button(page, /^Priya Raman, Admin/)).toBeVisible();
  // The new role shows on the row first; the notice is given up to 30 s to follow.
  await expect(page.getByText('Priya Raman is now an admin.')).toBeVisible({ timeout: 30_000 });
  await button(page, 'Undo').click();
  await expect(button(page, /^Priya Raman, Member/)).toBeVisible();
});

test('an account that is made once the app’s view has ended moves the next view nowhere', async ({
  page,
  sandbox,
}) => {
  await page.goto('/accounts/new');
  await field(page, 'Name').fill('Bergs');
  // Holds the answer to the creating request for 2 s, long enough for the view to end in between;
  // other methods on this path are left alone.
  await sandbox.turn('/faults', { path: '/v1/workspaces', method: 'POST', delayMs: 2000 });
  // The view may end only once the request is out, or nothing would be created. The wait starts
  // before the click so that it can't miss the request.
  const sent = page.waitForRequest(
    (request) => request.method() === 'POST' && request.url().endsWith('/v1/workspaces'),
  );
  await button(page, 'Create Bergs').click();
  await sent;
  await beginViewAnew(page);
  await expect(page.getByText('Bergs was created')).toBeVisible();
  await expect(home(page)).toBeVisible();
});

test('an owner edits their profile in quick succession, and frees and shares a number', async ({
  page,
  sandbox,
}) => {
  await page.goto('/inbox');
  await openAccountSettings(page, 'Lindqvist family');
  await expect(page.getByText('Make someone else an owner before you leave')).toBeVisible();
  await expect(button(page, 'Leave Lindqvist family')).toHaveCount(0);

  // Commands answered a second late overlap: the next edit begins before the last is confirmed,
  // and none may undo another.
  await sandbox.turn('/faults', { path: '/v1/workspaces/:id/commands', delayMs: 1000 });
  await field(page, 'Name callers hear').fill('Mum');
  await field(page, 'What you help with').fill('school,lunch');
  await button(page, 'My availability, Available').click();
  await menuItem(page, 'Away').click();

  await button(page, /^Home, .*Shared with everyone/).click();
  await menuItem(page, 'Stop sharing').click();
  await answer(page, 'Stop sharing');
  await button(page, /^Home, .*Not in use yet/).click();
  await menuItem(page, 'Share with everyone').click();
  await answer(page, 'Share');
  await expect(button(page, /^Home, .*Shared with everyone/)).toBeVisible();

  await expect(field(page, 'Name callers hear')).toHaveValue('Mum');
  // What was typed as 'school,lunch' comes back as a list joined with a comma and a blank.
  await expect(field(page, 'What you help with')).toHaveValue('school, lunch');
  await button(page, /^Members, /).click();
  await expect(page.getByText('Owner · school, lunch')).toBeVisible();
  // Counts what is visible, so a hidden 'Away' elsewhere in the document doesn't spoil the figure.
  await expect(page.getByText('Away', { exact: true }).filter({ visible: true })).toHaveCount(1);
});

test.describe(() => {
  test.use({ person: 'jonas' });

  test('a member has no menus, and leaves', async ({ page }) => {
    await page.goto('/inbox');
    await openAccountSettings(page, 'Lindqvist family');
    await expect(field(page, 'Account name')).toHaveCount(0);
    await button(page, /^Members, /).click();
    // Seeing his own row shows that the list has loaded. Without that, the count of 0 below would
    // pass on an empty page.
    await expect(page.getByText('Jonas Lindqvist (you)')).toBeVisible();
    await expect(button(page, /^Maya|Invite someone/)).toHaveCount(0);
    await page.goBack();
    await button(page, 'Leave Lindqvist family').click();
    await answer(page, 'Leave');
    await expect(button(page, 'Personal, switch account')).toBeVisible();
    await expect(page.getByText('You left Lindqvist family.')).toBeVisible();
  });
});

test.describe(() => {
  test.use({ person: 'priya' });

  test('somebody removed from an account leaves its settings, and changes none of their own', async ({
    page,
    browser,
    sandbox,
  }) => {
    await page.goto('/inbox');
    await openAccountSettings(page, 'Fox & Fern Studio');
    await button(page, /^Voice, /).click();
    await button(page, 'Language, English').click();
    // The menu is still open when the removal arrives, and has to close with the page it belongs
    // to.
    await menuItem(page, 'Polish').waitFor();

    await removeFromStudio(page, browser, sandbox);
    await expect(page.getByRole('heading', { name: 'No conversations yet' })).toBeVisible();
    await expect(menuItem(page, 'Polish')).toHaveCount(0);
  });

  /** As in the test of what a member sees, the pages are come back to from the history. */
  async function openStudioForwarding(page: Page, sandbox: RunningSandbox) {
    await sandbox.turn('/calls/ring', {
      account: 'workspace:business',
      answeredBy: 'assistant',
      numberRedirect: { from: cell, reason: 'busy' },
    });
    await page.goto('/inbox');
    await openSettings(page);
    await button(page, /^Your numbers/).click();
    await page.getByRole('heading', { name: 'Your numbers' }).waitFor();
    // Home lies two entries back, behind Your numbers and the settings. Switching there and going
    // two forward returns to Your numbers, now for the studio, with the history entries kept.
    await page.evaluate('history.go(-2)');
    await showAccount(page, 'Fox & Fern Studio');
    await page.evaluate('history.go(2)');
    await button(page, /^Front desk/).click();
    await button(page, /^Numbers that forward here/).click();
    await button(page, 'Set up forwarding').click();
    await page.getByText('Calls forward to').waitFor();
  }

  test('the forwarding to a line takes none of another account that is shown meanwhile', async ({
    page,
    sandbox,
  }) => {
    await openStudioForwarding(page, sandbox);
    // Five entries lead from Home to this page: settings, Your numbers, Front desk, the numbers
    // that forward here, and the forwarding itself. Going back and forward by 5 changes the
    // account while the same page is come back to.
    await page.evaluate('history.go(-5)');
    await showAccount(page, 'Personal');
    await page.evaluate('history.go(5)');
    await expect(page.getByText("This incoming line isn't available").last()).toBeVisible();
    await expect(page.getByText('Calls forward to')).toHaveCount(0);

    await page.evaluate('history.go(-5)');
    await showAccount(page, 'Fox & Fern Studio');
    await page.evaluate('history.go(5)');
    await expect(page.getByText('Calls forward to')).toBeVisible();
  });

  test('somebody removed leaves the forwarding to its line, which takes none of their own', async ({
    page,
    browser,
    sandbox,
  }) => {
    await openStudioForwarding(page, sandbox);

    await removeFromStudio(page, browser, sandbox);
    await expect(page.getByRole('heading', { name: 'Your numbers' })).toBeVisible();
    await expect(page.getByText('Calls forward to')).toHaveCount(0);
  });

  test('somebody removed with a conversation open is told so once, with the way out', async ({
    page,
    browser,
    sandbox,
  }) => {
    await page.goto('/inbox');
    await openSwitcher(page);
    await menuItem(page, 'Fox & Fern Studio,').click();
    await homeRow(page, 'Capital Letterpress').click();
    await field(page, 'Reply to').waitFor();
    await removeFromStudio(page, browser, sandbox);
    await expect(page.getByText('You’re no longer in Fox & Fern Studio')).toBeVisible();
    // No message about a line may join the one about the account; the pattern would also catch
    // 'offline'.
    await expect(page.getByText(/line/i)).toHaveCount(0);
    await button(page, 'Back to Home').click();
    await expect(page.getByRole('heading', { name: 'No conversations yet' })).toBeVisible();
  });
});

// The overview pattern ends after the account's id, while the history one needs /vizez/ behind it.
// So /v1/workspaces/a is the overview and /v1/workspaces/a/vizez/b is history, and a run breaks
// just one of them.
for (const [part, address] of [
  ['overview', /\/v1\/workspaces\/[^/]+$/],
  ['history', /\/v1\/workspaces\/[^/]+\/vizez\//],
] as const) {
  test(`an account whose ${part} can’t be read says so, and can be left or tried again`, async ({
    page,
  }) => {
    const failed = page.getByRole('heading', { name: "Couldn't load Fox & Fern Studio" });
    async function switchTo(account: string) {
      await openSwitcher(page);
      await menuItem(page, `${account},`).click();
    }
    // Time stands still for the polls, so that only the button can bring the account back.
    await page.addInitScript(() => {
      const { setTimeout: wait } = window;
      // A timer of exactly 5000 ms is never started and gets 0 as its id; one of 300 ms runs as
      // usual. A poll with another interval would slip through, so the number has to match the
      // app's.
      const skipsPolls = (run: () => void, ms = 0) => (ms === 5000 ? 0 : wait(run, ms));
      Object.assign(window, { setTimeout: skipsPolls });
    });
    await page.goto('/inbox');
    await page.route(address, (route) => route.abort());
    await switchTo('Fox & Fern Studio');
    await expect(failed).toBeVisible();
    await expect(page.getByText("You're offline. Reconnect and try again.")).toHaveCount(1);
    // The browser's own words for an aborted request must not reach the page.
    await expect(page.getByText('Failed to fetch')).toHaveCount(0);
    await switchTo('Personal');
    await homeRow(page, 'Elena Moretti').waitFor();

    await switchTo('Fox & Fern Studio');
    await failed.waitFor();
    await page.unroute(address);
    await button(page, 'Try again').click();
    await homeRow(page, 'Capital Letterpress').waitFor();
  });
}

test('the list of accounts stays open while the account beneath it is read', async ({ page }) => {
  const history = /\/v1\/workspaces\/[^/]+\/vizez\//;
  await page.goto('/inbox');
  // A handler that neither answers nor aborts leaves the request open, so the history is still
  // being read while the switcher is used.
  await page.route(history, () => {});
  await showAccount(page, 'Fox & Fern Studio');
  await openSwitcher(page);
  const settings = menuItem(page, 'Fox & Fern Studio settings');
  await settings.waitFor();
  await page.unroute(history);
  await page.getByText('Priya took it').waitFor();
  await settings.click();
  await button(page, /^Members, /).waitFor();
});

test('a notice that the accounts can’t be read is calm, and can be dismissed', async ({ page }) => {
  await page.goto('/inbox');
  await openSwitcher(page);
  await menuItem(page, 'Fox & Fern Studio,').click();
  await homeRow(page, 'Capital Letterpress').click();
  await field(page, 'Reply to').waitFor();
  // Ends after `workspaces`, so the list fails while reads within a single account go on.
  await page.route(/\/v1\/workspaces$/, (route) => route.abort());
  await onPhone(page, ({ appState }) => {
    appState.set('background');
    appState.set('active');
  });
  const notice = page.getByRole('alert').filter({ hasText: "You're offline." });
  await notice.getByRole('button', { name: 'Dismiss notice' }).click();
  await expect(notice).toBeHidden();
});

test('a conversation is shown in its own account, by a link, an alert and the way back', async ({
  page,
}) => {
  test.slow();
  const family = '/inbox/conversation/%2B12025550136?lineId=line-home';
  const replyTo = (name: string) => field(page, `Reply to ${name}`);
  await page.goto(family);
  await replyTo('Coach Miller').waitFor();
  await button(page, 'Back to Personal').click();
  await homeRow(page, 'Elena Moretti').click();
  await replyTo('Elena').fill('See you at');

  const alert = `https://${appLinkHost}${family}`;
  // The handle belongs to the loaded document. It stays good as long as the test moves within the
  // app; a reload or `goto` would end it.
  const phone = await page.evaluateHandle<PagePhone>('zandlePhone');
  // The same round is made twice, once with the page's button and once with the phone's back; the
  // draft must survive both.
  for (const goBack of [() => button(page, 'Back to Personal').click(), () => pressBack(page)]) {
    await phone.evaluate((shown, url) => shown.tapAlert(url), alert);
    await replyTo('Coach Miller').waitFor();
    await goBack();
    await expect(replyTo('Elena')).toHaveValue('See you at');
  }

  await pressBack(page);
  await button(page, 'My Card and Settings').click();
  await button(page, 'Search settings').waitFor();
  await phone.evaluate((shown, url) => shown.tapAlert(url), alert);
  await replyTo('Coach Miller').waitFor();
  await button(page, 'Back to Personal').click();
  await expect(button(page, 'Search settings')).toBeVisible();
});

test('what is half written outlasts a call of another account', async ({ page, sandbox }) => {
  async function open(path: string) {
    // The test rings only after the device has reported its presence. The wait starts before
    // `goto`, which may send that request while loading.
    const present = page.waitForResponse('**/v1/devices/presence');
    await page.goto(path);
    await present;
  }
  async function answerFamily() {
    await sandbox.turn('/calls/ring', { account: 'workspace:family', known: true, hold: true });
    await sandbox.turn('/clock', { ms: 8000 });
    await callButton(page, 'Join').click();
    // The running timer shows that the call has been joined, so there is one to end; the screen
    // must be gone before the draft is looked at.
    await callScreen(page).getByRole('timer').waitFor();
    await callButton(page, 'End call').click();
    await expect(callScreen(page)).toBeHidden();
  }
  await open('/call/call-zoe');
  await button(page, 'Add follow-up').click();
  await field(page, 'Follow-up note').fill('Send the pho');
  await answerFamily();
  await expect(field(page, 'Follow-up note')).toHaveValue('Send the pho');

  // Each field gets a fresh page and a call of its own, so neither draft can lean on the other.
  for (const [name, text] of [
    ['Name', 'Ida Ho'],
    ['Vuvov', '(415) 555-1234'],
  ] as const) {
    await open('/contact/new');
    await field(page, name).fill(text);
    await answerFamily();
    await expect(field(page, name)).toHaveValue(text);
  }

  await open('/numbers');
  await checkTransfer(page, '(415) 555-0133');
  await button(page, 'Continue').click();
  // A draft deeper in, behind a checked number and Continue: both steps must still stand after the
  // call, or the field would not be there.
  await field(page, 'Current carrier account number').fill('9900177');
  await answerFamily();
  await expect(field(page, 'Current carrier account number')).toHaveValue('9900177');
});

test('a new account’s first number leads on to being shared', async ({ page, sandbox }) => {
  test.slow();
  await page.goto('/inbox');
  await openSwitcher(page);
  await menuItem(page, 'Add a family or business').click();
  await field(page, 'Name').fill('Bergs');
  await button(page, 'Create Bergs').click();
  await button(page, 'Members, 1').waitFor();
  await page.getByRole('link', { name: /back$/ }).click();
  await button(page, 'Add a number').click();
  await offer(page, 'Austin').click();
  await button(page, 'Make it mine').click();
  // Looked up anew at each use, so the same number is found here and again after 'Set up number'.
  const unused = button(page, /\(512\).*Not in use yet/);
  await unused.waitFor();
  await expect(page.getByRole('heading', { name: 'Your numbers' })).toBeVisible();

  await page.getByRole('link', { name: /back$/ }).click();
  await button(page, 'Set up number').click();
  await unused.click();
  await menuItem(page, 'Share with everyone').click();
  await answer(page, 'Share');
  await button(page, /Shared with everyone/).waitFor();
  // The account's first line brings the question about its recordings, a moment later.
  const question = page.getByRole('dialog', { name: 'Call recording setup' });
  await expect(question).toContainText('later in Settings → Bergs → Recording.');
  await question.getByRole('switch', { name: 'Record calls' }).click();
  // Out of reach it steps aside, and comes back as it was.
  await page.context().setOffline(true);
  await sandbox.turn('/streams/cut');
  await expect(question).toBeHidden();
  await page.context().setOffline(false);
  // The switch was turned on before the connection went, and must still be on though Continue had
  // not been pressed yet.
  await expect(question.getByRole('switch', { name: 'Record calls' })).toBeChecked();
  await button(question, 'Continue').click();
  // 'All calls' shows that Continue took the answer over; turning the switch off then changes it
  // to 'No calls'.
  await button(page, 'Recording, All calls').click();
  await page.getByRole('switch', { name: 'Record calls' }).click();
  await button(page, 'Back').click();
  await button(page, 'Recording, No calls').waitFor();
  await page.getByRole('link', { name: /back$/ }).click();
  await page.getByRole('heading', { name: 'No conversations yet' }).waitFor();
});
