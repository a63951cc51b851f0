/*
 * Drives the settings pages through the sandboxed app as an owner, and at the end as a plain
 * member. The tests care for what happens between a change and its confirmation: answers are
 * delayed or lost, the page is left, undone or reloaded, and the value is read again afterwards.
 * Waits for an answer are started together with the action that causes it, through `answerOf`.
 */
import type { Page } from '@playwright/test';
import { button, menuItem } from './locators';
import { onPhone, presetPhone, pressBack } from './phone';
import { choice, choose, openSettings, searchSettings, showAccount, toggle } from './settingsPages';
import { expect, test } from './test';

test.use({ person: 'maya' });

/**
 * Takes the first successful answer whose address contains the path; a refused or failed one is
 * passed over. Start it before or alongside the action, since earlier answers don't count.
 */
const answerOf = (page: Page, path: string) =>
  page.waitForResponse((answer) => answer.url().includes(path) && answer.ok());

test('a line typed on a visit to Personal is stored there', async ({ page, sandbox }) => {
  test.slow();
  const line = page.getByRole('textbox', { name: 'What any caller hears' });
  await page.goto('/inbox');
  await showAccount(page, 'Lindqvist family');
  await openSettings(page, 'availab');
  await button(page, /^Availability/).click();
  const path = '/v1/settings/owner-availability/compare-and-set';
  // With the answer held for 500 ms, the back press comes before the line is confirmed as stored.
  await sandbox.turn('/faults', { path, delayMs: 500 });
  await line.fill('Out sailing.');
  // The match needs the path directly behind `vizez-api`, so the same path under another prefix
  // isn't taken for Personal's.
  await Promise.all([answerOf(page, `vizez-api${path}`), pressBack(page)]);

  await pressBack(page);
  await expect(button(page, /^Cell number/)).toBeVisible();
  await pressBack(page);
  await button(page, 'Lindqvist family, switch account').waitFor();
  await expect(page.getByText(/^Now in/)).toHaveCount(0);
  await openSettings(page, 'availab');
  await button(page, /^Availability/).click();
  await expect(line).toHaveValue('Out sailing.');
});

test('what a visit to Personal offers still works on the way back', async ({ page, sandbox }) => {
  test.slow();
  const saved = '/v1/settings/call-recording/compare-and-set';
  const undo = button(page, 'Undo');
  // Removes somebody from a list and leaves with the Undo notice still open. It starts and ends on
  // the page that holds the Recording button, so it can be run again.
  const takeOffList = async (name: RegExp) => {
    await button(page, /^Recording, /).click();
    await button(page, name).click();
    await menuItem(page, 'Remove from').click();
    await undo.waitFor();
    await pressBack(page);
    await expect(button(page, /^Recording, /)).toBeVisible();
  };
  // However slow the machine is, the notice is still there.
  await presetPhone(page, { readingMs: 60_000 });
  await page.goto('/inbox');
  await showAccount(page, 'Lindqvist family');
  await openSettings(page, 'recording');
  await takeOffList(/^Elena/);
  // It is lost, and so is its repetition: the next try is offered where the owner is by now.
  await sandbox.turn('/faults', { path: saved, lose: 'before', times: 2 });
  await undo.click();
  await Promise.all([answerOf(page, saved), button(page, 'Try again').click()]);

  await takeOffList(/^Jonas/);
  await pressBack(page);
  await pressBack(page);
  await button(page, 'Lindqvist family, switch account').waitFor();
  // The notice would stay for 60 s, so its absence here comes from leaving Personal and not from
  // time running out.
  await expect(undo).toHaveCount(0);
});

test('a removed brief item comes back with who may hear it', async ({ page }) => {
  test.slow();
  await page.goto('/availability');
  await choose(page, 'Status', 'Away');
  await choose(page, 'Until', 'Tomorrow');
  await expect(choice(page, 'Until')).toHaveAccessibleName(/9:00/);
  await page.getByRole('textbox', { name: 'Label' }).fill('Studio key');
  await page.getByRole('textbox', { name: 'What your assistant may say' }).fill('With Tom.');
  await button(page, 'Add to brief').click();
  // A locator is looked up anew at each use, so this one serves here and again on the settings
  // page after the item was removed and restored.
  const clientsHear = toggle(page, 'Studio key').first();
  await Promise.all([answerOf(page, 'contact-groups'), clientsHear.click()]);
  await button(page, /^Studio key/).click();
  await menuItem(page, 'Remove from brief').click();
  // Undo has to store the groups again, not just the item, or the switches checked below would be
  // lost.
  await Promise.all([answerOf(page, 'contact-groups'), button(page, 'Undo').click()]);

  await page.goto('/settings');
  await searchSettings(page, 'away');
  await button(page, /^Availability, Away until .*9:00/).click();
  await choice(page, 'Family').scrollIntoViewIfNeeded();
  await expect(clientsHear).toBeChecked();
  // First on and last off together show that the old choice came back, rather than one value for
  // everybody.
  await expect(toggle(page, 'Studio key').last()).not.toBeChecked();
});

