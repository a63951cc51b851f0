/*
 * Times the heaviest stretch of work while a long list is flung through. One sandbox and one
 * browser serve three takes, each in a page of its own, and middleOf settles the figure.
 */
import { fling, withBrowser, withSandbox } from './browser';
import type { Figure } from './measure';
import { longestTask, middleOf } from './processorTime';

export const figures: Figure[] = [
  {
    name: 'longest task while 1,000 grouped rows scroll',
    unit: 'ms of the processor',
    take: () => withSandbox([], ({ url }) => longestTaskWhileScrolling(`${url}/kit/list`)),
    atMost: 50,
  },
];

const longestTaskWhileScrolling = (url: string) =>
  withBrowser((browser) =>
    middleOf(3, async () => {
      const page = await browser.newPage({ viewport: { width: 412, height: 915 } });
      await page.goto(url, { waitUntil: 'networkidle' });
      const longest = await longestTask(page, () => fling(page, 160));
      // A list that doesn't show this row fails here, so no figure comes of it.
      await page.getByText('Setting 1000', { exact: true }).waitFor();
      await page.close();
      return longest;
    }),
  );
