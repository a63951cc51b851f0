import type { Page } from '@playwright/test';
import type { PagePhone } from '../src/platform/simulated/inBrowser';
import type { Switches } from '../src/platform/simulated/switches';

/** Works the page's simulated phone. The function runs in the page: it can use no variable of the test. */
export function onPhone<Result>(
  page: Page,
  use: (phone: PagePhone) => Result,
): Promise<Awaited<Result>> {
  return page.evaluate(`(${use})(zandlePhone)`);
}

export const pressBack = (page: Page) => onPhone(page, (phone) => phone.pressBack());

export async function setPhone(page: Page, switches: Partial<Switches>): Promise<void> {
  const phone = await page.evaluateHandle<PagePhone>('zandlePhone');
  await phone.evaluate((found, set) => void Object.assign(found, set), switches);
}

/** Sets the switches before the app starts, on every load of the page from now on. */
export async function presetPhone(page: Page, switches: Partial<Switches>): Promise<void> {
  await page.addInitScript((zandlePhone) => Object.assign(window, { zandlePhone }), switches);
}

/** Android ends the app's view and begins a new one, while what it had begun goes on. */
export async function beginViewAnew(page: Page): Promise<void> {
  await onPhone(page, (phone) => phone.closeView());
  await onPhone(page, (phone) => phone.openView());
}
