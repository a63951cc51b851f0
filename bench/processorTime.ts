// What a page's thread takes of the processor, in ms: other work on the machine doesn't lengthen it.
import type { Page } from '@playwright/test';
import { median } from './measure';

type TraceEvent = {
  name: string;
  pid: number;
  tid: number;
  ts: number;
  dur?: number;
  tdur?: number;
  args: { name?: string };
};

const SHOWN = 'bench-shown';

/** What is waited for: an element, and if given, words in it. */
export type Sight = { selector: string; text?: string };

export async function longestTask(page: Page, work: () => Promise<unknown>): Promise<number> {
  return Math.max(...pageTasks(await traced(page, work)).map(processorMs));
}

/** From opening `url` until `sight` is on the page. */
export async function timeToLoad(page: Page, url: string, sight: Sight): Promise<number> {
  const watch = await page.addInitScript(markWhenShown, { ...sight, mark: SHOWN });
  const time = await timeUntilMarked(page, () => page.goto(url, { waitUntil: 'commit' }));
  await watch.dispose();
  return time;
}

/** From a press on `pressed` until `sight` is on the page. */
export async function timeToOpen(page: Page, pressed: string, sight: Sight): Promise<number> {
  const target = await page.locator(pressed).last().elementHandle();
  await page.evaluate(markWhenShown, { ...sight, mark: SHOWN });
  return timeUntilMarked(page, async () => target?.dispatchEvent('click'));
}

/** On a busy machine one garbage collection can double a figure. */
export async function middleOf(times: number, take: () => Promise<number>): Promise<number> {
  const figures: number[] = [];
  while (figures.length < times) figures.push(await take());
  return median(figures);
}

/** By turns, so that both meet the machine in the same mood. */
export function ratioInTurns(take: () => Promise<number>, baseline: () => Promise<number>) {
  return middleOf(9, async () => (await take()) / (await baseline()));
}

/** Runs in the page. The test tool's own looking would cost more than much of what is measured. */
function markWhenShown({ selector, text = '', mark }: Sight & { mark: string }): void {
  const observer = new MutationObserver(() => {
    if (!document.querySelector(selector)?.textContent?.includes(text)) return;
    performance.mark(mark);
    console.debug(mark);
    observer.disconnect();
  });
  observer.observe(document, { subtree: true, childList: true, attributes: true });
}

async function timeUntilMarked(page: Page, work: () => Promise<unknown>): Promise<number> {
  const events = await traced(page, async () => {
    await Promise.all([page.waitForEvent('console', (said) => said.text() === SHOWN), work()]);
    // The task that showed it is in the trace only when it has ended.
    await page.evaluate('new Promise((resolve) => setTimeout(resolve, 50))');
  });
  const mark = events.findLast(({ name }) => name === SHOWN);
  if (!mark) throw new Error('The trace has lost the moment that was waited for.');
  return pageTasks(events)
    .filter(({ pid, ts }) => pid === mark.pid && ts <= mark.ts)
    .reduce((sum, task) => sum + processorMs(task), 0);
}

async function traced(page: Page, work: () => Promise<unknown>): Promise<TraceEvent[]> {
  const browser = page.context().browser()!;
  const categories = ['disabled-by-default-devtools.timeline', 'blink.user_timing'];
  await browser.startTracing(page, { categories });
  await work();
  const trace = await browser.stopTracing();
  return (JSON.parse(trace.toString()) as { traceEvents: TraceEvent[] }).traceEvents;
}

function pageTasks(events: TraceEvent[]): TraceEvent[] {
  const threadOf = ({ pid, tid }: TraceEvent) => `${pid}:${tid}`;
  const pageThreads = new Set(
    events.filter(({ args }) => args.name === 'CrRendererMain').map(threadOf),
  );
  return events.filter((event) => event.name === 'RunTask' && pageThreads.has(threadOf(event)));
}

/** Chromium now and then counts more of the processor's time than went by. */
const processorMs = ({ dur = 0, tdur = dur }: TraceEvent) => Math.min(dur, tdur) / 1000;
