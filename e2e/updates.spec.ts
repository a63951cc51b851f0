/*
 * These tests cover how the app updates itself and how its developer tools open, on a simulated
 * phone. The sandbox decides which release is offered, how its download fails and whether the app
 * is too old, while onPhone causes phone events and reads back what the phone has recorded. The
 * phone is set up before the first page load, and sandbox faults before the press that meets them.
 * Several tests put a call in the way, because an update or a crash must not disturb it. The last
 * group needs a signed-in person.
 */
import type { Page, Route } from '@playwright/test';
import { answeredCall, callButton } from './liveCall';
import { onPhone, presetPhone, setPhone } from './phone';
import { expect, test } from './test';

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click();
const card = (page: Page) => page.getByRole('heading', { name: 'Update Zandle' });
/**
 * Seven presses go out in one click call, each held for 30 ms, so they follow quickly enough to
 * count as one run of taps.
 */
const openDeveloperTools = (page: Page) =>
  page.getByRole('button', { name: 'App version' }).click({ clickCount: 7, delay: 30 });
const ring = (page: Page) =>
  onPhone(page, (phone) => phone.ring({ sid: 'call-ring', peerNumber: '+12025550119' }));

test('a newer APK is downloaded around a call, checked and saved', async ({ page, sandbox }) => {
  // A slow download leaves time for a call to arrive while it is still under way.
  await sandbox.turn('/release', { fault: 'slow' });
  await presetPhone(page, { directDownload: true, picksFolder: false });
  await page.goto('/');
  await press(page, 'Download update');
  await expect(page.getByText(/^Downloading…/)).toBeVisible();
  await ring(page);
  await expect(card(page)).toBeHidden();
  await onPhone(page, (phone) => phone.drop());
  // The card returns after the call and the download has to finish, hence the longer wait.
  await page.getByRole('button', { name: 'Save APK to install' }).click({ timeout: 20_000 });
  // Escape must not lose the finished download: the save button is pressed again below, this time
  // with a folder picked.
  await page.keyboard.press('Escape');
  await setPhone(page, { picksFolder: true });
  await press(page, 'Save APK to install');
  await expect(page.getByText(/^Saved Zandle-101\.apk\./)).toBeVisible();
  // Exactly one file shows that the first attempt, without a folder, saved nothing.
  expect(await onPhone(page, (phone) => phone.savedFiles)).toEqual(['Zandle-101.apk']);
});

test('a corrupt APK leaves no file, and is put off until the next return', async ({
  page,
  sandbox,
}) => {
  await sandbox.turn('/release', { fault: 'corrupt' });
  await presetPhone(page, { directDownload: true });
  await page.goto('/');
  await press(page, 'Download update');
  await press(page, 'Continue for now');
  await expect(card(page)).toBeHidden();
  expect(await onPhone(page, (phone) => phone.downloads)).toEqual([]);
  // Putting the card off lasts only until the app has gone to the background and come back, so
  // both steps are needed.
  await onPhone(page, (phone) => phone.background());
  await onPhone(page, (phone) => phone.foreground());
  await expect(card(page)).toBeVisible();
});

test('a stalled download is given up, leaves no file, and can be tried again', async ({
  page,
  sandbox,
}) => {
  await sandbox.turn('/release', { fault: 'stalled' });
  await presetPhone(page, { directDownload: true });
  // The clock is replaced before the page loads, so that the app's timers are set on it and 30
  // seconds can pass at once.
  await page.clock.install();
  await page.goto('/');
  await press(page, 'Download update');
  // The download has to have got this far before the clock jumps, so that it is given up midway
  // and there is a part file to clear away.
  await expect(page.getByText('Downloading… 2 of 3 MB')).toBeVisible();
  await page.clock.fastForward(30_000);
  await expect(page.getByText(/^Could not download the update\./)).toBeVisible();
  expect(await onPhone(page, (phone) => phone.downloads)).toEqual([]);

  // Turned without a fault, the release downloads normally, and the same card recovers without a
  // reload.
  await sandbox.turn('/release');
  await press(page, 'Try again');
  await expect(page.getByRole('button', { name: 'Save APK to install' })).toBeVisible();
});

test('the developer tools are loaded when they are first opened', async ({ page }) => {
  await presetPhone(page, { developer: 'local' });
  await page.goto('/');
  // The route resolves the promise and is then left unanswered, which holds the script back so
  // that the loading text can be seen. It is set before the tools are opened, or the request would
  // slip past.
  const asked = new Promise<Route>((hold) => void page.route('**/DeveloperScreen-*.js', hold));
  await openDeveloperTools(page);
  await expect(page.getByText('Loading tools…')).toBeVisible();
  await (await asked).continue();
  await expect(page.getByRole('heading', { name: 'Developer tools' })).toBeVisible();
});

