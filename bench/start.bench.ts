import type { Page } from '@playwright/test';
import { withBrowser, withSandbox } from './browser';
import { anyHomeRow, withDemoPhone, type DemoPhone } from './demoPhone';
import type { Figure } from './measure';
import { findLastContact, importAddressBook } from './deviceContacts';
import { ratioInTurns, timeToLoad, type Sight } from './processorTime';

/** After so many visits a browser keeps a page's code compiled, as a phone's is from the first. */
const VISITS_UNTIL_COMPILED = 3;

export const figures: Figure[] = [
  {
    name: 'start to the sign-in page',
    unit: '× an empty app',
    take: () =>
      withSandbox([], (app) =>
        withSandbox(['--web', 'dist/empty'], (empty) =>
          withBrowser(async (browser) => {
            const startTo = async (url: string, text: string) =>
              restarts(await browser.newPage(), url, { selector: '#root', text });
            return ratioInTurns(
              await startTo(app.url, 'Every call'),
              await startTo(empty.url, 'Empty'),
            );
          }),
        ),
      ),
    // A guard: without any motion or mark the page would still take 1.5 times as long.
    atMost: 2.3,
  },
  {
    name: 'start to Home’s first row, out of ten saved years',
    unit: '× one saved week',
    take: () =>
      withDemoPhone(10, (years) =>
        withDemoPhone(0, async (week) =>
          ratioInTurns(await restartsOffline(years), await restartsOffline(week)),
        ),
      ),
    // The aim is 1.5; all of the history is read before Home is drawn.
    atMost: 1.95,
  },
  {
    name: 'start to Home’s first row, with 10,000 device contacts',
    unit: '× one with none',
    take: () =>
      withDemoPhone(0, (many) =>
        withDemoPhone(0, async (none) => {
          await importAddressBook(many, 10_000);
          const ratio = await ratioInTurns(
            await restartsOffline(many),
            await restartsOffline(none),
          );
          await findLastContact(many, 10_000);
          return ratio;
        }),
      ),
    // The aim is 1.5; the saved contacts are read before Home is drawn, which names people by them.
    atMost: 1.75,
  },
];

/** Gives a function that times one more start. */
async function restarts(page: Page, url: string, sight: Sight) {
  const start = async () => {
    const time = await timeToLoad(page, url, sight);
    await page.goto('about:blank');
    return time;
  };
  for (let visit = 0; visit < VISITS_UNTIL_COMPILED; visit++) await start();
  return start;
}

/** Without the service's answers, the rows can only be the saved ones. */
async function restartsOffline({ page, sandbox }: DemoPhone) {
  // Not by the test tool's routes, which would switch the browser's cache off.
  const session = await page.context().newCDPSession(page);
  await session.send('Network.enable');
  await session.send('Network.setBlockedURLs', { urls: ['*/v1/*'] });
  return restarts(page, `${sandbox.url}/inbox`, { selector: anyHomeRow });
}
