/*
 * Exercises Home and its search: the order of rows and their unread marks, filters, accounts,
 * drafts, work without a connection, damaged storage and long histories. Tests usually open Home
 * through `openHome`, then change the world through the sandbox, the simulated phone or
 * intercepted requests, and read the result from the rows. Several of them hold requests back or
 * wait until data is kept on the device, because what they check exists only between two such
 * moments. A page load stands for a restart of the app.
 */
import type { Page, Route } from '@playwright/test';
import { conversationPath, replyField, timelineShown } from './conversations';
import { finger } from './finger';
import { home, homeRow } from './home';
import { keptFiles, spoilFile } from './keptOnDevice';
import { button } from './locators';
import { onPhone, presetPhone, setPhone } from './phone';
import { expect, test } from './test';

test.use({ person: 'maya' });

const rows = (page: Page) => homeRow(page, '');

/**
 * Waits for a row that is known to be there, so that what follows doesn't act on a Home still
 * without its history.
 */
async function openHome(page: Page) {
  await page.goto('/');
  await homeRow(page, 'Elena Moretti').waitFor();
}

async function chooseFilter(page: Page, name: string) {
  // A string matches part of a name, so this finds the button whichever filter is named after the
  // comma.
  await page.getByRole('button', { name: 'Filter, ' }).click();
  await page.getByRole('menuitem', { name }).click();
}

async function switchTo(page: Page, account: string) {
  await page.getByRole('button', { name: 'switch account' }).click();
  await page.getByRole('dialog').getByText(account, { exact: true }).click();
  // The new name in the header tells that the switch is done. Without it, the next check could
  // read the rows of the account before.
  await expect(button(page, `${account}, switch account`)).toBeVisible();
}

test('a text lifts its row and marks it unread', async ({ page, sandbox }) => {
  await openHome(page);
  for (const day of ['Today', 'Yesterday']) {
    await expect(page.getByRole('heading', { name: day })).toBeVisible();
  }
  // Comes from someone who isn't at the top yet, so the row has to move and not just change.
  await sandbox.turn('/texts/receive', { from: '+12025550124', text: 'Dzień dobry' });
  await expect(rows(page).first()).toHaveAccessibleName(
    'Open conversation with Marta Kowalska, unread',
  );
  await expect(rows(page).first()).toContainText('Dzień dobry');
  await expect(rows(page).first().getByTestId('unread-dot')).toBeVisible();
});

test('the accounts, which are read late, push no row down', async ({ page }) => {
  const heading = button(page, 'Personal, switch account');
  await openHome(page);
  // The first visit is waited out in full, so that the reload below is what gets held.
  await heading.waitFor();
  let read = () => {};
  // Hands the promise's resolver to `read`, which thus decides when the accounts arrive.
  const reading = new Promise<void>((resolve) => (read = resolve));
  await page.route('**/v1/workspaces', async (route) => {
    await reading;
    await route.continue();
  });
  await page.reload();
  const row = homeRow(page, 'Elena Moretti');
  await row.waitFor();
  // Lets the layout settle before it is measured. A row still moving for other reasons would spoil
  // the comparison.
  await page.waitForTimeout(1000);
  const place = await row.boundingBox();
  // Proves that the measured place really is from before the accounts were read.
  await expect(heading).toBeHidden();
  read();
  await heading.waitFor();
  // Equal boxes mean that the header's room was kept free from the start.
  expect(await row.boundingBox()).toEqual(place);
});

