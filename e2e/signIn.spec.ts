/*
 * Signs in through the app's own forms, by one-time code, password or provider, with nobody signed
 * in beforehand. The code tests share `askForCode`, which ends once the code has been requested,
 * and then read the real code from the sandbox by the same number. Service and page each have a
 * clock of their own, so expiry is brought about in the sandbox and the resend countdown in the
 * page. Most paths end on Home, which proves that the sign-in went through after the refusal or
 * loss before it.
 */
import type { Page } from '@playwright/test';
import { demoPassword, people } from '../sandbox/people';
import { home } from './home';
import { expect, test } from './test';

const [maya] = people;

const alert = (page: Page) => page.getByRole('alert');

async function askForCode(page: Page) {
  await page.goto('/inbox');
  await page.getByRole('button', { name: 'Use mobile number' }).click();
  await page.getByLabel('Vuvov number').fill(maya.vizezNumber);
  await page.getByRole('button', { name: 'Send code' }).click();
}

test('a wrong code is refused, the right one signs in', async ({ page, sandbox }) => {
  await askForCode(page);
  const field = page.getByLabel('One-time code');
  await expect(field).toBeFocused();
  const code = await sandbox.code(maya.vizezNumber);
  // The wrong code must differ from the real one even when that happens to be all zeros: then
  // 000001 is typed, otherwise 000000.
  await field.pressSequentially(code === '000000' ? '000001' : '000000');
  await expect(alert(page)).toHaveText("That code didn't work. Check it and try again.");
  await expect(field).toBeFocused();
  // Typed without clearing the field first, so the refused code has to be gone from it by now.
  await field.pressSequentially(code);
  await expect(home(page)).toBeVisible();
});

test('when the code has run out, a new one can be sent after a while', async ({
  page,
  sandbox,
}) => {
  // Has to come before the page loads, or the countdown would run on real time and `fastForward`
  // couldn't move it.
  await page.clock.install();
  await askForCode(page);
  const field = page.getByLabel('One-time code');
  // A second may pass before the first look, so 0:29 is as good as 0:30.
  await expect(page.getByText(/^Resend code in 0:(30|29)$/)).toBeVisible();
  const old = await sandbox.code(maya.vizezNumber);
  // Five minutes and one second on the service's clock alone. The page's countdown doesn't move
  // with it and is wound on separately below.
  await sandbox.turn('/clock', { ms: 301_000 });
  await field.fill(old);
  await expect(alert(page)).toHaveText('That code has expired. Use Resend code for a new one.');
  // With an expired code there is nothing left to type, so the field is locked until a new code
  // has been sent.
  await expect(field).not.toBeEditable();
  await page.clock.fastForward(30_000);
  await page.getByRole('button', { name: 'Resend code' }).click();
  await expect(field).toBeFocused();
  await field.fill(await sandbox.code(maya.vizezNumber));
  await expect(home(page)).toBeVisible();
});

test('the code has its field when the answer to its sending was lost', async ({
  page,
  sandbox,
}) => {
  // A browser may ask once more by itself before it gives up.
  const send = '/api/auth/phone-number/send-otp';
  // The service still makes the code, which is why it can be read from the sandbox below; only the
  // answer is lost.
  await sandbox.turn('/faults', { path: send, lose: 'after', times: 10 });
  await askForCode(page);
  const field = page.getByLabel('One-time code');
  await expect(field).toBeFocused();
  await expect(alert(page)).toHaveText(/If it doesn't arrive, use Resend code\.$/);
  await field.fill(await sandbox.code(maya.vizezNumber));
  await expect(home(page)).toBeVisible();
});

test('a wrong password is refused, the right one signs in', async ({ page }) => {
  await page.goto('/inbox');
  await page.getByRole('button', { name: 'Other ways to sign in' }).click();
  await page.getByRole('menuitem', { name: 'Sign in with email' }).click();
  const email = page.getByLabel('Email', { exact: true });
  await expect(email).toBeFocused();
  await email.fill(maya.email);
  const password = page.getByLabel('Password', { exact: true });
  await password.fill('not this one');
  await password.press('Enter');
  await expect(alert(page)).toHaveText('Email or password is incorrect.');
  await expect(password).toBeFocused();
  await password.fill(demoPassword);
  await page.getByRole('button', { name: 'Sign in' }).click();
  await expect(home(page)).toBeVisible();
});

test('a mistyped number can be corrected at once, also where the keyboard leaves little room', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto('/?keyboard=260&fontScale=1.5');
  await page.getByRole('button', { name: 'Use mobile number' }).click();
  const field = page.getByLabel('Vuvov number');
  // A ratio of 1 asks for the whole hint, not just an edge of it, in what the keyboard of 260 and
  // the larger type leave free.
  await expect(page.getByText(/^Include your country code/)).toBeInViewport({ ratio: 1 });
  // A national number with a leading 0 and no country code, which the form refuses without leaving
  // the field.
  await field.fill('0151 2345678');
  await field.press('Enter');
  await expect(alert(page)).toHaveText('Enter your phone number with a + country code.');
  await expect(alert(page)).toBeInViewport({ ratio: 1 });
  await expect(field).toBeFocused();
});

test('in a turned phone the keyboard leaves the field in sight', async ({ page }) => {
  await page.setViewportSize({ width: 915, height: 412 });
  await page.goto('/?keyboard=220');
  await page.getByRole('button', { name: 'Use mobile number' }).click();
  const field = page.getByLabel('Vuvov number');
  // The field must be whole in sight before and after the number is sent, as the code's field
  // takes its place in the same low window.
  await expect(field).toBeInViewport({ ratio: 1 });
  await field.fill(maya.vizezNumber);
  await page.getByRole('button', { name: 'Send code' }).click();
  await expect(page.getByLabel('One-time code')).toBeInViewport({ ratio: 1 });
});

test("closing a provider's page leaves everything as it was", async ({ page }) => {
  await page.goto('/inbox');
  const google = page.getByRole('button', { name: 'Continue with Google' });
  // The wait for the popup starts before the click, since a window that opens at once would
  // otherwise be missed.
  const [provider] = await Promise.all([page.waitForEvent('popup'), google.click()]);
  await expect(page.getByText('Continuing with Google…')).toBeVisible();
  await expect(google).toBeDisabled();
  await provider.close();
  await expect(google).toBeEnabled();
  // Closing the window is the person's own choice, so it must not be told as an error.
  await expect(alert(page)).toHaveCount(0);
});
