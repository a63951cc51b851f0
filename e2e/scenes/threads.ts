/*
 * Shows message threads in their different conditions. `thread` opens a conversation, waits for
 * its timeline and then runs optional steps such as typing, opening a menu or ringing a live call.
 * Scenes with no timeline to wait for, or that reach the thread through the home page, are written
 * out in full and wait for a button near the reply.
 */
import { conversationPath, demoNumber, replyField, timelineShown } from '../conversations';
import { onPhone } from '../phone';
import type { Scene } from '../scene';

/**
 * Prefixes the name, so 'texts' becomes "thread-texts"; the scenes written out below carry the
 * prefix themselves.
 */
function thread(name: string, path: string, steps?: Scene['steps']): Scene {
  return {
    name: `thread-${name}`,
    path,
    async steps(stage) {
      await timelineShown(stage.page);
      await steps?.(stage);
    },
  };
}

const elena = conversationPath(demoNumber(119));

export const scenes: Scene[] = [
  thread('texts', elena),
  thread('failed', conversationPath(demoNumber(133))),
  thread('two-lines', conversationPath('+442079460312')),
  thread('missed', conversationPath(demoNumber(164))),
  thread('assistant', conversationPath(demoNumber(127))),
  thread('released', conversationPath(demoNumber(183), 'line-old')),
  thread('recipient-first', conversationPath(demoNumber(155)), ({ page }) =>
    page.getByRole('button', { name: 'Check again' }).waitFor(),
  ),
  thread('typing', elena, async ({ page }) => {
    // The keyboard is raised first, so the long draft is laid out in the reduced height.
    await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 300 }));
    await replyField(page).fill('Saturday works. I can bring the cake and the big blanket, too.');
  }),
  thread('menu', elena, ({ page }) => page.getByRole('button', { name: 'More options' }).click()),
  thread('picture', elena, async ({ page }) => {
    await page.getByRole('button', { name: 'Message image' }).last().click();
    await page.getByRole('button', { name: 'Close' }).waitFor();
  }),
  thread('text-menu', conversationPath(demoNumber(133)), async ({ page }) => {
    // Holds the mouse down for 700 ms to make a long press, which is what opens the menu. The
    // position is measured from the message's top left corner, 30 across and 15 down.
    await page.getByLabel(/^The paint shop/).click({ delay: 700, position: { x: 30, y: 15 } });
    await page.getByRole('menuitem', { name: /Copy number/ }).waitFor();
  }),
  {
    name: 'thread-guarded',
    async steps({ page }) {
      await page.getByRole('button', { name: 'switch account' }).click();
      // Searches inside the dialog and matches the whole text, so the same name elsewhere on the
      // page is not clicked.
      await page.getByRole('dialog').getByText('Fox & Fern Studio', { exact: true }).click();
      await page.getByText('Owen Hale').last().click();
      // Drafting is enough to bring up 'Send anyway'; nothing is sent.
      await replyField(page).fill('I can help');
      await page.getByRole('button', { name: 'Send anyway' }).waitFor();
    },
  },
  thread('live', elena, async ({ page, sandbox }) => {
    // Rings from number 119, the one `elena` was built from, so the captions appear in the thread
    // that is already open.
    const ring = { from: demoNumber(119), known: true, answeredBy: 'another device', hold: true };
    await sandbox.turn('/calls/ring', ring);
    await page.getByText('Live captions').waitFor();
  }),
  {
    name: 'thread-new',
    path: conversationPath(demoNumber(199)),
    // Waits for the button in place of the timeline, which `thread` would insist on.
    steps: ({ page }) => page.getByRole('button', { name: 'Check again' }).waitFor(),
  },
  {
    name: 'thread-new-message',
    async steps({ page }) {
      await page.getByRole('button', { name: 'New message' }).click();
      await page.getByRole('textbox', { name: 'Message recipient' }).fill(demoNumber(199));
      await page.getByRole('button', { name: 'Check again' }).waitFor();
    },
  },
];
