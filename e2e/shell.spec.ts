import type { Page } from '@playwright/test';
import { expect, test } from './test';

test.use({ person: 'maya' });

const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const splash = (page: Page) => page.getByRole('img', { name: 'Zandle is starting' });

/** How much of a section shows in the first moment that shows any of it: 1 when it doesn't fade in. */
async function firstSight(page: Page, pressed: string, section: string): Promise<number> {
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
  await button(page, pressed).click();
  let opacity = 0;
  while (opacity === 0) {
    await page.clock.runFor(16);
    opacity = await heading(page, section).evaluate((element) =>
      Number(element.closest<HTMLElement>('[style*=opacity]')?.style.opacity),
    );
  }
  await page.clock.resume();
  return opacity;
}

test('the splash stays until there is something to see', async ({ page, sandbox }) => {
  await sandbox.turn('/faults', { path: '/api/auth/get-session', delayMs: 600 });
  await page.goto('/');
  await expect(splash(page)).toBeVisible();
  await expect(splash(page)).toHaveCount(0);
  expect(await heading(page, 'Home').isVisible()).toBe(true);
});

test('the splash goes before a slow service answers', async ({ page, sandbox }) => {
  await sandbox.turn('/faults', { path: '/api/auth/get-session', delayMs: 5000 });
  await page.goto('/');
  await expect(splash(page)).toHaveCount(0);
  expect(await page.getByRole('progressbar', { name: 'Loading your phone' }).isVisible()).toBe(
    true,
  );
});

test('sections fade into one another, and Home is back from the search at once', async ({
  page,
}) => {
  await page.clock.install();
  await page.goto('/');
  await expect(heading(page, 'Home')).toBeVisible();
  expect(await firstSight(page, 'Contacts', 'Contacts')).toBeLessThan(1);
  await expect(heading(page, 'Home')).toBeHidden();
  await page.goBack();
  await button(page, 'Search').click();
  await expect(heading(page, 'Search')).toBeVisible();
  expect(await firstSight(page, 'Close search', 'Home')).toBe(1);
  expect(await firstSight(page, 'Contacts', 'Contacts')).toBeLessThan(1);
});

for (const [link, opened, behind] of [
  ['/contacts/person/abc', 'Contact', 'Contacts'],
  ['/inbox/conversation/%2B12025550187', 'Conversation', 'Home'],
] as const) {
  test(`a link to ${link} has its section behind it`, async ({ page }) => {
    await page.goto(link);
    await expect(heading(page, opened)).toBeVisible();
    await page.getByRole('link', { name: /back/i }).click();
    await expect(heading(page, behind)).toBeVisible();
  });
}