test('three quick changes of the rules all hold', async ({ page, sandbox }) => {
  test.slow();
  // Answers held for 1.5 s let a later change be made while an earlier one is still open, so a
  // stale answer could overwrite it.
  await sandbox.turn('/faults', { path: '/v1/settings/call-routing', delayMs: 1500 });
  await page.goto('/rules');
  await choose(page, 'Other contacts', 'Assistant screens');
  await choose(page, 'Clients', 'Decline quietly');
  await expect(choice(page, 'Family')).toContainText('The assistant screens them too');
  await toggle(page, 'Use assistant').click();
  await page.getByText('Turn on and your assistant').waitFor();
  await page.getByText('Calls ring, except for groups on Decline quietly.').waitFor();

  // The reload drops what the page held, so the three values below come from what was stored.
  await page.reload();
  await expect(choice(page, 'Other contacts')).toHaveAccessibleName(/Assistant screens/);
  await expect(choice(page, 'Clients')).toHaveAccessibleName(/Decline quietly/);
  await expect(toggle(page, 'Use assistant')).not.toBeChecked();
});

test('the voices are heard, also offline, where nothing can be changed', async ({
  page,
  sandbox,
}) => {
  test.slow();
  // Counts different clips, so playing one again adds nothing: Marin gives 1, Cedar then 2.
  const clips = () => onPhone(page, (phone) => new Set(phone.voicePreviews).size);
  await page.goto('/assistant/voice');
  await button(page, 'Hear Marin').click();
  await expect.poll(clips).toBe(1);
  await button(page, 'Hear Cedar').click();
  await expect.poll(clips).toBe(2);
  await Promise.all([answerOf(page, 'assistant-persona'), choose(page, 'Tone', 'Calm')]);
  await choose(page, 'Language', 'Polish');
  await page.getByText('Samples in other languages').waitFor();
  await Promise.all([answerOf(page, 'persona/preview'), button(page, 'Hear Marin').click()]);
  await choose(page, 'Language', 'English');
  await expect(page.getByText('Samples in other languages')).toHaveCount(0);

  await page.context().setOffline(true);
  // Going offline stops new requests; cutting the streams ends those already open.
  await sandbox.turn('/streams/cut');
  await page.getByText("Offline · Reconnect to change your assistant's voice.").waitFor();
  await expect(page.getByRole('radio', { name: 'Cedar' })).toBeDisabled();
  await expect(choice(page, 'Tone')).toBeDisabled();
  // Cedar was last heard before the tone became Calm. Offline it must still add a clip that isn't
  // among those counted, so a repeat of the first one would not do.
  const before = await clips();
  await button(page, 'Hear Cedar').click();
  await expect.poll(clips).toBe(before + 1);
});

test('Advanced takes a model for one role', async ({ page }) => {
  await page.goto('/assistant/models');
  await button(page, /^Advanced/).click();
  await button(page, /^Transcription/).click();
  await Promise.all([answerOf(page, 'assistant-models'), menuItem(page, 'scribe-2-mini').click()]);
  await page.reload();
  await expect(button(page, /^Transcription/)).toHaveAccessibleName(/scribe-2-mini/);
});

test('recognition without access to the contacts leads to the settings', async ({ page }) => {
  await presetPhone(page, { contactsPermission: 'blocked' });
  // The cloud's contacts are asked for once the device's own are open.
  await Promise.all([answerOf(page, '/v1/google/contacts'), page.goto('/assistant/recognition')]);
  await toggle(page, 'Recognize my contacts').click();
  await button(page, 'Open Settings').click();
  // Pressing the switch leads to one system page; the permission stays blocked, so the switch must
  // stay off.
  await expect.poll(() => onPhone(page, (phone) => phone.systemPages.length)).toBe(1);
  await expect(toggle(page, 'Recognize my contacts')).not.toBeChecked();
  await expect(button(page, /Retry/)).toHaveCount(0);
});

test('from a shared account, a line is added to Personal', async ({ page }) => {
  await page.goto('/inbox');
  await showAccount(page, 'Lindqvist family');
  await openSettings(page, 'add a line');
  await button(page, 'Add a line').click();
  await expect(page.getByRole('dialog')).toBeVisible();
});

test.describe('a plain member', () => {
  test.use({ person: 'jonas' });

  test('reads the rules, and is told who sets them', async ({ page }) => {
    test.slow();
    await page.goto('/inbox');
    await showAccount(page, 'Lindqvist family');
    await openSettings(page);
    await button(page, /^Lindqvist family/).click();
    await button(page, /^Home, /).click();
    // The `s` flag lets the pattern run over line breaks between the two sentences.
    await page.getByText(/If nobody picks up.*Lindqvist family's owners and admins set/s).waitFor();
    await expect(
      page.getByRole('heading', { name: /^Home, .*Shared with everyone/ }),
    ).toBeVisible();
    await expect(choice(page, 'Other contacts')).toBeDisabled();
    await expect(toggle(page, 'Use assistant')).toBeDisabled();
  });
});
