/*
 * Drives API keys, Google accounts and meeting notes through the page as one person, while the
 * sandbox sets the faults and streams behind it. The tests share no data of their own: each opens
 * its page afresh and goes through one whole course, from a failure or refusal to the working end.
 * Steps outside the page run through the phone helper or a popup, and the page is then checked for
 * what came of them.
 */
import type { Page } from '@playwright/test';
import { answer, createApiKey, startMeetingNotes } from './accountPages';
import { button, menuItem } from './locators';
import { onPhone } from './phone';
import { expect, test } from './test';

test.use({ person: 'maya' });

test('a key is shown once, guarded until it is copied, and revoked', async ({ page, sandbox }) => {
  // The fault must be cleared before "Try again" is pressed, or the second load could meet the
  // same 503.
  await sandbox.turn('/faults', { path: '/v1/api-keys', status: 503, times: 100 });
  await page.goto('/api-keys');
  await expect(page.getByText("Couldn't load your keys")).toBeVisible();
  await sandbox.turn('/faults/clear');
  await button(page, 'Try again').click();
  await createApiKey(page, 'Build agent');
  const shown = page.getByTestId('new-api-key');
  // Read while the key is still in plain sight. Once the app goes to the background the element
  // holds 32 bullets, and there would be nothing left to compare the clipboard with.
  const key = await shown.innerText();

  // Going back before the key is copied raises a question, and "Keep open" leaves the key on the
  // page. The same press after copying needs no answer.
  await onPhone(page, (phone) => phone.pressBack());
  await answer(page, 'Keep open');
  await onPhone(page, (phone) => phone.background());
  await expect(shown).toHaveText('•'.repeat(32));
  await button(page, 'Copy key').click();
  await expect(button(page, 'Copied')).toBeVisible();
  await onPhone(page, (phone) => phone.foreground());
  expect(await onPhone(page, (phone) => phone.clipboard)).toBe(key);
  // Neither the stored values nor the page's address may hold the key.
  expect(await page.evaluate(() => JSON.stringify([localStorage, location]))).not.toContain(key);
  await onPhone(page, (phone) => phone.pressBack());

  await button(page, 'More options for Build agent').click();
  await menuItem(page, 'Revoke').click();
  await answer(page, 'Revoke');
  await expect(page.getByText('No API keys')).toBeVisible();
});

async function connectGoogle(page: Page, word: 'allow' | 'deny') {
  await button(page, 'Add Google account').click();
  // The wait for the popup starts before the click, since a window that opened sooner would be
  // missed.
  const [consent] = await Promise.all([
    page.waitForEvent('popup'),
    button(page, 'Continue in Google').click(),
  ]);
  await consent.getByRole('link', { name: word }).click();
}

test('Google is denied, then allowed; a calendar is switched and the account disconnected', async ({
  page,
}) => {
  test.slow();
  const attention = page.getByText('Google connection needs attention');
  await page.goto('/google-accounts');
  await connectGoogle(page, 'deny');
  // The denial has to show first: waiting for "hidden" also succeeds when the text was never
  // there.
  await attention.waitFor();
  await connectGoogle(page, 'allow');
  await attention.waitFor({ state: 'hidden' });

  await button(page, /^Calendars for/).click();
  await page.getByRole('switch', { name: 'Family' }).click();
  await expect(page.getByRole('switch', { name: 'Family' })).toBeChecked();
  await page.goBack();
  await button(page, /^Disconnect /).click();
  await answer(page, 'Disconnect');
  await expect(page.getByText('No Google accounts connected')).toBeVisible();
});

test('a browser that is not signed in is sent through the sign-in to Google', async ({ page }) => {
  await page.goto('/google-accounts?googleResult=sign-in-required');
  const [browser] = await Promise.all([
    page.waitForEvent('popup'),
    button(page, 'Sign in to Zandle in browser').click(),
  ]);
  // One popup carries both steps, the sign-in and then the consent, while the result is awaited on
  // the first page.
  await browser.getByRole('link', { name: 'Maya' }).click();
  await browser.getByRole('link', { name: 'allow' }).click();
  await page.getByText('Up to date').waitFor();
});

test('meeting notes start once although an answer is lost, and are read and played', async ({
  page,
  sandbox,
}) => {
  test.slow();
  await page.goto('/meetings');
  await button(page, 'Choose linked person').click();
  await page.getByLabel('Find a person or conversation').fill('nils');
  await page.getByRole('radio', { name: 'Nils Berg' }).click();
  // The service takes the start, and the app hears nothing of it for now.
  await page.route('**/v1/meetings/start', (route) => route.fetch().then(() => route.abort()), {
    times: 1,
  });
  // With the streams muted as well, they cannot tell the app of the start whose answer was
  // dropped.
  await sandbox.turn('/streams/mute', { muted: true });
  await startMeetingNotes(page);
  // Exactly one session and no alert: the lost answer neither starts a second one nor shows as an
  // error.
  await expect(page.getByTestId('active-meeting-session')).toHaveCount(1);
  await expect(page.getByRole('alert')).toHaveCount(0);
  await sandbox.turn('/streams/mute', { muted: false });

  await page.getByText('Recording and taking notes').waitFor();
  await button(page, 'Stop notes').click();
  // The name has to end in "Notes saved", so the click waits until the notes are finished.
  await button(page, /^Weekly planning, .*Nils Berg.*Notes saved$/).click();
  await expect(page.getByText('The sketches are due on Thursday.')).toBeVisible();
  await expect(page.getByText('would love a warmer sky')).toBeVisible();
  await button(page, /^Play/).first().click();
  await expect(button(page, /^Pause/)).toBeVisible();
});
