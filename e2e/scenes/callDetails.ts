/*
 * Opens call details for a set of demo calls and brings the page to the part worth showing. Scenes
 * built with `details` load the call, wait for its line group, then run an optional follow-up,
 * which often starts with `raise`. The last two stand apart: one rings its own call and navigates
 * once it has the id, the other opens a call that does not exist.
 */
import type { Page } from '@playwright/test';
import { onPhone } from '../phone';
import type { Scene } from '../scene';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** Takes the sheet up to the status bar. */
async function raise(page: Page) {
  await button(page, 'Drag handle').hover();
  // The wheel acts on whatever lies under the pointer, so the hover above must come first. A
  // single pixel of scroll is enough to set the sheet moving.
  await page.mouse.wheel(0, 1);
  // Polls until the dialog's top edge is exactly 24 pixels down. With no dialog the comparison is
  // against undefined, so it keeps waiting instead of throwing.
  await page.waitForFunction(
    () => document.querySelector('[role=dialog]')?.getBoundingClientRect().top === 24,
  );
}

/**
 * `callId` goes into the path unescaped, which lets 'call-tom-1?brief=1' carry a query. `then`
 * receives just the page, so `raise` can be passed as it is.
 */
const details = (name: string, callId: string, then?: (page: Page) => Promise<unknown>): Scene => ({
  name,
  path: `/call-details/${callId}`,
  async steps({ page }) {
    await page.getByRole('group', { name: / line, / }).waitFor();
    await then?.(page);
  },
});

export const scenes: Scene[] = [
  details('half', 'call-zoe'),
  details('playing', 'call-zoe', async (page) => {
    await raise(page);
    // `nth` counts from zero, so this clicks the third button whose name holds a time such as " at
    // 0:07: ".
    await button(page, / at 0:\d\d: /)
      .nth(2)
      .click();
    await page.getByRole('button', { pressed: true }).waitFor();
  }),
  details('message', 'call-hannah', raise),
  details('untimed', 'call-marta', raise),
  details('task', 'call-dentist', raise),
  details('missed', 'call-tom-1?brief=1'),
  details('contact-review', 'call-school', async (page) => {
    await raise(page);
    await button(page, 'Review suggested contact').click();
    await button(page, 'Cancel contact review').scrollIntoViewIfNeeded();
  }),
  details('follow-up-keyboard', 'call-nils', async (page) => {
    await button(page, 'Edit follow-up').click();
    await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 300 }));
  }),
  details('regeneration', 'call-lucia', async (page) => {
    await raise(page);
    await button(page, 'Edit transcript speakers and context').click();
    await button(page, 'Delete audio').scrollIntoViewIfNeeded();
  }),
  details('translated', 'call-lucia', async (page) => {
    await raise(page);
    await button(page, 'Translate transcript to English').click();
    await page.getByText('English translation').scrollIntoViewIfNeeded();
  }),
  details('delete-audio', 'call-nils', async (page) => {
    await raise(page);
    await button(page, 'Delete audio').click();
    await page.getByText('Delete audio?').waitFor();
  }),
  {
    name: 'live',
    async steps({ page, sandbox }) {
      const ring = { answeredBy: 'assistant', hold: true };
      // The id is known only after the ring, which is why this scene has no fixed path and calls
      // `goto` itself.
      const { id } = (await sandbox.turn('/calls/ring', ring)) as { id: string };
      await sandbox.turn('/clock', { ms: 6000 });
      await page.goto(`${sandbox.url}/call-details/${id}`);
      await button(page, 'Take over call').waitFor();
      await raise(page);
    },
  },
  {
    name: 'gone',
    path: '/call/unknown',
    steps: ({ page }) => page.getByText('This call is no longer available.').waitFor(),
  },
];
