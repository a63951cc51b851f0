/*
 * Measures a demo phone with a long history: how much longer a big conversation takes to open than
 * a small one, and the longest task while its owner scrolls, searches or follows a live call. Each
 * figure starts a phone of its own and lets the page come to rest before what it times. What was
 * waited for afterwards proves that the timed action had its effect.
 */
import type { Page } from '@playwright/test';
import { contactRows } from '../e2e/contacts';
import { home } from '../e2e/home';
import { fling } from './browser';
import { anyHomeRow, atRest, withDemoPhone, type DemoPhone } from './demoPhone';
import type { Figure } from './measure';
import { longestTask, middleOf, ratioInTurns, timeToOpen } from './processorTime';

export const figures: Figure[] = [
  {
    name: 'opening a conversation of 3,000 rows',
    unit: '× one of 30',
    take: () => withDemoPhone(10, longAgainstShortConversation),
    atMost: 1.5,
  },
  longestTaskWhile('Home scrolls', ({ page }) => whileScrolling(page)),
  longestTaskWhile('the contacts scroll', async ({ page, sandbox }) => {
    await page.goto(`${sandbox.url}/contacts`);
    await contactRows(page).first().waitFor();
    await atRest(page);
    return whileScrolling(page);
  }),
  longestTaskWhile('a search is typed', whileSearching),
  longestTaskWhile('a live transcript grows over Home', whileTalking),
];

function longestTaskWhile(what: string, take: (phone: DemoPhone) => Promise<number>): Figure {
  return {
    name: `longest task while ${what}`,
    unit: 'ms of the processor',
    take: () => withDemoPhone(10, take),
    atMost: 50,
  };
}

async function longAgainstShortConversation(phone: DemoPhone): Promise<number> {
  // Both conversations are filled before the first timing, so the two are opened from the same
  // Home and the filling isn't timed.
  return ratioInTurns(await openings(phone, 3000, '0131'), await openings(phone, 30, '0130'));
}

/** Fills a conversation, and gives a function that times one more opening of it. */
async function openings({ page, sandbox }: DemoPhone, rows: number, ending: string) {
  for (let row = 1; row <= rows; row++) {
    await sandbox.turn('/texts/receive', { from: `+1303555${ending}`, text: `Text ${row}.` });
  }
  // The last text has to reach the page first, or an opening could be timed while rows still
  // arrive.
  await page.getByText(`Text ${rows}.`).first().waitFor();
  return async () => {
    await atRest(page);
    // The opening counts as done once the timeline is fully opaque and holds the newest text.
    const time = await timeToOpen(page, `${anyHomeRow}[aria-label*="(303) 555-${ending}"]`, {
      selector: '[data-testid="timeline"][style*="opacity: 1"]',
      text: `Text ${rows}.`,
    });
    // Home has to be back for the next opening; the time is already taken.
    await page.goBack();
    return time;
  };
}

const whileScrolling = (page: Page) => middleOf(3, () => longestTask(page, () => fling(page, 30)));

/** The first search of a start counts: it is the one that has nothing prepared. */
async function whileSearching({ page }: DemoPhone): Promise<number> {
  await home(page).click();
  await atRest(page);
  const longest = await longestTask(page, async () => {
    await page.keyboard.type('elena', { delay: 200 });
    // Resting inside the timed part takes in the work that follows the last key.
    await atRest(page);
  });
  await page.getByText('Elena').first().waitFor();
  return longest;
}

async function whileTalking({ page, sandbox }: DemoPhone): Promise<number> {
  const ring = { answeredBy: 'assistant', hold: true, silent: true };
  const { id: callId } = (await sandbox.turn('/calls/ring', ring)) as { id: string };
  // Counts across the three takes, so the wait below can't be met by an earlier turn's words.
  let turn = 0;
  return middleOf(3, async () => {
    const text = `This is turn ${++turn} of a caller with a lot to say.`;
    await atRest(page);
    const longest = await longestTask(page, async () => {
      await sandbox.turn('/calls/say', { callId, text, wordByWord: true });
      // The words come one at a time, and the measuring has to go on while they do.
      await page.waitForTimeout(4000);
    });
    await page.getByText(`turn ${turn} of`).first().waitFor();
    return longest;
  });
}
