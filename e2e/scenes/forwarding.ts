/*
 * Follows call forwarding from confirming a cell number through setup and testing to turning it
 * off. `setup` opens the flow for one person, waits for the carrier to be found and advances a
 * chosen number of stages, after which a scene may run a test or open a menu. The remaining scenes
 * load a page directly, several with a number in the path that leads to a different outcome.
 */
import {
  carrierFound,
  cell,
  continueTo,
  requestCellCode,
  runTest,
  setupPath,
  shown,
  verifyCell,
} from '../forwarding';
import { button } from '../locators';
import type { Scene } from '../scene';

/**
 * Listed in the order the flow presents them, because `setup` takes a prefix of this list.
 */
const stages = ['Before you start', 'Turn it on', 'Test it'];
/**
 * Must be the account of the person `setup` signs in as, since the failed test is arranged for it.
 */
const account = 'account-jonas';

/** The setup, so many stages in. */
const setup = (name: string, depth: number, then?: Scene['steps']): Scene => ({
  name,
  person: 'jonas',
  path: setupPath(),
  async steps(stage) {
    await carrierFound(stage.page);
    // `depth` is how many stages to enter: 0 passes no titles and stays on the opening page, 2
    // continues to 'Before you start' and then 'Turn it on', 3 reaches the test.
    await continueTo(stage.page, ...stages.slice(0, depth));
    await then?.(stage);
  },
});

export const scenes: Scene[] = [
  {
    name: 'cell-code',
    person: 'jonas',
    path: '/cell-number',
    steps: ({ page }) => requestCellCode(page),
  },
  {
    name: 'cell-verified',
    person: 'jonas',
    path: '/cell-number',
    async steps({ page, sandbox }) {
      await requestCellCode(page);
      await verifyCell(page, sandbox);
    },
  },
  {
    name: 'cell-options',
    person: 'jonas',
    path: '/cell-number',
    async steps({ page, sandbox }) {
      await requestCellCode(page);
      await verifyCell(page, sandbox);
      await button(page, 'More cell options').click();
      await button(page, 'Save cell fallback settings').scrollIntoViewIfNeeded();
    },
  },
  setup('what', 0),
  setup('carriers', 0, ({ page }) => button(page, /Change carrier$/).click()),
  setup('before', 1),
  setup('codes', 2),
  { ...setup('codes-verizon', 2), path: setupPath('+14155550122') },
  setup('passed', 3, async ({ page, sandbox }) => {
    await runTest(page, sandbox, 'Call my phone');
    await shown(page, 'Works').waitFor();
  }),
  setup('testing', 3, async ({ page }) => {
    await button(page, 'Call my phone').click();
    // Stops while the test is still running; the Stop button is the sign that it has begun.
    await button(page, 'Stop').waitFor();
  }),
  setup('failed', 3, async ({ page, sandbox }) => {
    // Decides the result before the test is started, so the call ends as 'answered' and the page
    // offers another try.
    await sandbox.turn('/forwarding-tests', { account, number: cell, becomes: 'answered' });
    await button(page, 'Call my phone').click();
    await button(page, 'Test again').waitFor();
  }),
  {
    name: 'google-voice',
    path: setupPath('+14155550120'),
    steps: ({ page }) => button(page, 'Done').waitFor(),
  },
  {
    name: 'app-only',
    path: setupPath('+14155550129'),
    steps: ({ page }) => button(page, 'Move your number instead').waitFor(),
  },
  {
    name: 'off',
    path: `/forward-off?number=${encodeURIComponent(cell)}`,
    steps: ({ page }) => shown(page, /^T-Mobile.*: turns off all/).waitFor(),
  },
  {
    name: 'list',
    path: '/lines/line-maya/redirected-numbers',
    steps: ({ page }) => button(page, 'Test forwarding').waitFor(),
  },
];
