/*
 * Makes requests fail in the sandbox and checks that the app says so where the person is by then.
 * Some faults answer at once, and the alert has to show on the same page. Others hold the refusal
 * while the test leaves the page, and the notice must appear on the one that follows. A third kind
 * loses the answer after the service has acted, which must not be told as a failure. Steps that
 * have to succeed come before the fault is set.
 */
import type { Page } from '@playwright/test';
import { answer, startMeetingNotes } from './accountPages';
import { typeNewContact } from './contacts';
import { brief } from './dialer';
import { carrierFound, setupPath } from './forwarding';
import { button } from './locators';
import { checkTransfer, field, offer, openSearch } from './numbers';
import { goOn, signUp } from './onboarding';
import { onPhone } from './phone';
import { expect, test } from './test';

// The checks for being in view are measured against this window, so an alert that needs scrolling
// at 700 pixels of height fails.
test.use({ viewport: { width: 412, height: 700 } });

const refusal = 'Not today, please.';
/**
 * Four seconds leave time to go to another page before the refusal arrives. It is spread into a
 * fault, where a key written after it overrides its own.
 */
const lateRefusal = { status: 409, body: { error: refusal, unsent: true }, delayMs: 4000 };
const told = (page: Page) => page.getByRole('alert').filter({ hasText: refusal });

