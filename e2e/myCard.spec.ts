/*
 * Takes one person through the account actions of her own page: linking Google, signing out other
 * devices, and deleting the account. What the page says is checked against what lies behind it,
 * namely a second browser's session and the values and database files kept on the device.
 */
import type { Page } from '@playwright/test';
import { answer, openAccountSettings } from './accountPages';
import { keptFiles, keptValues } from './keptOnDevice';
import { button } from './locators';
import { presetPhone } from './phone';
import { signedInState } from './signedInPage';
import { expect, test } from './test';

const signIn = (page: Page) => button(page, 'Continue with Google');

test.use({ person: 'priya' });

test('Google is linked, and another browser signed out', async ({ page, browser, sandbox }) => {
  test.slow();
  // A second signed-in session, made before the sign-out so that there is one to end.
  const storageState = await signedInState(sandbox, 'priya');
  await page.goto('/me');
  const [provider] = await Promise.all([
    page.waitForEvent('popup'),
    button(page, 'Link Google sign-in').click(),
  ]);
  await provider.getByRole('link', { name: 'Priya Raman' }).click();
  await page.getByText('Google sign-in linked.').waitFor();
  await expect(button(page, 'Link Google sign-in')).toHaveCount(0);

  // The answer to the sign-out is disturbed, and the app must still come to its success notice.
  await sandbox.turn('/faults', { path: '/api/auth/revoke-other-sessions', lose: 'after' });
  await button(page, 'Sign out other devices').click();
  await answer(page, 'Sign out');
  await page.getByText('Other signed-in devices have been signed out.').waitFor();
  const other = await browser.newPage({ storageState });
  await other.goto(`${sandbox.url}/inbox`);
  // The stored session is opened after the sign-out, and meeting the sign-in button proves that it
  // no longer counts.
  await signIn(other).waitFor();
  await other.close();
});

test('a notice can be moved off the last row, which is "Sign out"', async ({ page, sandbox }) => {
  await presetPhone(page, { readingMs: 60_000 });
  await page.goto('/me');
  await sandbox.turn('/faults', { path: '/api/auth/revoke-other-sessions', status: 503 });
  await button(page, 'Sign out other devices').click();
  await answer(page, 'Sign out');
  await button(page, 'Try again').waitFor();
  // Playwright clicks only where the button itself would receive the pointer, so a notice that
  // stayed on top would make this time out. The exact name keeps "Sign out other devices" from
  // matching.
  await button(page, 'Sign out').click();
  await expect(page.getByRole('alertdialog')).toContainText('Sign out of Zandle?');
});

test('deletion is refused for a member; once she has left it ends at sign-in', async ({ page }) => {
  test.slow();
  async function askForDeletion() {
    await page.goto('/me');
    await button(page, 'Delete account').click();
    // The trailing space matters: "DELETE " must not unlock the button, while "DELETE" does.
    await page.getByRole('textbox').fill('DELETE ');
    await expect(button(page, 'Delete my account')).toBeDisabled();
    await page.getByRole('textbox').fill('DELETE');
    await button(page, 'Delete my account').click();
  }

  await askForDeletion();
  await expect(page.getByRole('alert')).toContainText('shared');
  // Shows that both stores do hold her data after the refusal. Without this, finding nothing at
  // the end would prove little.
  expect(await keptValues(page)).toContain('account-priya');
  await expect.poll(() => keptFiles(page)).toContain('account-priya');

  await page.goto('/inbox');
  await openAccountSettings(page, 'Fox & Fern Studio');
  await button(page, 'Leave Fox & Fern Studio').click();
  await answer(page, 'Leave');
  await expect(page.getByText('You left Fox & Fern Studio.')).toBeVisible();
  await askForDeletion();
  await signIn(page).waitFor();
  await expect.poll(() => keptValues(page)).not.toMatch(/priya/i);
  // Polled, because the files are written a little after the page changes. The search covers raw
  // bytes in either letter case, so leftovers of deleted rows count too.
  await expect.poll(() => keptFiles(page)).not.toMatch(/priya/i);
});
