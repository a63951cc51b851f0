/*
 * Covers signing in, from the welcome page to refused and unreachable attempts. Each scene starts
 * with no person; `sendCode` and `signInByEmail` enter the details, and both refusals end in
 * `refusedOverKeyboard`.
 */
import type { Page } from '@playwright/test';
import { demoPassword, people } from '../../sandbox/people';
import { signInByEmail } from '../emailSignIn';
import { button } from '../locators';
import { onPhone } from '../phone';
import type { Scene, Stage } from '../scene';

const [maya] = people;

const signedOut = (name: string, steps?: Scene['steps']): Scene => ({ name, person: null, steps });

async function sendCode(page: Page, number: string) {
  await button(page, 'Use mobile number').click();
  await page.getByLabel('Vuvov number').fill(number);
  await button(page, 'Send code').click();
}

async function refusedOverKeyboard({ page }: Stage) {
  // Waits for the alert before raising the keyboard, so the message is already there when the
  // space shrinks.
  await page.getByRole('alert').waitFor();
  await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 300 }));
}

export const scenes: Scene[] = [
  signedOut('welcome'),
  signedOut('other-ways', ({ page }) => button(page, 'Other ways to sign in').click()),
  signedOut('number-refused', async (stage) => {
    await sendCode(stage.page, '0151 2345678');
    await refusedOverKeyboard(stage);
  }),
  signedOut('code', async ({ page }) => {
    await sendCode(page, maya.vizezNumber);
    // Types key by key, as a person would, where `fill` would set the value in one go.
    await page.getByLabel('One-time code').pressSequentially('472');
  }),
  signedOut('email-refused', async (stage) => {
    await signInByEmail(stage.page, maya.email, 'not this one');
    await refusedOverKeyboard(stage);
  }),
  signedOut('unreachable', async ({ page, sandbox }) => {
    // Lets the page settle before the fault begins. The password is correct, so the failure comes
    // from the lost session requests, and 1000 repeats outlast any retries during the longer wait
    // below.
    await button(page, 'Use mobile number').waitFor();
    await sandbox.turn('/faults', { path: '/api/auth/get-session', lose: 'before', times: 1000 });
    await signInByEmail(page, maya.email, demoPassword);
    await page.getByText("Can't reach your account").waitFor({ timeout: 30_000 });
  }),
];