test.describe('Maya', () => {
  test.use({ person: 'maya' });

  test('a key that was not created says so in view', async ({ page, sandbox }) => {
    await page.goto('/api-keys');
    await button(page, 'Create API key').click();
    await field(page, 'Name').fill('Build agent');
    await sandbox.turn('/faults', { path: '/v1/api-keys', status: 503 });
    await button(page, 'Create key').click();
    await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
  });

  test('a Google account that was not disconnected says so in view', async ({ page, sandbox }) => {
    for (const _account of ['first', 'second']) await sandbox.turn('/google/connect');
    await page.goto('/google-accounts');
    await sandbox.turn('/faults', { path: '/v1/google/accounts/:id/disconnect', status: 503 });
    // Two accounts mean two such buttons, hence first(). The fault's path has :id in it, so it
    // doesn't matter which account is taken.
    await button(page, /^Disconnect /)
      .first()
      .click();
    await answer(page, 'Disconnect');
    await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
  });

  test('a contact refused after its form was left is told on the next page', async ({
    page,
    sandbox,
  }) => {
    await page.goto('/contacts');
    await typeNewContact(page, 'Ada Park', '2025550144');
    // Limited to POST, so the contacts can still be read while saving is refused.
    await sandbox.turn('/faults', { path: '/v1/contacts', method: 'POST', ...lateRefusal });
    await button(page, 'Save').click();
    await onPhone(page, (phone) => phone.pressBack());
    await expect(told(page)).toBeInViewport();
  });

  for (const [where, pages] of [
    ['on Home', ['check', 'brief', 'keypad']],
    ['on the keypad', ['check', 'brief']],
  ] as const) {
    test(`a call refused after its page was left is told ${where}`, async ({ page, sandbox }) => {
      test.slow(); // Ten keys are pressed one by one.
      await page.goto('/keypad');
      await brief(page, '2025550119', 'Ask about Sunday');
      await button(page, 'Start call').click();
      await expect(page.getByRole('heading', { name: 'Before you call' })).toBeVisible();
      await sandbox.turn('/faults', { path: '/v1/calls', method: 'POST', ...lateRefusal });
      await button(page, 'Start call').click();
      // The names aren't used, just their number: three presses lead from the check page through
      // the brief and the keypad to Home, two stop at the keypad.
      for (const _page of pages) await onPhone(page, (phone) => phone.pressBack());
      await expect(told(page)).toBeInViewport();
    });
  }

  test('what a call’s details could not do is told once they are closed', async ({
    page,
    sandbox,
  }) => {
    test.slow(); // The details are opened three times.
    // Told apart by the drag handle, because the question about ending the call is a dialog too.
    const details = page.getByRole('dialog').filter({ has: button(page, 'Drag handle') });
    // Start this before the click that sends the request, and await it afterwards: a request that
    // has already left would be missed. It closes the details once the request is out, while the
    // refusal is still held back.
    async function closeAndHear(path: string) {
      await page.waitForRequest(`**${path}`);
      await onPhone(page, (phone) => phone.pressBack());
      await expect(details).toBeHidden();
      await expect(told(page)).toBeInViewport();
    }
    const ring = { answeredBy: 'assistant', hold: true };
    const { id } = (await sandbox.turn('/calls/ring', ring)) as { id: string };
    await page.goto(`/call/${id}`);
    await sandbox.turn('/faults', { path: '/v1/calls/assistant-reply', ...lateRefusal });
    const replying = closeAndHear('/v1/calls/assistant-reply');
    await button(details, 'Reply: One minute').click();
    await replying;

    // The refused reply closed just the details, so the same call can be opened again.
    await page.goto(`/call/${id}`);
    await sandbox.turn('/faults', { path: '/v1/calls/end', ...lateRefusal });
    await button(details, 'End call').click();
    // Started between the two clicks, as the first merely asks for confirmation and the second
    // sends the request.
    const ending = closeAndHear('/v1/calls/end');
    await button(page.getByRole('dialog', { name: /^End call with / }), 'End call').click();
    await ending;

    await page.goto('/call/call-hannah');
    // The status comes after the spread, so this refusal is a 422 instead of the 409.
    await sandbox.turn('/faults', { path: '/v1/contacts', ...lateRefusal, status: 422 });
    await button(details, 'Review suggested contact').click();
    const saving = closeAndHear('/v1/contacts');
    await button(details, 'Confirm and save in Zandle').click();
    await saving;
  });

  test('a call that ended without an answer is not told as failed', async ({ page, sandbox }) => {
    const ring = { answeredBy: 'assistant', hold: true };
    const { id } = (await sandbox.turn('/calls/ring', ring)) as { id: string };
    await page.goto(`/call/${id}`);
    await sandbox.turn('/faults', { path: '/v1/calls/end', lose: 'after' });
    await button(page, 'End call').click();
    await button(page.getByRole('dialog', { name: /^End call with / }), 'End call').click();
    // Waits for the sign that the call has ended before looking for the offline notice; a check
    // for absence made too early would pass at once.
    await expect(page.getByText('Follow-up', { exact: true })).toBeVisible();
    await expect(page.getByText(/^You're offline/)).toHaveCount(0);
  });

  test('a failure that comes once its page was left says what failed', async ({
    page,
    sandbox,
  }) => {
    await sandbox.turn('/google/connect');
    // Google accounts is reached through the settings, so that the back press has a page to return
    // to.
    await page.goto('/settings');
    await button(page, /^Google accounts/).click();
    const path = '/v1/google/accounts/:id/disconnect';
    await sandbox.turn('/faults', { path, status: 503, delayMs: 2000 });
    await button(page, /^Disconnect /).click();
    await answer(page, 'Disconnect');
    await onPhone(page, (phone) => phone.pressBack());
    // On another page the notice has to name what failed by itself, so its wording is checked and
    // not merely that an alert exists.
    await expect(
      page.getByRole('alert').filter({ hasText: 'Google is still connected. Zandle is having' }),
    ).toBeInViewport();
  });

  test('what took effect without an answer is not told as failed', async ({ page, sandbox }) => {
    const offline = page.getByText(/^You're offline/);
    await page.goto('/meetings');
    await startMeetingNotes(page);
    // The service stops the notes but the answer is lost. The page has to find out that they ended
    // and not blame the connection.
    await sandbox.turn('/faults', { path: '/v1/meetings/stop', lose: 'after' });
    await button(page, 'Stop notes').click();
    await expect(page.getByText('Meeting notes are active')).toBeHidden();
    await expect(offline).toHaveCount(0);

    await page.goto('/call/call-lucia');
    await button(page, 'Edit transcript speakers and context').click();
    const path = '/v1/calls/:id/transcript-regenerations';
    await sandbox.turn('/faults', { path, lose: 'after' });
    await button(page, 'Regenerate transcript and summary').click();
    await expect(page.getByText(/^Regeneration started/)).toBeVisible();
    await expect(offline).toHaveCount(0);
  });

  test('notes refused after their page was left are told on the next', async ({
    page,
    sandbox,
  }) => {
    await page.goto('/settings');
    await button(page, /^Meeting notes/).click();
    // Set before the helper runs, because the helper itself sends the request to start.
    await sandbox.turn('/faults', { path: '/v1/meetings/start', ...lateRefusal });
    await startMeetingNotes(page);
    await onPhone(page, (phone) => phone.pressBack());
    await expect(told(page)).toBeInViewport();
  });
});

test.describe('Jonas', () => {
  test.use({ person: 'jonas' });

  test('a transfer that was not cancelled says so in view', async ({ page, sandbox }) => {
    await page.goto('/numbers');
    await checkTransfer(page, '415 555 0121');
    await field(page, 'Line name').fill('Old phone');
    await button(page, 'Continue').click();
    await button(page, 'Cancel transfer').click();
    // Set between asking to cancel and confirming it, so the transfer is first created without
    // trouble and the confirmation is what fails.
    await sandbox.turn('/faults', { path: '/v1/numbers/ports/cancel', status: 503 });
    await button(page, 'Confirm cancellation').click();
    await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
  });

  test('forwarding that was not saved says so above the bar', async ({ page, sandbox }) => {
    await page.goto(setupPath());
    await carrierFound(page);
    await sandbox.turn('/faults', { path: '/v1/lines/redirected-numbers', status: 503 });
    await button(page, 'Continue').click();
    // The top of the button, measured anew in each round since the alert may shift the layout.
    const edge = async () => (await button(page, 'Continue').boundingBox())!.y;
    // Measures the gap between the alert's bottom and the button's top. An alert at 500 that is 60
    // high, over a button at 600, gives 40; an overlap gives a negative number, and so does an
    // alert without a box, which keeps the poll going.
    await expect
      .poll(async () => {
        const told = await page.getByRole('alert').boundingBox();
        return told ? (await edge()) - (told.y + told.height) : -1;
      })
      .toBeGreaterThan(0);
  });

  test('a purchase refused after its review was left is told on the next page', async ({
    page,
    sandbox,
  }) => {
    await page.goto('/numbers');
    await openSearch(page);
    await offer(page, 'Oakland').click();
    await sandbox.turn('/faults', { path: '/v1/numbers/purchase', ...lateRefusal });
    await button(page, 'Make it mine').click();
    // Closes the review while the refusal is still on its way.
    await button(page, 'Close dialog').click();
    await expect(told(page)).toBeInViewport();
  });
});

test.describe('a new owner', () => {
  test.slow();
  // Each test signs up anew and starts at the step about the cell, hence the longer time limit.
  test.beforeEach(async ({ page, sandbox }) => {
    await page.goto('/');
    await signUp({ page, sandbox });
  });

  const path = '/v1/cellular-forwarding/save';
  // Continue sends the cell to be saved, and the other button then leaves the step before the
  // answer is in, so the answer meets the person on the next page.
  const leaveStep = async (page: Page) => {
    await button(page, 'Continue').click();
    await goOn(page, 'I’ll do this later', 'Pick your number');
  };

  test('is told on the next step that the cell was refused', async ({ page, sandbox }) => {
    await sandbox.turn('/faults', { path, ...lateRefusal });
    await leaveStep(page);
    await expect(told(page)).toBeInViewport();
  });

  test('is told on the last step that the choices were not saved', async ({ page, sandbox }) => {
    await goOn(page, 'I’ll do this later', 'Pick your number');
    await goOn(page, 'Not now', 'Meet your assistant');
    await field(page, 'Name callers hear').fill('Robin');
    const choices = '/v1/settings/owner-availability/compare-and-set';
    await sandbox.turn('/faults', { path: choices, status: 503, delayMs: 4000 });
    await button(page, 'Start').click();
    await onPhone(page, (phone) => phone.pressBack());
    // This fault has no refusal text of its own, so the notice is found by the app's wording and
    // not with told.
    const notice = page.getByRole('alert').filter({ hasText: "Couldn't save your choices." });
    await expect(notice).toBeInViewport();
  });

  test('stays where they went while the cell was saved', async ({ page, sandbox }) => {
    await sandbox.turn('/faults', { path, delayMs: 4000 });
    // Registered before the step is left, so the delayed answer can't slip by.
    const saved = page.waitForResponse(`**${path}`);
    await leaveStep(page);
    await saved;
    // Gives the app half a second to react to the answer. Without it, the address would be checked
    // before a late jump to another step could show.
    await page.waitForTimeout(500);
    await expect(page).toHaveURL(/\/onboarding\/pick/);
  });
});
