import type { Page } from '@playwright/test';
import { expect, test } from './test';

test.use({ person: 'maya' });

const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const splash = (page: Page) => page.getByRole('img', { name: 'Zandle is starting' });

/** Whether a section is seen half faded after a press. */
async function fades(page: Page, pressed: string): Promise<boolean> {
  const seen = page.evaluate(async () => {
    const from = performance.now();
    while (performance.now() - from < 600) {
      const fading = [...document.querySelectorAll('div')].some(
        (element) =>
          Number(element.style.opacity) > 0 &&
          Number(element.style.opacity) < 1 &&
          element.querySelector('[role=heading]'),
      );
      if (fading) return true;
      await new Promise(requestAnimationFrame);
    }
    return false;
  });
  await button(page, pressed).click();
  return seen;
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
  await page.goto('/');
  await expect(heading(page, 'Home')).toBeVisible();
  expect(await fades(page, 'Contacts')).toBe(true);
  await expect(heading(page, 'Home')).toBeHidden();
  await page.goBack();
  await button(page, 'Search').click();
  await expect(heading(page, 'Search')).toBeVisible();
  expect(await fades(page, 'Close search')).toBe(false);
  await expect(heading(page, 'Home')).toBeVisible();
  expect(await fades(page, 'Contacts')).toBe(true);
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