test('a developer opens a preview and returns to main, but crashes no call', async ({ page }) => {
  // Channel and reload count are read together: opening the preview gives ['preview-pr-12', 1],
  // and returning gives [null, 2], so each switch reloads just once.
  const release = () => onPhone(page, ({ updateChannel, reloads }) => [updateChannel, reloads]);
  await presetPhone(page, { developer: 'local', overTheAir: 'new' });
  await page.goto('/');
  await openDeveloperTools(page);
  await page.getByLabel('Preview PR number').fill('12');
  await press(page, 'Open PR preview');
  await expect.poll(release).toEqual(['preview-pr-12', 1]);
  await press(page, 'Return to main release');
  await expect.poll(release).toEqual([null, 2]);

  // A call that is only ringing, not yet answered, is already enough to forbid the crash.
  await ring(page);
  await press(page, 'Test native crash');
  await press(page, 'Force test crash');
  await expect(page.getByText('End your current call before forcing a test crash.')).toBeVisible();
  expect(await onPhone(page, (phone) => phone.crashes)).toBe(0);
});

test.describe('signed in', () => {
  test.use({ person: 'maya' });

  test("seven quick taps on My Card's version open the developer tools", async ({ page }) => {
    await presetPhone(page, { developer: 'local' });
    await page.goto('/me');
    await page.getByRole('button', { name: /^Version/ }).click({ clickCount: 7, delay: 30 });
    await expect(page.getByRole('heading', { name: 'Developer tools' })).toBeVisible();
  });

  test('My Card checks for updates, but not during a call', async ({ page, sandbox }) => {
    // Version 100 counts as up to date here, while the other tests are offered build 101.
    await sandbox.turn('/release', { versionCode: 100 });
    await presetPhone(page, { directDownload: true });
    await page.goto('/me');
    const row = page.getByRole('button', { name: /^Check for updates/ });
    await row.click();
    await expect(row).toContainText("You're up to date.");
    // Aborting the request stands for a lost connection. The same row must then replace its
    // earlier good news with the failure.
    await page.route('**/download/android.apk', (route) => route.abort());
    await row.click();
    await expect(row).toContainText('Could not check for updates. Reconnect and try again.');
    await ring(page);
    // The text need only be in the page, not visible.
    await expect(page.getByText('Finish your call before updating.')).toBeAttached();
  });

  test('My Card finds a newer build, and brings back its card once put off', async ({
    page,
    sandbox,
  }) => {
    await presetPhone(page, { directDownload: true });
    // The app checks by itself on opening. Waiting for that answer keeps the corrupt release from
    // reaching the first check instead of the pressed one.
    const firstCheck = page.waitForResponse('**/download/android.apk');
    await page.goto('/me');
    await firstCheck;
    await sandbox.turn('/release', { fault: 'corrupt' });
    await press(page, /^Check for updates/);
    await press(page, 'Download update');
    // The failed download puts the card away, but the page still tells of the build and can bring
    // the card back.
    await press(page, 'Continue for now');
    await expect(page.getByText('Build 101 is available.')).toBeVisible();
    await press(page, 'Download latest APK');
    await expect(card(page)).toBeVisible();
  });

  test('the notice of a too old app covers a half-typed reply and gives it back', async ({
    page,
    sandbox,
  }) => {
    await page.goto('/inbox/conversation/%2B12025550119?lineId=line-maya');
    const reply = page.locator('textarea').first();
    await reply.fill('See you at');
    await sandbox.turn('/channel-update', { required: true });
    // The press waits for the notice to appear, and the app is still refused, so the notice stays.
    await press(page, 'Check again');
    // Escape must not close this notice. The button being enabled again also shows that the check
    // has ended before the requirement is lifted.
    await page.keyboard.press('Escape');
    await expect(page.getByRole('button', { name: 'Check again' })).toBeEnabled();
    await sandbox.turn('/channel-update', { required: false });
    await press(page, 'Check again');
    await expect(card(page)).toBeHidden();
    // The text survives only if the conversation stays in place beneath the notice.
    await expect(reply).toHaveValue('See you at');
  });

  test('the notice of a too old app waits until the call is over', async ({ page, sandbox }) => {
    await presetPhone(page, { microphone: 'granted' });
    await answeredCall({ page, sandbox });
    // Status 426 means Upgrade Required. Waiting for it makes sure that the app has been told
    // during the call, before the call is ended.
    const refused = page.waitForResponse((answer) => answer.status() === 426);
    await sandbox.turn('/channel-update', { required: true });
    await refused;
    // This press would fail if the notice already covered the call. The next one finds the notice
    // only once the call is over.
    await callButton(page, 'End call').click();
    await press(page, 'Check again');
  });

  test('after a sign-out, the developer tools sign in with a grant that works once', async ({
    page,
    sandbox,
  }) => {
    await presetPhone(page, { developer: 'local' });
    await page.goto('/me');
    // Names otherwise match by part, so `exact` keeps to the one button. The dialog has a button
    // of the same name, which is why the next press looks inside it.
    await page.getByRole('button', { name: 'Sign out', exact: true }).click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Sign out' }).click();
    await openDeveloperTools(page);
    const { grant } = (await sandbox.turn('/qa-grant')) as { grant: string };
    // The same grant is used twice: the first round signs in, the second is refused.
    for (const outcome of [/^Signed in to the leased/, /^QA sign-in grant refused/]) {
      await page.getByLabel('QA sign-in grant').fill(grant);
      await press(page, 'Sign in to QA account');
      await expect(page.getByText(outcome)).toBeVisible();
    }
    await press(page, 'Close developer tools');
    // The refusal doesn't undo the first sign-in, as the signed-in page is still there behind the
    // tools.
    await expect(page.getByRole('button', { name: 'My Card and Settings' })).toBeVisible();
  });
});
