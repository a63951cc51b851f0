import type { Locator, Page } from '@playwright/test';

const LOOK_MS = 450;
const SAME_PLACE = 40;

/** What a scene does before it presses where it has just pressed: see below. */
export const look = (page: Page) => page.waitForTimeout(LOOK_MS);

const never = { at: 0, x: 0, y: 0 };
const lastOn = new WeakMap<Page, typeof never>();
const taught = new WeakSet<object>();

/**
 * A person presses the same place again only after a look at what has come there. Any sooner, the
 * app takes both presses for a double tap. In tests, all clicks wait for that by themselves.
 */
export function lookBeforePressingAgain(page: Page): void {
  const locators = Object.getPrototypeOf(page.locator('html')) as Locator;
  if (taught.has(locators)) return;
  taught.add(locators);
  const { click } = locators;
  locators.click = async function (this: Locator, options) {
    const last = lastOn.get(this.page()) ?? never;
    const place = (await middleOf(this, options?.timeout)) ?? last;
    const rested = Date.now() - last.at;
    if (rested < LOOK_MS && Math.hypot(place.x - last.x, place.y - last.y) < SAME_PLACE) {
      await this.page().waitForTimeout(LOOK_MS - rested);
    }
    await click.call(this, options);
    lastOn.set(this.page(), { ...place, at: Date.now() });
  };
}

async function middleOf(control: Locator, timeout?: number) {
  const box = await control.boundingBox({ timeout }).catch(() => null);
  return box && { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}
