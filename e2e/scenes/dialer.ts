/*
 * Covers the keypad and the assistant call form that grows out of it. `keypad` opens `/keypad` and
 * waits for the cell call button before handing over, so its scenes can dial or open menus at
 * once. Other scenes arrive from elsewhere: a phone number linked in a conversation, an earlier
 * call's details, or the assistant form opened directly.
 */
import { conversationPath, demoNumber } from '../conversations';
import { brief, dial } from '../dialer';
import { button } from '../locators';
import type { Scene, Stage } from '../scene';
import { look } from '../unhurriedHand';

/**
 * Shared by the compose and check scenes, so both show the same request before and after the call
 * is started.
 */
const task = 'Move my check-up to a morning next week, any day but Monday.';

const keypad = (name: string, steps: (stage: Stage) => Promise<unknown>): Scene => ({
  name,
  path: '/keypad',
  async steps(stage) {
    await button(stage.page, 'Call through my cell').waitFor();
    await steps(stage);
  },
});

export const scenes: Scene[] = [
  keypad('keypad-empty', async () => {}),
  keypad('keypad-contact', ({ page }) => dial(page, '2025550119')),
  keypad('keypad-refused', async ({ page }) => {
    await dial(page, '2025');
    // Four digits are not a complete number, so the press is answered with an alert, and that
    // alert is the scene.
    await button(page, 'Call now').click();
    await page.getByRole('alert').waitFor();
  }),
  keypad('keypad-menu', ({ page }) => button(page, 'Choose line').click()),
  keypad('keypad-countries', async ({ page }) => {
    await button(page, 'Choose line').click();
    await page.getByRole('menuitem', { name: 'Dialing country' }).click();
    await page.getByRole('radio').first().waitFor();
  }),
  {
    name: 'keypad-from-text',
    path: conversationPath(demoNumber(133)),
    steps: ({ page }) => page.getByRole('link', { name: '202-555-0168' }).click(),
  },
  {
    name: 'assistant-call-context',
    path: '/call-details/call-dentist',
    async steps({ page }) {
      await button(page, 'Ask assistant').click();
      await page.getByRole('switch', { name: 'Include prior call context' }).click();
    },
  },
  {
    name: 'assistant-call-empty',
    path: '/assistant-call',
    steps: ({ page }) => button(page, 'Elena Moretti').waitFor(),
  },
  keypad('assistant-call-compose', ({ page }) => brief(page, '2025550127', task)),
  keypad('assistant-call-check', async ({ page }) => {
    await brief(page, '2025550127', task);
    // Comes between filling in the brief and pressing Start call; the compose scene stops before
    // this point.
    await look(page);
    await button(page, 'Start call').click();
    await page.getByText('You asked').waitFor();
  }),
];
