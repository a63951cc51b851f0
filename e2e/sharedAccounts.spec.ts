import type { Page } from '@playwright/test';
import { answer, button, menuItem, openAccountSettings, openSwitcher } from './accountPages';
import { signedInState } from './signedInPage';
import { expect, test } from './test';

const field = (page: Page, name: string) => page.getByRole('textbox', { name });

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
  await recipient.fill('nobody@example.com');
  await button(page, 'Send invitation').click();
  await expect(page.getByRole('form').locator('[aria-live]')).toBeVisible();
  await recipient.fill('+442079460108');
  await button(page, 'Send invitation').click();
  await expect(page.getByText('Member · invited')).toBeVisible();

  const priya = await browser.newPage({ storageState: await signedInState(sandbox, 'priya') });
  await priya.goto(`${sandbox.url}/inbox`);
  await openSwitcher(priya);
  await expect(menuItem(priya, 'Join Bergs')).toBeVisible();
  // The account changes after she has read her invitation.
  await page.goBack();
  await field(page, 'Account name').fill('The Bergs');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'The Bergs' })).toBeVisible();
  await menuItem(priya, 'Join Bergs').click();
  await button(priya, 'Try again').click();
  await expect(button(priya, 'The Bergs, switch account')).toBeVisible();
  await priya.close();

  await button(page, /^Members, /).click();
  await button(page, /^Priya Raman, Member/).click();
  await menuItem(page, 'Make an admin').click();
  await expect(button(page, /^Priya Raman, Admin/)).toBeVisible();
  await expect(page.getByText('Priya Raman is now an admin.')).toBeVisible({ timeout: 30_000 });
  await button(page, 'Undo').click();
  await expect(button(page, /^Priya Raman, Member/)).toBeVisible();
});

test('an owner edits their profile in quick succession, and frees and shares a number', async ({
  page,
  sandbox,
}) => {
  await page.goto('/inbox');
  await openAccountSettings(page, 'Lindqvist family');
  await expect(page.getByText('Make someone else an owner before you leave')).toBeVisible();
  await expect(button(page, 'Leave Lindqvist family')).toHaveCount(0);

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
  await expect(field(page, 'What you help with')).toHaveValue('school, lunch');
  await button(page, /^Members, /).click();
  await expect(page.getByText('Owner · school, lunch')).toBeVisible();
  await expect(page.getByText('Away', { exact: true }).filter({ visible: true })).toHaveCount(1);
});

test.describe(() => {
  test.use({ person: 'jonas' });

  test('a member has no menus, and leaves', async ({ page }) => {
    await page.goto('/inbox');
    await openAccountSettings(page, 'Lindqvist family');
    await expect(field(page, 'Account name')).toHaveCount(0);
    await button(page, /^Members, /).click();
    await expect(page.getByText('Jonas Lindqvist (you)')).toBeVisible();
    await expect(button(page, /^Maya|Invite someone/)).toHaveCount(0);
    await page.goBack();
    await button(page, 'Leave Lindqvist family').click();
    await answer(page, 'Leave');
    await expect(button(page, 'Personal, switch account')).toBeVisible();
    await expect(page.getByText('You left Lindqvist family.')).toBeVisible();
  });
});