test('no number is cut off on a small phone, nor in larger type', async ({ page }) => {
  const number = '(202) 555-0177';
  const task = page.getByRole('button', { name: 'Review assistant task for (202) 555-0158' });
  const places = {
    '/': homeRow(page, number).getByText(number),
    [conversationPath('+12025550177')]: button(page, /^\(202\) 555-0177, /).getByText(number),
    '/assistant': task.getByText('(202) 555-0158'),
  };
  // Text is cut when its content is wider or higher than the box that shows it.
  const isCut = (text: Element) =>
    text.scrollWidth > text.clientWidth || text.scrollHeight > text.clientHeight;
  // Widths with type sizes: two narrow phones in normal type, and the wider one again with type
  // 1.3 times as large.
  for (const [width, fontScale] of [
    [320, 1],
    [360, 1],
    [360, 1.3],
  ] as const) {
    await page.setViewportSize({ width, height: 740 });
    for (const [path, shown] of Object.entries(places)) {
      // An address that has a query already gets `&`. `/assistant`, which has none, becomes
      // `/assistant?fontScale=1.3`.
      await page.goto(`${path}${path.includes('?') ? '&' : '?'}fontScale=${fontScale}`);
      // Path and width are compared with themselves just to appear in the message when a text is
      // cut.
      expect([path, width, await shown.evaluate(isCut)]).toEqual([path, width, false]);
    }
  }
  await page.goto('/');
  await expect(button(page, `Call ${number} from Main · (202) 555-0143`)).toBeVisible();
});

