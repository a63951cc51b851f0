import { chromium, type Browser, type Page } from '@playwright/test';
import { startSandbox } from '../e2e/sandboxProcess';
import { median, type Figure } from './measure';

export const figures: Figure[] = [
  {
    name: 'longest task while 1,000 grouped rows scroll',
    unit: 'ms of the processor',
    take: longestTaskWhileScrolling,
    atMost: 50,
  },
];

/** The middle of three scrolls: on a busy machine one garbage collection can double a task. */
async function longestTaskWhileScrolling(): Promise<number> {
  const sandbox = await startSandbox();
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH });
  try {
    const longest: number[] = [];
    while (longest.length < 3) longest.push(await longestTaskOfScroll(browser, sandbox.url));
    return median(longest);
  } finally {
    await browser.close();
    sandbox.stop();
  }
}

async function longestTaskOfScroll(browser: Browser, url: string): Promise<number> {
  const page = await browser.newPage({ viewport: { width: 412, height: 915 } });
  await page.goto(`${url}/kit/list`, { waitUntil: 'networkidle' });
  await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline'] });
  await scrollThrough(page);
  const trace = await browser.stopTracing();
  await page.getByText('Setting 1000', { exact: true }).waitFor();
  await page.close();
  return longestTask(trace);
}

/** From the first row to the last, as quickly as a hard fling. */
async function scrollThrough(page: Page): Promise<void> {
  await page.mouse.move(200, 400);
  for (let step = 0; step < 160; step++) {
    await page.mouse.wheel(0, 500);
    await page.waitForTimeout(16);
  }
}

type TraceEvent = {
  name: string;
  pid: number;
  tid: number;
  dur?: number;
  tdur?: number;
  args: { name?: string };
};

/**
 * The time a task took of the processor, which other work on the machine doesn't lengthen. Chromium
 * now and then counts more of it than went by.
 */
function longestTask(trace: Buffer): number {
  const { traceEvents } = JSON.parse(trace.toString()) as { traceEvents: TraceEvent[] };
  const threadOf = ({ pid, tid }: TraceEvent) => `${pid}:${tid}`;
  const pageThreads = new Set(
    traceEvents.filter(({ args }) => args.name === 'CrRendererMain').map(threadOf),
  );
  const tasks = traceEvents.filter(
    (event) => event.name === 'RunTask' && pageThreads.has(threadOf(event)),
  );
  return Math.max(...tasks.map(({ dur = 0, tdur = dur }) => Math.min(dur, tdur) / 1000));
}
