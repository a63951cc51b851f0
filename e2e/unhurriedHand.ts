import type { Locator, Page } from '@playwright/test';

const LOOK_MS = 450;
/** What costs something has to stand there for a little longer before it takes a press. */
const SEEN_MS = 600;
const SAME_PLACE = 40;

/** What a scene does before it presses where it has just pressed, or what costs something: see below. */
export const look = (page: Page) => page.waitForTimeout(SEEN_MS);

/** `seen`: when the page had drawn what the press has brought. */
type Press = { seen: Promise<number>; x: number; y: number };
const pressesOn = new WeakMap<Page, Press[]>();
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
    // A trial ends once the control is at rest: what still moves isn't where it will be pressed.
    await click.call(this, { ...options, trial: true });
    let place = await middleOf(this);
    if (await this.getByTestId('once-seen').count()) {
      for (let seen; seen?.x !== place.x || seen.y !== place.y; place = await middleOf(this)) {
        seen = place;
        await this.page().waitForTimeout(SEEN_MS);
      }
    }
    const earlier = pressesOn.get(this.page()) ?? [];
    const there = earlier.filter(({ x, y }) => Math.hypot(place.x - x, place.y - y) < SAME_PLACE);
    const rested = Date.now() - Math.max(0, ...(await Promise.all(there.map(({ seen }) => seen))));
    if (rested < LOOK_MS) await this.page().waitForTimeout(LOOK_MS - rested);
    await click.call(this, options);
    pressesOn.set(this.page(), [...earlier.slice(-3), { ...place, seen: drawn(this.page()) }]);
  };
}

async function drawn(page: Page): Promise<number> {
  const frame = () =>
    new Promise<void>((seen) => requestAnimationFrame(() => requestAnimationFrame(() => seen())));
  // A press may also close its page or open another.
  await page.evaluate(frame).catch(() => {});
  return Date.now();
}

async function middleOf(control: Locator) {
  const box = await control.boundingBox();
  return box ? { x: box.x + box.width / 2, y: box.y + box.height / 2 } : { x: 0, y: 0 };
}