test('a long name gives way to the count of its unread texts, and a number doesn’t', async ({
  page,
  sandbox,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await openHome(page);
  // One contact with a long name and one without a name get two texts each, which makes both rows
  // compete for room with their counts.
  for (const from of ['+12025550152', '+12025550177']) {
    for (const text of ['One', 'Two']) await sandbox.turn('/texts/receive', { from, text });
  }
  const row = homeRow(page, 'Oak & Glass Framing');
  const count = row.getByText('(2)');
  await expect(count).toBeVisible();
  // A text that is cut off still measures whole, and only what clips it tells.
  const whole = (text: Element) =>
    text.getBoundingClientRect().right <= text.parentElement!.getBoundingClientRect().right;
  expect(await count.evaluate(whole)).toBe(true);

  const number = homeRow(page, '(202) 555-0177').getByText('(202) 555-0177');
  // Two texts came just now and one was unread before, hence three.
  await expect(number).toContainText('(3)');
  const showsDigits = (text: Element) => {
    const digits = document.createRange();
    // A range measures the digits at their full width, even where the element clips them. If they
    // reach beyond the element's right edge, some are hidden.
    digits.selectNodeContents(text.firstChild!);
    return digits.getBoundingClientRect().right <= text.getBoundingClientRect().right;
  };
  expect(await number.evaluate(showsDigits)).toBe(true);
});

async function read(page: Page, name: string) {
  // Listened for before the tap, as the answer may come at once. A refusal counts as a response
  // too, which lets the test of refused marks use this helper.
  const marked = page.waitForResponse('**/v1/conversations/read');
  await homeRow(page, `${name}, unread`).click();
  // Going back sooner could show the row before the service has answered.
  await marked;
  await page.goBack();
}

test('a conversation that was opened is read, also after a restart', async ({ page }) => {
  await openHome(page);
  await read(page, 'Elena Moretti');
  // The `$` rules out the ending ", unread".
  await expect(homeRow(page, 'Elena Moretti')).toHaveAccessibleName(/Moretti$/);
  // Loads the page anew, so the read state can't come from the app's memory.
  await openHome(page);
  await expect(homeRow(page, 'Elena Moretti')).toHaveAccessibleName(/Moretti$/);
});

test('a refused read mark leaves the row unread', async ({ page, sandbox }) => {
  // Refused often enough that repeated attempts don't succeed either.
  await sandbox.turn('/faults', { path: '/v1/conversations/read', status: 400, times: 100 });
  await openHome(page);
  await read(page, 'Tom Okafor');
  await expect(homeRow(page, 'Tom Okafor, unread')).toBeVisible();
});

test('a row opens the line with a half-written reply, also after a restart', async ({ page }) => {
  // Nils was called from London last, and texted from Main before.
  await page.goto(conversationPath('+442079460312'));
  await timelineShown(page);
  await replyField(page).fill('About the proofs');
  // Loading the page would lose a draft that isn't written yet, so this waits until the kept files
  // contain it.
  await expect.poll(() => keptFiles(page)).toContain('About the proofs');
  await openHome(page);
  await homeRow(page, 'Nils Berg').click();
  // The draft decides which line the row opens, ahead of the line of the latest call.
  await expect(replyField(page)).toHaveValue('About the proofs');

  // Nothing has been exchanged with him on that line.
  await button(page, 'More options').click();
  await page.getByRole('menuitem', { name: 'Send from Print shop' }).click();
  await expect(page).toHaveURL(/lineId=line-shop/);
  await onPhone(page, (phone) => phone.pressBack());
  await homeRow(page, 'Nils Berg').click();
  await expect(page).toHaveURL(/lineId=line-shop/);
  // The draft has moved along to the newly chosen line, and the row follows it there though that
  // line has no history with him.
  await expect(replyField(page)).toHaveValue('About the proofs');

  // From now on nothing can be written. The person has to be told so, and what was typed has to
  // stay in the field.
  await setPhone(page, { storageFails: true });
  await replyField(page).fill('About the');
  await expect(page.getByText('Draft could not be saved on this device.')).toBeVisible();
  await expect(replyField(page)).toHaveValue('About the');
});

test('a pull at the top reads the history again, and ends also when that fails', async ({
  page,
}) => {
  await openHome(page);
  const held: Route[] = [];
  // The requests are neither answered nor refused, just collected, so the refresh can't end by
  // itself.
  await page.route('**/v1/sync**', (route) => void held.push(route));
  await page.mouse.move(200, 320);
  await page.mouse.down();
  // Moves in eight steps, so that the list sees a drag of 200 pixels and not a single jump.
  await page.mouse.move(200, 520, { steps: 8 });
  await page.mouse.up();
  const refreshing = page.getByRole('progressbar', { name: 'Refreshing' });
  await expect(refreshing).toBeVisible();
  // Playwright asks the newest handler first, so this one takes over. It has to be in place before
  // the held requests are aborted: a retry would otherwise be collected as well and leave the
  // refresh hanging.
  await page.route('**/v1/sync**', (route) => route.abort());
  for (const route of held) await route.abort();
  await expect(refreshing).toBeHidden();
  await expect(homeRow(page, 'Elena Moretti')).toBeVisible();
});

test('a filter narrows Home, and its chip leads back', async ({ page }) => {
  await openHome(page);
  await chooseFilter(page, 'Needs follow-up');
  // A list of patterns demands exactly these rows in this order, so it also proves that the others
  // are gone.
  await expect(rows(page)).toHaveText([/Linden School.*Follow-up · /, /Lucía.*Follow-up · /]);
  await expect(button(page, 'See all contacts')).toBeHidden();
  await chooseFilter(page, 'Missed');
  await expect(rows(page).first()).toContainText('Tom Okafor');
  // The chip names the active filter, and pressing it takes the filter away.
  await button(page, 'Missed filter').click();
  await expect(rows(page).first()).toContainText('Elena Moretti');
});

test.describe('with nothing to show', () => {
  test.use({ person: 'jonas' });

  test('Home says why, and "Show all" leads back', async ({ page }) => {
    await page.goto('/');
    await chooseFilter(page, 'Unread');
    await expect(page.getByText('No unread conversations')).toBeVisible();
    await button(page, 'Show all').click();
    await expect(page.getByText('No conversations yet')).toBeVisible();
  });

  test('an address book without numbers can’t be shared, and Home says so', async ({ page }) => {
    // Set before the page opens, so the app finds the empty address book from its start.
    await presetPhone(page, { contacts: [] });
    await page.goto('/');
    await button(page, 'Share numbers').click();
    await expect(
      page.getByText(/^Couldn't share .* Add numbers with a country code/),
    ).toBeVisible();
  });
});

test('the toolbar makes way for scrolling, but not during a call', async ({ page, sandbox }) => {
  await openHome(page);
  const toolbar = page.getByRole('toolbar');
  await page.mouse.move(200, 300);
  // The pointer was placed over the list before, as the wheel scrolls what lies under it.
  await page.mouse.wheel(0, 200);
  await expect(toolbar).not.toBeInViewport();
  // `hold` keeps the call going. The toolbar must return on its own, without scrolling back, and a
  // ratio of 1 means wholly in view.
  await sandbox.turn('/calls/ring', { answeredBy: 'assistant', hold: true });
  await expect(toolbar).toBeInViewport({ ratio: 1 });
  // Far enough to reach the last row, which would have hidden the toolbar had there been no call.
  await page.mouse.wheel(0, 2000);
  await expect(rows(page).last()).toBeInViewport();
  await expect(toolbar).toBeInViewport({ ratio: 1 });
});

test('a business account says who took what, and Personal stays as it was left', async ({
  page,
  sandbox,
}) => {
  await openHome(page);
  await chooseFilter(page, 'Unread');
  // The row has one line for a preview, so the blank line in the text has to appear there as a
  // space.
  const text = 'Hello!\n\nIs the shop open?';
  const unassigned = { account: 'workspace:business', lineId: 'line-desk', from: '+12025550161' };
  await sandbox.turn('/texts/receive', { ...unassigned, text });
  await switchTo(page, 'Fox & Fern Studio');
  await expect(rows(page).first()).toHaveText(/Unassigned · Hello! Is the shop open\?/);
  // The three states of a shared conversation: nobody's, a colleague's and one's own. The unread
  // filter chosen in Personal doesn't carry over, or it could hide some of these.
  await expect(rows(page)).toHaveText([/Unassigned/, /Priya took it/, /You took it/]);
  await page.getByRole('radio', { name: 'Mine' }).click();
  await expect(rows(page)).toHaveText([/Capital Letterpress/]);
  await page.getByRole('radio', { name: 'Unassigned · 1' }).click();
  await expect(rows(page)).toHaveText([/555-0161/]);

  await switchTo(page, 'Personal');
  // The filter belongs to the account in which it was set, and is still there on return.
  await expect(button(page, 'Unread filter')).toBeVisible();
  await expect(rows(page)).toHaveText([/Elena/, /Tom/, /555-0177/]);
  await expect(page.getByRole('radio')).toHaveCount(0);
});

test('started offline, Home shows what was saved and offers no call', async ({ page }) => {
  await openHome(page);
  const call = page.getByRole('button', { name: 'Call Elena Moretti from Main · (202) 555-0143' });
  await expect(call).toBeEnabled();
  // Cuts off the service alone. The page itself can still be loaded, as an installed app could be
  // opened offline.
  await page.route('**/vizez-api/**', (route) => route.abort());
  // The reload has nothing else to show than what is on the device, so the history must have been
  // kept before.
  await expect.poll(() => keptFiles(page)).toContain('text-elena-4');
  await page.reload();
  await expect(call).toBeDisabled();
  // A question that came only with the connection would push the rows away.
  await expect(button(page, 'Share numbers')).toBeDisabled();
  await button(page, 'Reconnecting · Showing saved history').click();
  // Pressing the notice while there is still no connection must not make it go away.
  await expect(page.getByText('Reconnecting · Showing saved history')).toBeVisible();
});

test('with damaged files Home is read anew, and everything is kept again', async ({ page }) => {
  await openHome(page);
  await expect.poll(() => keptFiles(page)).toContain('text-elena-4');
  await page.route('**/closed', (route) => route.fulfill({ body: 'The app is closed.' }));
  await page.goto('/closed');
  await spoilFile(page, 'vizez-records.db', 0);
  await spoilFile(page, 'vizez-local.db', 4096);

  await openHome(page);
  await homeRow(page, 'Elena Moretti').click();
  await replyField(page).fill('On my way');
  // One is history that has to be fetched again, the other a draft written after the damage.
  // Finding both shows that records as well as local data are being kept again.
  for (const kept of ['text-elena-4', 'On my way']) {
    await expect.poll(() => keptFiles(page)).toContain(kept);
  }
});

test('refused notifications bring the card, which leads to the settings', async ({ page }) => {
  // Set before Home opens, since the card depends on what the phone allows at the start.
  await presetPhone(page, { notifications: 'blocked', fullScreenCalls: false });
  await openHome(page);
  await expect(page.getByText('Full-screen calls are off')).toBeVisible();
  await button(page, 'Allow').click();
  // The phone has blocked the question, so "Allow" can't grant anything, and the card turns to the
  // phone's settings instead.
  await button(page, 'Settings').waitFor();
  // One card at a time: sharing numbers has to wait until notifications are settled.
  await expect(button(page, 'Share numbers')).toBeHidden();
  await button(page, 'Settings').click();
  // Stands for the change that the person makes in the settings. The app has to notice it without
  // being reloaded.
  await setPhone(page, { notifications: 'granted' });
  await expect(page.getByText('Notifications are off for Zandle.')).toBeHidden();
  await expect(button(page, 'Share numbers')).toBeVisible();
  await button(page, 'Not now').click();
  await expect(page.getByText('Full-screen calls are off')).toBeHidden();
});

test('the assistant’s page lists a live task first, and opens it', async ({ page, sandbox }) => {
  await page.goto('/assistant');
  const tasks = page.getByRole('button', { name: 'Review assistant task' });
  // Establishes that a finished task leads the list, so that the live one below has to displace
  // it.
  await expect(tasks.first()).toContainText('Call ended');
  await sandbox.turn('/calls/ring', { from: '+12025550174', answeredBy: 'assistant', hold: true });
  await expect(tasks.first()).toContainText('On the call');
  await button(page, 'Assistant preferences').click();
  await expect(page.getByText('Marin · Warm · English').first()).toBeVisible();
  // Listened for beforehand: the conversation soon opens the call's details over itself.
  const arrived = page.waitForURL(/conversation\/.*12025550174.*callId=/);
  await tasks.first().click();
  await arrived;
});

test.describe('the search', () => {
  const field = (page: Page) => page.getByRole('textbox', { name: 'Search conversations' });
  const pressBack = (page: Page) => onPhone(page, (phone) => phone.pressBack());

  test.beforeEach(async ({ page }) => {
    await openHome(page);
    // Pressing Home while on Home opens the search, with the field ready for typing.
    await home(page).click();
    await expect(field(page)).toBeFocused();
  });

  test('opens what it finds, and remembers the query', async ({ page }) => {
    await field(page).fill('zoë');
    await button(page, 'Clear search').click();
    await expect(field(page)).toBeFocused();
    // Typed without the diaeresis, yet it has to find the name that is spelled with one.
    await field(page).fill('zoe alv');
    await homeRow(page, 'Zoë Álvarez').first().click();
    await expect(page).toHaveURL(/conversation\/.*12025550133/);
    await page.goBack();
    await expect(field(page)).toHaveValue('zoe alv');
    await button(page, 'Clear search').click();
    // The query was kept as a suggestion when its result was opened, and pressing it searches
    // again.
    await button(page, 'Search zoe alv').click();
    await expect(homeRow(page, 'Zoë Álvarez').first()).toBeVisible();
  });

  test('lets everything it found be drawn from behind the keyboard', async ({ page }) => {
    await page.setViewportSize({ width: 360, height: 740 });
    await field(page).fill('papa');
    await expect(rows(page).last()).toContainText('Love, Papa');
    // A touch drag of 300 pixels upwards. A mouse wheel wouldn't do, as closing the keyboard
    // depends on a finger's drag.
    const drag = () => finger(page, { x: 180, y: 400 }, -300);
    // A list whose rows all fit can't be dragged, which leaves the keyboard open.
    await drag();
    await expect(field(page)).toBeFocused();

    // A keyboard that takes 300 of the 740 pixels makes the same results too long for the room
    // left, so now the drag scrolls.
    await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 300 }));
    await drag();
    await expect(field(page)).not.toBeFocused();
    await expect
      .poll(async () => {
        const { y, height } = (await rows(page).last().boundingBox())!;
        return y + height;
      })
      .toBeLessThan(440);
  });

  test('finds the words of a call while they are said', async ({ page, sandbox }) => {
    await field(page).fill('xylophone');
    // The search finds nothing at first and isn't typed again, so the row below has to come from
    // the words being said.
    await expect(page.getByText('No matching conversations')).toBeVisible();
    const call = await sandbox.turn('/calls/ring', { answeredBy: 'assistant', hold: true });
    await sandbox.turn('/calls/say', { callId: (call as { id: string }).id, text: 'A xylophone.' });
    await expect(rows(page)).toHaveText([/A xylophone\./]);
  });

  test('shows a section in full, and folds back step by step', async ({ page }) => {
    await field(page).fill('555 01');
    await button(page, 'Show all 11, Contacts').click();
    // A section shown in full replaces the other sections.
    await expect(page.getByRole('heading', { name: 'People' })).toBeHidden();
    await pressBack(page);
    await expect(page.getByRole('heading', { name: 'People' })).toBeVisible();
    // Back as a swipe from the left edge: begun, carried most of the way and completed. It undoes
    // the next step after the section was folded by the press above.
    await onPhone(page, ({ backGesture }) => {
      backGesture.start('left');
      backGesture.progress(0.8);
      backGesture.finish();
    });
    await home(page).click();
    await expect(field(page)).toHaveValue('');
    await expect(field(page)).toBeFocused();
  });

  test('begins at the top with every search and every section', async ({ page }) => {
    const heading = (name: string) => page.getByRole('heading', { name, exact: true });
    const showAll = page.getByRole('button', { name: /^Show all \d+, Messages$/ });
    await field(page).fill('e');
    await showAll.click();
    await expect(heading('Messages')).toBeInViewport();
    // Scrolling away first is what gives the check its meaning, as the top would otherwise be in
    // view already.
    await rows(page).last().scrollIntoViewIfNeeded();
    await button(page, 'Back to all results').click();
    await expect(heading('Contacts')).toBeInViewport();
    await showAll.scrollIntoViewIfNeeded();
    // A new query replaces the results under a scrolled list, which has to return to the top by
    // itself.
    await field(page).fill('a');
    await expect(heading('Contacts')).toBeInViewport();
  });

  test('keeps up with the keys on a slow phone', async ({ page }) => {
    test.slow();
    const devtools = await page.context().newCDPSession(page);
    // Makes the processor four times slower for this page.
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    for (const query of ['here', 'thanks', 'here', 'thanks']) {
      // Types key by key, 200 ms apart, so that a search can run for each beginning of the word.
      // Filling the field at once would ask for one search only.
      await field(page).pressSequentially(query, { delay: 200 });
      await expect(rows(page).first()).toBeVisible();
      await field(page).fill('');
    }
  });

  test('turns the name of a filter into that filter', async ({ page }) => {
    await field(page).fill('needs');
    await button(page, 'Show Needs follow-up on Home').click();
    // The chip has a shorter name than the filter has in the menu and in the search.
    await expect(button(page, 'Follow-up filter')).toBeVisible();
  });
});

