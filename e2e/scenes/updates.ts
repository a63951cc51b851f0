/*
 * Scenes that show how the app offers, checks for and downloads its own updates. A scene's
 * `before` turns the sandbox's release answer or presets the phone, so that its `steps` find the
 * wanted state on the page. The last scene opens the developer tools by a repeated press instead.
 */
import { presetPhone } from '../phone';
import type { Scene } from '../scene';

/**
 * Shared by two scenes: the stalled release gives 'downloading' a figure that can be waited for, 2
 * of 3 MB.
 */
const published: Scene['before'] = async ({ page, sandbox }) => {
  await sandbox.turn('/release', { fault: 'stalled' });
  await presetPhone(page, { directDownload: true });
};

export const scenes: Scene[] = [
  { name: 'offer', person: null, before: published },
  {
    name: 'downloading',
    before: published,
    async steps({ page }) {
      await page.getByRole('button', { name: 'Download update' }).click();
      await page.getByText('Downloading… 2 of 3 MB').waitFor();
    },
  },
  {
    name: 'my-card',
    path: '/me',
    async before({ page, sandbox }) {
      await sandbox.turn('/release', { versionCode: 100 });
      await presetPhone(page, { directDownload: true });
    },
    async steps({ page }) {
      await page.getByRole('button', { name: 'Check for updates' }).click();
      await page.getByText("You're up to date.").waitFor();
      await page.getByRole('button', { name: 'Support' }).scrollIntoViewIfNeeded();
    },
  },
  { name: 'too old', before: ({ sandbox }) => sandbox.turn('/channel-update', { required: true }) },
  {
    name: 'developer tools',
    person: null,
    before: ({ page }) => presetPhone(page, { developer: 'local', overTheAir: 'none' }),
    steps: ({ page }) =>
      page.getByRole('button', { name: 'App version' }).click({ clickCount: 7, delay: 30 }),
  },
];
