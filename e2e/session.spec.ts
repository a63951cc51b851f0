/*
 * Checks how long a sign-in lasts and what it leaves on the device, through reloads, lost
 * networks, slow or refused session checks, expiry and signing out. Tests bend the sandbox's
 * faults or clock at a chosen moment, and that moment decides what is being tested. Stored traces
 * are judged by reading the whole of localStorage as one text.
 */
import type { Page } from '@playwright/test';
import { signInByEmail } from './emailSignIn';
import { home } from './home';
import { answeredCall, callButton } from './liveCall';
import { presetPhone } from './phone';
import { expect, test } from './test';

const check = '/api/auth/get-session';

const welcome = (page: Page) => page.getByRole('button', { name: 'Use mobile number' });

/**
 * The page's button and the dialog's confirming button share one name, so the second click is
 * sought inside the alert dialog. The callers check what follows, since a sign-out may also fail.
 */
async function signOut(page: Page) {
  const button = { name: 'Sign out', exact: true };
  await page.getByRole('button', button).click();
  await page.getByRole('alertdialog').getByRole('button', button).click();
}

test('somebody who has signed in stays signed in, and leaves nothing behind after signing out', async ({
  page,
}) => {
  await page.goto('/me');
  await signInByEmail(page, 'maya@zandle.example');
  await expect(page.getByText('Maya Lindqvist')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Maya Lindqvist')).toBeVisible();

  await signOut(page);
  await signInByEmail(page, 'jonas@zandle.example');
  await expect(home(page)).toBeVisible();
  const kept = await page.evaluate(() => JSON.stringify(localStorage));
  // Finding Jonas's account first shows that the storage is really in use; without it, the missing
  // Maya would also pass on an empty store.
  expect(kept).toContain('account-jonas');
  expect(kept).not.toMatch(/maya/i);
});

test('a provider vouches for somebody on a page of its own', async ({ page }) => {
  await page.goto('/');
  const google = page.getByRole('button', { name: 'Continue with Google' });
  const visit = async (choice: string) => {
    // The wait for the popup has to be running before the click, or a window that opens at once
    // would be missed.
    const [provider] = await Promise.all([page.waitForEvent('popup'), google.click()]);
    await provider.getByRole('link', { name: choice }).click();
  };
  await visit('Cancel');
  await expect(google).toBeEnabled();
  await visit('Priya Raman');
  await expect(home(page)).toBeVisible();
});

test.describe('signed in', () => {
  test.use({ person: 'maya' });

  test('without a network the account is still there', async ({ page, sandbox }) => {
    await page.goto('/');
    await expect(home(page)).toBeVisible();
    await sandbox.turn('/faults', { path: '/*', lose: 'before', times: 1000 });
    await page.goto('/me');
    await expect(page.getByText('Maya Lindqvist')).toBeVisible();

    // A sign-out that doesn't reach the service brings the account back.
    await signOut(page);
    await expect(page.getByText("You're offline. Reconnect and try again.")).toBeVisible();
    await expect(home(page)).toBeVisible();
  });

  test('a slow check keeps a new device waiting, and a known one not at all', async ({
    page,
    sandbox,
  }) => {
    await sandbox.turn('/faults', { path: check, delayMs: 1500 });
    await page.goto('/');
    await expect(page.getByRole('progressbar', { name: 'Loading your phone' })).toBeVisible();
    await expect(home(page)).toBeVisible();

    // The device knows the account now. Home must show within 4 s while the check is held for 60
    // s, so it can't have waited for the answer.
    await sandbox.turn('/faults', { path: check, delayMs: 60_000 });
    await page.reload();
    // Sooner than the check is given up.
    await expect(home(page)).toBeVisible({ timeout: 4000 });
  });

  test('one refused read ends neither a good session nor its call', async ({ page, sandbox }) => {
    await presetPhone(page, { microphone: 'granted' });
    await answeredCall({ page, sandbox });
    // Listening starts before the refusal is set up, so a session check that follows it at once is
    // not missed.
    const checked = page.waitForResponse(`**${check}*`);
    await sandbox.turn('/faults', { path: '/v1/sync', status: 401 });
    await checked;
    await page.waitForResponse('**/v1/sync?*', { timeout: 20_000 });
    await expect(callButton(page, 'End call')).toBeVisible();
  });

  test('a session that has run out leads to the sign-in', async ({ page, sandbox }) => {
    await page.goto('/');
    await expect(home(page)).toBeVisible();
    // 30 × 24 × 3,600,000 ms moves the sandbox's clock on by 30 days.
    await sandbox.turn('/clock', { ms: 30 * 24 * 3_600_000 });
    await page.reload();
    await expect(welcome(page)).toBeVisible();
    // The account stays noted until its wipe has ended.
    await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/maya/i);
  });
});

test.describe('a sign-in that cannot be confirmed', () => {
  test.beforeEach(async ({ page, sandbox }) => {
    // The page's timers must be replaced before it loads, so that `runFor` can drive its waits
    // below.
    await page.clock.install();
    await page.goto('/');
    await expect(welcome(page)).toBeVisible();
    await sandbox.turn('/faults', { path: check, lose: 'before', times: 1000 });
    await signInByEmail(page, 'maya@zandle.example');
    // Two rounds run 5 s and then 10 s of page time, 15 s together, without really waiting. The
    // loading text has to be visible before either.
    for (const failures of [1, 2]) {
      await expect(page.getByText('Loading your phone…')).toBeVisible();
      await page.clock.runFor(5000 * failures);
    }
    await expect(page.getByRole('heading', { name: "Can't reach your account" })).toBeVisible();
    await sandbox.turn('/faults/clear');
  });

  test('goes on when the service is back', async ({ page }) => {
    // A split screen may leave less room than the page needs.
    await page.setViewportSize({ width: 412, height: 220 });
    await page.getByRole('button', { name: 'Try again' }).click();
    await expect(home(page)).toBeVisible();
  });

  test('lets somebody else in, and nobody back without signing in', async ({ page, sandbox }) => {
    // Even with the sign-out request lost, the reload must not bring Maya back.
    await sandbox.turn('/faults', { path: '/api/auth/sign-out', lose: 'before' });
    await page.getByRole('button', { name: 'Use a different account' }).click();
    await expect(welcome(page)).toBeVisible();
    await page.reload();
    await signInByEmail(page, 'jonas@zandle.example');
    await expect(home(page)).toBeVisible();
    expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/maya/i);
  });
});
