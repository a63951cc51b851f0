/*
 * Makes one scene for each entry in `kit/routes` except the layout and index, read relative to the
 * working directory, plus an opened alert dialog.
 */
import { readdirSync } from 'node:fs';
import type { Scene } from '../scene';

const pages = readdirSync('kit/routes')
  .map((file) => file.replace('.tsx', ''))
  .filter((page) => page !== '_layout' && page !== 'index');

export const scenes: Scene[] = [
  ...pages.map((page) => ({ name: page, person: null, path: `/kit/${page}` })),
  {
    name: 'alert dialog',
    person: null,
    path: '/kit/marks',
    steps: ({ page }) => page.getByRole('button', { name: 'Delete audio' }).click(),
  },
];