test.describe('with ten years of history', () => {
  test.use({ years: 10 });
  // Called in the group and not in a test, so the longer time limit holds for each test in it.
  test.slow();

  test('a new row at the top doesn’t have all others drawn', async ({ page, sandbox }) => {
    await openHome(page);
    // Waits until the list has drawn more than the first few rows, or the later count would be low
    // without meaning anything.
    await expect.poll(() => rows(page).count()).toBeGreaterThan(40);
    await sandbox.turn('/texts/receive', {
      from: '+13035550199',
      text: 'Is this still your number?',
    });
    await expect(homeRow(page, '(303) 555-0199')).toBeVisible();
    // Drawing all others would take a while, so the count is taken only after they had time to
    // appear.
    await page.waitForTimeout(1500);
    expect(await rows(page).count()).toBeLessThan(80);
  });

  test('Home and a section of the search draw a few screens, not everyone', async ({ page }) => {
    await openHome(page);
    await home(page).click();
    await page.getByRole('textbox').fill('e');
    // Three digits demand a section of at least a hundred contacts, enough for the limit below to
    // tell something.
    await page.getByRole('button', { name: /^Show all \d{3}, Contacts$/ }).click();
    await expect(button(page, 'Back to all results')).toBeVisible();
    // This selector also counts rows that are hidden, such as those of Home beneath the search, so
    // the limit covers both lists together.
    expect(await page.locator('[aria-label^="Open conversation"]').count()).toBeLessThan(250);
  });
});
