import { withBrowser, withSandbox } from './browser';
import { anyHomeRow, withDemoPhone } from './demoPhone';
import type { Figure } from './measure';
import { middleOf, timeToLoad } from './processorTime';

export const figures: Figure[] = [
  {
    name: 'start to the sign-in page',
    unit: '× an empty app',
    take: async () =>
      (await timeToText([], 'Every call')) / (await timeToText(['--web', 'dist/empty'], 'Empty')),
    atMost: 1.5,
  },
  {
    name: 'start to Home’s first row, out of ten saved years',
    unit: '× one saved week',
    take: async () => (await timeToSavedHome(10)) / (await timeToSavedHome(0)),
    atMost: 1.5,
  },
];

const timeToText = (sandboxOptions: string[], text: string) =>
  withSandbox(sandboxOptions, ({ url }) =>
    withBrowser((browser) =>
      middleOf(5, async () => {
        const page = await browser.newPage();
        const time = await timeToLoad(page, url, { selector: '#root', text });
        await page.close();
        return time;
      }),
    ),
  );

const timeToSavedHome = (years: number) =>
  withDemoPhone(years, async ({ page, sandbox }) => {
    // The browser stores a large database a while after its last change.
    await page.waitForTimeout(3000);
    // Without the service's answers, the rows can only be the saved ones.
    await page.route('**/v1/**', (route) => route.abort());
    return middleOf(5, async () => {
      await page.goto('about:blank');
      return timeToLoad(page, `${sandbox.url}/inbox`, { selector: anyHomeRow });
    });
  });
