/*
 * Exercises conversations from end to end: replies and new messages, read marks, calls in the
 * timeline, long histories and low windows. A typical test collects the page's posts with
 * `posted`, sets a fault or a held route before the action that is to meet it, acts through the
 * page, and then compares both what is shown and what was sent. The order matters, since a
 * collector or fault set too late would miss the request. `onPhone` stands in for the device: it
 * sets the keyboard's height, presses Back, and tells what was announced or copied. Request ids
 * show whether two posts are the same text tried again or two texts.
 */
import type { Locator, Page, Route } from '@playwright/test';
import { conversationPath, demoNumber, replyField, timelineShown } from './conversations';
import { homeRow } from './home';
import { answeredCall, callButton, callScreen } from './liveCall';
import { button } from './locators';
import { onPhone, presetPhone } from './phone';
import { posted } from './posted';
import { expect, test } from './test';

test.use({ person: 'maya' });

/**
 * The stranger has no texts with Maya at the start; tests that need some let the sandbox receive
 * them first.
 */
const [elena, zoe, tom, stranger] = [
  demoNumber(119),
  demoNumber(133),
  demoNumber(164),
  demoNumber(199),
];

const timeline = (page: Page) => page.getByTestId('timeline');
/**
 * The exact match keeps a bubble apart from a longer one that begins with the same words, such as
 * "Running late" and "Running late" followed by "Sorry".
 */
const bubble = (page: Page, text: string) => timeline(page).getByText(text, { exact: true });

/**
 * Waits for the timeline, so callers can measure and press right after it.
 */
async function open(page: Page, ...target: Parameters<typeof conversationPath>) {
  await page.goto(conversationPath(...target));
  await timelineShown(page);
}

async function reply(page: Page, text: string) {
  await replyField(page).fill(text);
  await button(page, 'Send reply').click();
}

/**
 * Checks that a text ends just above the reply field: a bubble ending at 500 with the field
 * starting at 560 leaves 60, which lies between 0 and 130. A larger gap would mean that the list
 * isn't at its end, a negative one that the field covers the text. Both boxes are measured anew on
 * each try, as scrolling may still be going on, and a missing box throws and so counts as a failed
 * try.
 */
async function expectAboveComposer(page: Page, text: string) {
  await expect(async () => {
    const [last, field] = [
      await bubble(page, text).boundingBox(),
      await replyField(page).boundingBox(),
    ];
    expect(field!.y - (last!.y + last!.height)).toBeGreaterThan(0);
    expect(field!.y - (last!.y + last!.height)).toBeLessThan(130);
  }).toPass();
}

test('a call’s card shows its length on a small phone in larger type', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  // The path already carries a query, so the type size is added with `&`.
  await page.goto(`${conversationPath(demoNumber(155))}&fontScale=1.15`);
  const title = timeline(page).getByText('Assistant took a message · 22 sec');
  // Content larger than its box would be cut off, so both directions are compared.
  expect(await title.evaluate((text) => text.scrollHeight > text.clientHeight)).toBe(false);
  expect(await title.evaluate((text) => text.scrollWidth > text.clientWidth)).toBe(false);
});

test('a reply is trimmed, sent and delivered, and stays in view over the keyboard', async ({
  page,
  sandbox,
}) => {
  // Collecting starts before the first action. The list goes on growing while the page posts, so
  // its entries are read only after the text is out.
  const sent = posted(page, '/messages');
  await open(page, elena);
  await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 300 }));
  // The text starts as queued, so that the reports in the loop can take it through its states one
  // at a time.
  await sandbox.turn('/texts/next', { status: 'queued' });
  await reply(page, '  See you at five \n');
  await expect(replyField(page)).toHaveValue('');
  await expect(replyField(page)).toBeFocused();
  // Spaces and the line break around the words are gone. Matching against a list of one also
  // proves that there was a single post.
  expect(sent).toMatchObject([{ to: elena, text: 'See you at five' }]);
  for (const [status, label] of [
    ['sent', 'Sent'],
    ['delivered', 'Delivered'],
  ]) {
    // The id the page gave its request is the one by which the service reports on the text.
    await sandbox.turn('/texts/report', { id: sent[0]?.requestId, status });
    await expect(
      page.getByLabel(new RegExp(`^You: See you at five, Today .*, ${label}$`)),
    ).toBeVisible();
  }
  // Three lines make the field grow, and the newest text has to move up with it.
  await replyField(page).fill('One\nTwo\nThree');
  await expectAboveComposer(page, 'See you at five');
  const field = (await replyField(page).boundingBox())!;
  // The keyboard's height isn't taken off `viewportSize()`, so it is subtracted here: in a window
  // 915 high the field must end above 615.
  expect(field.y + field.height).toBeLessThan(page.viewportSize()!.height - 300);
});

test('a lost answer and "Try again" leave one text; what is typed meanwhile survives', async ({
  page,
  sandbox,
}) => {
  const sent = posted(page, '/messages');
  await open(page, elena);
  await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 300 }));
  await sandbox.turn('/faults', { path: '/v1/messages', status: 503 });
  await reply(page, 'Only once');
  await expect(button(page, 'Try again')).toBeVisible();
  // Below the field the button would lie under the keyboard.
  expect((await button(page, 'Try again').boundingBox())!.y).toBeLessThan(
    (await replyField(page).boundingBox())!.y,
  );

  // The service takes the text, and its answer never comes.
  await page.route(
    '**/v1/messages',
    async (route) => {
      // Typing inside the handler surely falls within the send. `fetch` then lets the service take
      // the text, `abort` keeps its answer from the page, and with `times: 1` the app's own repeat
      // goes through untouched.
      await replyField(page).fill('And more');
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  await button(page, 'Try again').click();
  await expect(bubble(page, 'Only once')).toBeVisible();
  await expect(replyField(page)).toHaveValue('And more');
  // The same words once more, now as a text that is meant to be sent again.
  await replyField(page).fill('Only once');
  await button(page, 'Send reply').click();
  // After the lost answer the app has asked once more by itself.
  await expect.poll(() => sent.length).toBe(4);
  // The four posts are the refused one, "Try again", the app's own repeat and the text written
  // anew. The first three share an id, by which the service can tell that they are one text. The
  // fourth has equal words but needs an id of its own, or it would be taken for a repeat.
  const ids = sent.map(({ requestId }) => requestId);
  expect(ids.slice(0, 3)).toEqual([ids[0], ids[0], ids[0]]);
  expect(ids[3]).not.toBe(ids[0]);
});

test('what is typed while a reply is on its way is a text of its own; a reply that fails comes back before it', async ({
  page,
}) => {
  const sent = posted(page, '/messages');
  // Sends `text` and types `typed` while the request is held, checks the state in between, and
  // then lets the request go. Without a status it goes on to the service; with one, such as 503,
  // the route answers itself and the service never sees the text.
  async function typeDuringSending(text: string, typed: string, status?: number) {
    // A promise runs its function at once, so `release` is the real one before any request can
    // arrive.
    let release = () => {};
    const held = new Promise<void>((resolve) => (release = resolve));
    const answer = (route: Route) => (status ? route.fulfill({ status }) : route.continue());
    await page.route('**/v1/messages', (route) => held.then(() => answer(route)), { times: 1 });
    await reply(page, text);
    // Real key presses add to what the field holds, where `fill` would replace it. The value can
    // equal `typed` only if the field was emptied when the send began.
    await replyField(page).focus();
    await page.keyboard.type(typed);
    await expect(page.getByLabel(new RegExp(`^You: ${text}, .*, Sending`))).toBeVisible();
    await expect(replyField(page)).toHaveValue(typed);
    // One reply at a time: the second can't go out before the first is settled.
    await expect(button(page, 'Send reply')).toBeDisabled();
    release();
  }
  await open(page, elena);
  await typeDuringSending('See you at five', 'Bring the cake');
  await button(page, 'Send reply').click();
  await expect(replyField(page)).toHaveValue('');
  await expect(bubble(page, 'Bring the cake')).toBeVisible();
  expect(sent.map(({ text }) => text)).toEqual(['See you at five', 'Bring the cake']);

  await typeDuringSending('Running late', 'Sorry', 503);
  // The failed words return in front of what was typed since, on a line of their own.
  await expect(replyField(page)).toHaveValue('Running late\nSorry');
  await expect(bubble(page, 'Running late')).toBeHidden();
  // The reload shows that the joined draft is stored and not just held by the open page.
  await page.reload();
  await expect(replyField(page)).toHaveValue('Running late\nSorry');
  // It is known by now that the first words never went out.
  await button(page, 'Send reply').click();
  await expect(replyField(page)).toHaveValue('');
  await expect(bubble(page, 'Running late\nSorry')).toBeVisible();
  // The first three posts are the cake pair and the failed "Running late", which counts although
  // the route answered it. What follows is one text with both lines.
  expect(sent.slice(3).map(({ text }) => text)).toEqual(['Running late\nSorry']);
});

test('a reply whose answers are lost with the connection is told as open until it is back', async ({
  page,
  context,
  sandbox,
}) => {
  const sent = posted(page, '/messages');
  await open(page, elena);
  // The service takes the text, but its answer is due only after three seconds and is then lost,
  // which leaves time to cut the connection.
  await sandbox.turn('/faults', { path: '/v1/messages', delayMs: 3000, lose: 'after' });
  await reply(page, 'See you at five');
  // The post must have left the page before it goes offline, or the text would simply be unsent
  // instead of unconfirmed.
  await expect.poll(() => sent.length).toBe(1);
  await context.setOffline(true);
  await sandbox.turn('/streams/cut', {});
  await expect(page.getByLabel(/^You: See you at five, .*, Delivery not confirmed/)).toBeVisible();
  await expect(replyField(page)).toHaveValue('');
  // Nobody knows yet whether the text arrived, so the app offers no second try that might be taken
  // for a new text.
  await expect(button(page, 'Try again')).toBeHidden();
  await replyField(page).fill('Bring the cake');

  await context.setOffline(false);
  // The state settles by itself once the connection is back; nothing was pressed in between.
  await expect(page.getByLabel(/^You: See you at five, .*, Delivered/)).toBeVisible();
  await button(page, 'Send reply').click();
  await expect(replyField(page)).toHaveValue('');
  await expect(bubble(page, 'Bring the cake')).toBeVisible();
  // One bubble and not two: what the page showed while sending and what the service holds have
  // become the same text.
  await expect(bubble(page, 'See you at five')).toHaveCount(1);
});

test('a new message that was closed while it is sent has no part in the next one', async ({
  page,
  sandbox,
}) => {
  // Expects the text field to be empty each time, so the second call also proves that "Hi" hasn't
  // followed into the new sheet.
  const write = async (to: string, text: string) => {
    await button(page, 'New message').click();
    await expect(page.getByLabel('Message text')).toHaveValue('');
    await page.getByLabel('Message recipient').fill(to);
    await page.getByLabel('Message text').fill(text);
  };
  await page.goto('/inbox');
  const refusal = { status: 403, body: { error: 'Not today.' } };
  // Three seconds leave room to close the first sheet and fill the second before the refusal
  // arrives.
  await sandbox.turn('/faults', { path: '/v1/messages', delayMs: 3000, ...refusal });
  await write(elena, 'Hi');
  await button(page, 'Send message').click();
  await button(page, 'Close dialog').click();
  await write(tom, 'Hi Tom');
  await expect(page.getByText('Not today.')).toBeVisible();
  // The refusal of Elena's text comes while Tom's is open and must leave his words alone.
  await expect(page.getByLabel('Message text')).toHaveValue('Hi Tom');
  // The notice leads to the conversation of the refused text, where its words wait in the reply
  // field.
  await button(page, 'Open').click();
  await expect(replyField(page)).toHaveValue('Hi');
});

test('a reply that was typed on during the send is not told as failed when its answer was lost', async ({
  page,
  sandbox,
}) => {
  await open(page, elena);
  await sandbox.turn('/faults', { path: '/v1/messages', delayMs: 1000, lose: 'after' });
  await reply(page, 'On my way');
  // Falls within the second by which the answer is delayed.
  await replyField(page).fill('Ten minutes');
  await expect(bubble(page, 'On my way')).toBeVisible();
  // The button is free again only when the send has been settled, so the checks after it see the
  // outcome and not a state in between.
  await expect(button(page, 'Send reply')).toBeEnabled();
  await expect(button(page, 'Try again')).toBeHidden();
  await expect(replyField(page)).toHaveValue('Ten minutes');
  await expect(bubble(page, 'On my way')).toHaveCount(1);
});

test('a text that came without an answer empties its field, also after a restart', async ({
  page,
  sandbox,
}) => {
  const sent = posted(page, '/messages');
  await open(page, elena);
  // Two losses cover the first post and the app's own repeat. The page then gets no answer at all
  // and has to learn from elsewhere that the text is there.
  await sandbox.turn('/faults', { path: '/v1/messages', lose: 'after', times: 2 });
  await reply(page, 'Only once');
  await expect(bubble(page, 'Only once')).toBeVisible();
  await expect(replyField(page)).toHaveValue('');
  await expect(button(page, 'Try again')).toBeHidden();

  // Lost before the service this time, on both tries, so the text isn't there and pressing again
  // is right.
  await sandbox.turn('/faults', { path: '/v1/messages', lose: 'before', times: 2 });
  await reply(page, 'After the restart');
  await expect(button(page, 'Try again')).toBeVisible();
  await page.reload();
  await expect(replyField(page)).toHaveValue('After the restart');
  await button(page, 'Send reply').click();
  await expect(bubble(page, 'After the restart')).toBeVisible();
  await expect(replyField(page)).toHaveValue('');
  // Two posts for "Only once", two for the lost text and one after the reload. The last carries
  // the id of the third, so a restart doesn't turn the same unsent reply into a new one.
  expect(sent).toHaveLength(5);
  expect(sent[4]?.requestId).toBe(sent[2]?.requestId);
});

test('a reply that the connection lost after its conversation was left is told as not sent', async ({
  page,
  sandbox,
}) => {
  await page.goto('/inbox');
  await homeRow(page, 'Elena Moretti').click();
  // The delay lets Back be pressed before the failure is known, and two losses also use up the
  // app's own repeat.
  const fault = { path: '/v1/messages', lose: 'before', delayMs: 1000, times: 2 };
  await sandbox.turn('/faults', fault);
  await reply(page, 'Leaving now');
  await onPhone(page, (phone) => phone.pressBack());
  await expect(page.getByText('Message to Elena Moretti could not be sent.')).toBeVisible();
  // The notice comes up where the person is by then, without taking them back to the conversation.
  await expect(page).toHaveURL(/inbox$/);
});

test('a reply on its way is told, and stays in sight from another line and on Home', async ({
  page,
  sandbox,
}) => {
  await page.goto('/inbox');
  await homeRow(page, 'Harbor Dental').click();
  // Long enough for the reply to be still on its way while the line is changed and Home is opened.
  await sandbox.turn('/faults', { path: '/v1/messages', delayMs: 25_000 });
  await reply(page, 'Thursday is fine');
  await button(page, 'More options').click();
  await page.getByRole('menuitem', { name: 'Send from Print shop' }).click();
  await expect(page.getByText('Text · Print shop')).toBeVisible();
  await expect(bubble(page, 'Thursday is fine')).toBeVisible();
  // Compared with the whole list, so "Sending" must be said once, and the change of line must not
  // repeat it.
  expect(await onPhone(page, (phone) => phone.announced)).toEqual(['Sending']);
  await onPhone(page, (phone) => phone.pressBack());
  // The row has moved to the top and shows the words before the service has answered.
  await expect(homeRow(page, '').first()).toContainText('Thursday is fine');
});

test('what is written goes along to another line, which has no part in a failure on the first', async ({
  page,
  sandbox,
}) => {
  await open(page, elena);
  await sandbox.turn('/faults', { path: '/v1/messages', status: 503 });
  await reply(page, 'From Main');
  await expect(button(page, 'Try again')).toBeVisible();
  await button(page, 'More options').click();
  await page.getByRole('menuitem', { name: 'Send from Print shop' }).click();
  // Elena hasn't texted this line, so it can't be used to write to her, yet the draft is kept.
  await expect(page.getByText('They need to text you first.')).toBeVisible();
  await expect(replyField(page)).toHaveValue('From Main');
  // The failure belongs to the first line; trying again from here would concern a send that this
  // line never made.
  await expect(button(page, 'Try again')).toBeHidden();
  await expect(button(page, 'Call')).toBeHidden();
  await expect(bubble(page, 'I accept payment in cinnamon buns')).toBeVisible();
  await button(page, /^Send from, /).click();
  await page.getByRole('menuitem', { name: /^Main/ }).click();
  // Going back to the first line must neither lose the words nor add them a second time.
  await expect(replyField(page)).toHaveValue('From Main');
});

test('a rejected text goes back into the field, a broken picture is a tile, a number is copied', async ({
  page,
}) => {
  await open(page, zoe);
  await expect(page.getByText('Image unavailable')).toBeVisible();
  await replyField(page).fill(' Hm ');
  await button(page, /^Edit failed message: Not delivered/).click();
  // What stood in the field comes first, without its outer spaces, and the rejected text follows
  // on a new line, so neither replaces the other.
  await expect(replyField(page)).toHaveValue(/^Hm\nThanks! The picture/);
  // Holding for 700 ms makes it a long press, which opens the menu; a short click would not.
  await page.getByLabel(/^The paint shop/).click({ delay: 700, position: { x: 30, y: 15 } });
  await page.getByRole('menuitem', { name: /Copy number/ }).click();
  await expect.poll(() => onPhone(page, (phone) => phone.clipboard)).toBe('2025550168');
});

test('a link that names no line opens the one last used with the number', async ({ page }) => {
  await page.goto(`/conversation/${encodeURIComponent('+442079460312')}`);
  await timelineShown(page);
  // The address gets the line that was chosen, although the link named none.
  await expect(page).toHaveURL(/lineId=line-london/);
  await expect(button(page, /^Nils Berg, London/)).toBeVisible();
});

test('a picture opens, and is dragged away', async ({ page }) => {
  await open(page, elena);
  await button(page, 'Message image').click();
  const viewer = page.getByRole('dialog', { name: 'Message image' });
  // The picture has finished loading before it is dragged.
  await expect(viewer.locator('img')).toHaveJSProperty('complete', true);
  await page.mouse.move(200, 300);
  await page.mouse.down();
  // Several steps give the page moves in between, so that it sees a drag of 200 pixels downwards
  // and not one leap.
  await page.mouse.move(200, 500, { steps: 5 });
  await page.mouse.up();
  await expect(viewer).toBeHidden();
});

test('a refused read mark is sent again, and a short code’s is never sent', async ({
  page,
  sandbox,
}) => {
  // Collects from before the short code is opened, so the last check can tell that nothing was
  // posted for it.
  const marks = posted(page, '/v1/conversations/read');
  await sandbox.turn('/texts/receive', { from: '72975', text: 'Your code is 4821' });
  await open(page, '72975');
  await sandbox.turn('/faults', { path: '/v1/conversations/read', status: 400 });
  // Waiting begins before the conversation opens, as the refusal may come back before the next
  // line runs.
  const refused = page.waitForResponse('**/v1/conversations/read');
  await open(page, elena);
  await refused;
  // Coming back to the foreground makes the app send the mark again. One round may be too early
  // for that, so it is repeated until the second post is there.
  await expect(async () => {
    await onPhone(page, (phone) => phone.background());
    await onPhone(page, (phone) => phone.foreground());
    expect(marks).toHaveLength(2);
  }).toPass();
  // The repeat names the same messages as the refused mark; nothing was dropped or added.
  expect(marks[1]).toEqual(marks[0]);
  await sandbox.turn('/texts/receive', { from: elena, text: 'One more' });
  await expect.poll(() => marks[2]?.messageIds).toHaveLength(1);
  // All three marks are Elena's, so opening the short code's conversation sent none.
  expect(marks.map(({ peer }) => peer)).toEqual([elena, elena, elena]);
});

test('a screen reader says the words of a text that comes into the open conversation', async ({
  page,
  sandbox,
}) => {
  await open(page, elena);
  // Comes first, so that if texts of other conversations were read out too, this one would stand
  // in the list before Elena's.
  await sandbox.turn('/texts/receive', { from: zoe, text: 'Elsewhere' });
  await sandbox.turn('/texts/receive', { from: elena, text: 'Are you coming?' });
  await expect.poll(() => onPhone(page, (phone) => phone.announced)).toEqual(['Are you coming?']);
});

test('a text that comes behind a call stays unread until the call has left the screen', async ({
  page,
  sandbox,
}) => {
  const marks = posted(page, '/v1/conversations/read');
  // Counts anew on each call, because the list goes on growing.
  const ofElena = () => marks.filter(({ peer }) => peer === elena).length;
  await answeredCall({ page, sandbox });
  await button(page, 'Minimize call').click();
  await homeRow(page, 'Elena Moretti').click();
  // Opening the conversation marks what was there. This first mark has to be in before the call
  // covers the screen, or it would be confused with a later one.
  await expect.poll(ofElena).toBe(1);
  await button(page, /^Return to call/).click();
  await sandbox.turn('/texts/receive', { from: elena, text: 'Behind the call' });
  // Attached and not visible: the text is in the page, but the call lies over it.
  await expect(bubble(page, 'Behind the call')).toBeAttached();
  expect(await onPhone(page, (phone) => phone.announced)).not.toContain('Behind the call');
  // The call was with Tom, and ending it leads to his conversation. The wait is set up before the
  // press so that the change of address isn't missed.
  const left = page.waitForURL(/conversation\/.*12025550164/);
  await callButton(page, 'End call').click();
  await expect(callScreen(page)).toBeHidden();
  await left;
  // Elena's conversation wasn't in sight when the call went away, so her new text is still unread;
  // only going back to it brings the second mark.
  expect(ofElena()).toBe(1);
  await page.goBack();
  await expect.poll(ofElena).toBe(2);
});

// Once without a text during the call and once with one.
for (const during of [[], ['I’m at the door']]) {
  test(`the next text after a call with ${during.length} texts comes into sight`, async ({
    page,
    sandbox,
  }) => {
    await presetPhone(page, { microphone: 'granted' });
    await answeredCall({ page, sandbox });
    const receive = (text: string) =>
      sandbox.turn('/texts/receive', { from: tom, lineId: 'line-maya', text });
    // One after the other, since the order in which the texts arrive is the order in the timeline.
    for (const text of during) await receive(text);
    await callButton(page, 'End call').click();
    // The details open by themselves after the call and are closed first, as they would cover the
    // timeline.
    const details = page.getByRole('dialog', { name: 'Tom Okafor' });
    await details.waitFor();
    await page.keyboard.press('Escape');
    await expect(details).toBeHidden();
    // Two texts, because the list might follow the first and stay behind at the second.
    for (const text of ['One more thing', 'The keys are in the blue pot']) {
      await receive(text);
      await expectAboveComposer(page, text);
    }
  });
}

test('whoever can’t be called or saved is offered neither', async ({ page, sandbox }) => {
  const missed = { status: 'no-answer', mode: 'direct', assistantJoined: false };
  // With `exact`, "Call" doesn't also find "Call back".
  const offers = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  async function offersNothing() {
    await expect(offers('Call')).toBeHidden();
    await expect(offers('Call back')).toBeHidden();
    await button(page, 'More options').click();
    // Some item must show before the forbidden ones are counted, or a menu that hasn't opened yet
    // would pass with 0.
    await expect(page.getByRole('menuitem').first()).toBeVisible();
    await expect(page.getByRole('menuitem', { name: /assistant|contact/ })).toHaveCount(0);
    await page.keyboard.press('Escape');
  }
  // Elena gets the same missed call as the others, as the counterpart that may be called back.
  for (const from of ['', '72975', elena]) {
    const { id } = (await sandbox.turn('/calls/ring', { from })) as { id: string };
    await sandbox.turn('/calls/hang-up', { callId: id });
    await sandbox.turn('/calls/change', { callId: id, change: missed });
  }
  await sandbox.turn('/texts/receive', { from: 'HSBC', text: 'Your code is 4821' });
  await page.goto('/inbox');
  for (const name of ['Unknown caller', '72975', 'HSBC']) {
    await homeRow(page, name).click();
    await timelineShown(page);
    await offersNothing();
    // HSBC has only sent a text, so there is no missed call to open.
    if (name !== 'HSBC') {
      await button(page, /^Missed call/).click();
      await expect(page.getByText('Transcript', { exact: true })).toBeVisible();
      await expect(offers('Ask assistant')).toBeHidden();
      // Back from the call's page to the conversation; the one after the branch leads on to the
      // inbox.
      await page.goBack();
    }
    await page.goBack();
  }
  await homeRow(page, 'Elena Moretti').click();
  // The same kind of missed call does offer calling back here, so the earlier absences come from
  // the caller and not from the card.
  await expect(offers('Call back')).toBeVisible();
  await page.goBack();
  await button(page, 'Ask your assistant to call').click();
  // Four names could match and only Elena's may: the others can't be called by the assistant
  // either.
  const faces = page.getByRole('button', { name: /^(Elena|HSBC|72975|Unknown)/ });
  await expect(faces).toHaveCount(1);
});

test('a short code’s texts are still read after a restart', async ({ page, sandbox }) => {
  // The button's name ends in ", unread" as long as something in the conversation is unread.
  const row = (unread: string) => button(page, `Open conversation with 72975${unread}`);
  await page.goto('/inbox');
  await homeRow(page, 'Elena Moretti').waitFor();
  await sandbox.turn('/texts/receive', { from: '72975', text: 'Your code is 4821' });
  await row(', unread').click();
  await timelineShown(page);
  await page.goBack();
  await expect(row('')).toBeVisible();
  // A short code gets no read mark at the service, as an earlier test shows, so what was read must
  // outlast the reload without one.
  await page.reload();
  await expect(row('')).toBeVisible();
  // A newer text makes the row unread again: the app remembers which texts were read, not that the
  // sender is done with.
  await sandbox.turn('/texts/receive', { from: '72975', text: 'Your code is 1111' });
  await expect(row(', unread')).toBeVisible();
});

test('a failed first reply comes back as it was written', async ({ page, sandbox }) => {
  const sent = posted(page, '/messages');
  await sandbox.turn('/texts/receive', { from: stranger, text: 'Hi' });
  await open(page, stranger);
  await reply(page, 'Who is this?');
  await expect(replyField(page)).toHaveValue('');
  // The failure is reported after the send, when the field is long empty, so the words have to
  // come back from the failed message itself.
  await sandbox.turn('/texts/report', { id: sent[0]?.requestId, status: 'delivery_failed' });
  await button(page, /^Edit failed message/).click();
  await expect(replyField(page)).toHaveValue('Who is this?');
});

test('a new message waits for the stranger’s first text, and ends with their STOP', async ({
  page,
  sandbox,
}) => {
  const sent = posted(page, '/messages');
  async function write() {
    await button(page, 'New message').click();
    await page.getByRole('textbox', { name: 'Message recipient' }).fill(stranger);
    await page.getByRole('textbox', { name: 'Message text' }).fill(' Hello ');
  }
  await page.goto('/inbox');
  await write();
  await expect(page.getByText('They need to text you first.')).toBeVisible();
  await expect(button(page, 'Send message')).toBeDisabled();
  // The sheet stays open meanwhile: the stranger's first text unlocks the button without anything
  // being typed again.
  await sandbox.turn('/texts/receive', { from: stranger, text: 'Hi' });
  await button(page, 'Send message').click();
  await expect(page.getByRole('textbox', { name: 'Message text' })).toBeHidden();
  // A new message goes out with its spaces as typed, whereas a reply is trimmed.
  expect(sent).toMatchObject([{ to: stranger, text: ' Hello ' }]);

  // After STOP the stranger may not be written to any more, although they have texted before.
  await sandbox.turn('/texts/receive', { from: stranger, text: 'STOP' });
  await write();
  await expect(button(page, 'Check again')).toBeVisible();
  await expect(button(page, 'Send message')).toBeDisabled();
});

test('a new message whose answer was lost is sent once, and closes its sheet', async ({
  page,
  sandbox,
}) => {
  const sent = posted(page, '/messages');
  await page.goto('/inbox');
  await button(page, 'New message').click();
  await page.getByRole('textbox', { name: 'Message recipient' }).fill(elena);
  await page.getByRole('textbox', { name: 'Message text' }).fill('Only once');
  await sandbox.turn('/faults', { path: '/v1/messages', lose: 'after' });
  await button(page, 'Send message').click();
  await expect(page.getByRole('textbox', { name: 'Message text' })).toBeHidden();
  // One press and two posts: the second is the app's own repeat after the lost answer, under the
  // same id, so the service has one text.
  expect(sent.map(({ requestId }) => requestId)).toEqual([sent[0]?.requestId, sent[0]?.requestId]);
});

test('a new message that was typed on during the send stays open', async ({ page }) => {
  const text = page.getByRole('textbox', { name: 'Message text' });
  await page.goto('/inbox');
  await button(page, 'New message').click();
  await page.getByRole('textbox', { name: 'Message recipient' }).fill(elena);
  await text.fill('First');
  // The words change before the request goes on, so the change surely falls within the send.
  await page.route('**/v1/messages', (route) => text.fill('Second').then(() => route.continue()));
  await button(page, 'Send message').click();
  await expect(text).toHaveValue('Second');
  await expect(button(page, 'Send message')).toBeEnabled();
  // Looked at again now that the button is free, because the end of the send is when the field
  // might have been emptied.
  await expect(text).toHaveValue('Second');
});

test('a new message that was closed during the send is not offered again', async ({ page }) => {
  const text = page.getByRole('textbox', { name: 'Message text' });
  await page.goto('/inbox');
  await button(page, 'New message').click();
  await page.getByRole('textbox', { name: 'Message recipient' }).fill(elena);
  await text.fill('Just once');
  // Holding the request keeps the first message unanswered until its sheet has been closed and a
  // new one opened.
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/v1/messages', (route) => held.then(() => route.continue()));
  await button(page, 'Send message').click();
  await button(page, 'Close dialog').click();
  await expect(text).toBeHidden();
  await button(page, 'New message').click();
  await expect(text).toHaveValue('');
  release();
  await expect(text).toHaveValue('');
});

test('another member’s conversation is guarded, and taken over by sending anyway', async ({
  page,
}) => {
  const sent = posted(page, '/messages');
  await page.goto('/inbox');
  await page.getByRole('button', { name: 'switch account' }).click();
  await page.getByRole('dialog').getByText('Fox & Fern Studio', { exact: true }).click();
  await page.getByText('Owen Hale').last().click();
  await expect(page.getByText(/^Assigned to Priya/)).toBeVisible();
  const guard = page.getByRole('alert', { name: /^Priya took it/ });
  await replyField(page).fill('I can help');
  // "Wait" only puts the warning away. The words stay, and pressing Send brings the warning back
  // without a post.
  await button(page, 'Wait').click();
  await expect(guard).toBeHidden();
  await button(page, 'Send reply').click();
  await expect(guard).toBeVisible();
  expect(sent).toEqual([]);
  let answer = () => {};
  const held = new Promise<void>((resolve) => (answer = resolve));
  // Held so that the state during the takeover can be looked at before the service answers.
  await page.route('**/messages', (route) => held.then(() => route.continue()), { times: 1 });
  // The warning's own button, and the one that has sent until then.
  await button(page, 'Send anyway').last().click();
  // Typing brought the warning up earlier; while the takeover is on its way it must not do so
  // again.
  await replyField(page).fill('Right away');
  await expect(page.getByLabel(/^You: I can help, .*, Sending/)).toBeVisible();
  await expect(guard).toBeHidden();
  answer();
  await expect(page.getByText(/^Assigned to you/)).toBeVisible();
  await expect(guard).toBeHidden();
  // The answers to the warning before it posted nothing, so the single post is the one that takes
  // over.
  expect(sent).toMatchObject([{ text: 'I can help', takeOver: true }]);
});

test('a missed call’s card calls back', async ({ page }) => {
  const calls = posted(page, '/v1/calls');
  await open(page, tom);
  await button(page, 'Call back').last().click();
  await expect.poll(() => calls).toMatchObject([{ lineId: 'line-maya' }]);
  // Looks for the number anywhere in the post, whichever field carries it.
  expect(JSON.stringify(calls)).toContain(tom);
});

test('a call on another device shows its words, and moves here', async ({ page, sandbox }) => {
  const moves = posted(page, '/v1/calls/move');
  await open(page, elena);
  const ring = { from: elena, known: true, answeredBy: 'another device', hold: true, silent: true };
  const { id: callId } = (await sandbox.turn('/calls/ring', ring)) as { id: string };
  // The card stands in for the words until something has been said.
  await expect(bubble(page, 'Waiting for speech…')).toBeVisible();
  await sandbox.turn('/calls/say', { callId, speaker: 'remote', text: 'Are you there?' });
  await expectAboveComposer(page, 'Are you there?');
  await button(page, 'Move call here').click();
  await expect.poll(() => moves).toHaveLength(1);
});

test.describe('with ten years of history', () => {
  test.use({ years: 10 });
  // Triples the time limit, as the long history takes longer to set up and draw.
  test.slow();

  test('it opens at its end, and a reader far up stays there while texts arrive', async ({
    page,
    sandbox,
  }) => {
    await open(page, elena);
    await expectAboveComposer(page, 'And I want to hear everything about the house in Spain ☀️');
    await expect(button(page, /^Show latest/)).toBeHidden();
    await page.mouse.move(200, 400);
    // Far more than a few screens, so the list has to draw rows it has never shown.
    await page.mouse.wheel(0, -20_000);
    await expect(button(page, 'Show latest')).toBeVisible();

    // Tells which row stands first below 100 pixels and where, or nothing while the list is still
    // being filled. In a window 915 high the topmost row must reach up to -2745 and the lowest
    // start at 3660 or further down. With no rows at all, `Math.min()` gives Infinity and it also
    // tells nothing.
    const place = () =>
      timeline(page).evaluate((list) => {
        const rows = [...list.querySelectorAll('[role=group]')];
        // After such a leap the list fills its window in batches: wait for three screens each way.
        const tops = rows.map((row) => row.getBoundingClientRect().top);
        if (Math.min(...tops) > -3 * innerHeight || Math.max(...tops) < 4 * innerHeight) return;
        const first = rows.find((row) => row.getBoundingClientRect().top > 100);
        return first && `${first.ariaLabel} at ${Math.round(first.getBoundingClientRect().top)}`;
      });
    let before: string | undefined;
    // The list has settled when two looks 400 ms apart give the same place. Two looks without a
    // place don't count, though they are equal.
    await expect
      .poll(
        async () => {
          const last = before;
          before = await place();
          return last !== undefined && last === before;
        },
        { intervals: [400], timeout: 20_000 },
      )
      .toBe(true);
    for (const text of ['One', 'Two']) await sandbox.turn('/texts/receive', { from: elena, text });
    const pill = button(page, 'Show latest, 2 new messages');
    await expect(pill).toHaveText('2 new');
    // Label and position together: neither another row nor a shift of the same row by a pixel gets
    // through.
    expect(await place()).toBe(before);
    await pill.click();
    await expectAboveComposer(page, 'Two');
  });

  for (const [phone, busyMs] of [
    ['', 0],
    [' on a busy phone', 2500],
  ] as const) {
    test(`opened for a call${phone}, it reveals the card and then the details`, async ({
      page,
    }) => {
      // It is busy just when the card has been revealed, and the rows above are still to be drawn.
      await page.addInitScript((ms) => {
        // The script runs before the page's own, so it looks once per frame until the timeline has
        // become opaque, and 50 ms later keeps the page's only thread busy in an empty loop. With
        // 0 ms the loop ends at once, which gives the quiet case.
        const shown = '[data-testid="timeline"][style*="opacity: 1"]';
        const work = () => {
          const until = Date.now() + ms;
          while (Date.now() < until);
        };
        const look = () => {
          if (document.querySelector(shown)) setTimeout(work, 50);
          else requestAnimationFrame(look);
        };
        look();
      }, busyMs);
      // The last argument names the call that is to be revealed.
      await open(page, elena, 'line-maya', 'call-elena');
      await expect(page.getByRole('dialog', { name: 'Elena Moretti' })).toBeVisible();
      await page.keyboard.press('Escape');
      // Rows drawn above the card in the meantime would push it away, so it must still be in sight
      // when the details have closed.
      await expect(button(page, /^Incoming call, 47 minutes/).last()).toBeInViewport();
    });
  }
});

test('three callers at the assistant leave room for a reply on a small phone', async ({
  page,
  sandbox,
}) => {
  await page.setViewportSize({ width: 780, height: 360 });
  await open(page, elena);
  // The calls are held, so all three are still going on when the cards are counted.
  for (const ending of [155, 158, 171]) {
    const from = demoNumber(ending);
    await sandbox.turn('/calls/ring', { from, answeredBy: 'assistant', hold: true });
  }
  const cards = button(page, /^View live call with/);
  await expect(cards).toHaveCount(3);
  await expect(replyField(page)).toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 360, height: 640 });
  await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 300 }));
  await reply(page, 'On my way');
  await expect(bubble(page, 'On my way')).toBeVisible();
  // The count is taken again only when the keyboard is down and there is room for the cards.
  await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 0 }));
  await expect(cards).toHaveCount(3);
});

test('a long reply can be read between the bar and the keyboard of a low window', async ({
  page,
}) => {
  await open(page, elena);
  await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 180 }));
  await replyField(page).fill('Seven words that come again and again. '.repeat(12));
  for (const [width, height] of [
    [640, 360],
    [360, 400],
  ] as const) {
    await page.setViewportSize({ width, height });
    const bar = (await button(page, 'More options').boundingBox())!;
    const place = async () => (await replyField(page).boundingBox())!;
    // The layout follows the new size after a moment, so the upper edge is waited for before the
    // lower one is read.
    await expect.poll(async () => (await place()).y).toBeGreaterThan(bar.y + bar.height);
    expect((await place()).y + (await place()).height).toBeLessThanOrEqual(height - 180);
  }
});

test('the notice of a failed reply leaves the newest text in sight', async ({ page, sandbox }) => {
  await open(page, elena);
  await reply(page, 'On my way');
  await expect(bubble(page, 'On my way')).toBeVisible();
  await sandbox.turn('/faults', { path: '/v1/messages', status: 503 });
  await reply(page, 'Running late');
  const notice = page.getByText('Message could not be sent.');
  await expect(notice).toBeVisible();
  // The lower edge of the last "Delivered", which stands under the newest text that went out. It
  // is measured anew on each call, since the list has to move up when the notice appears.
  const foot = async () => {
    const text = (await timeline(page).getByText('Delivered').last().boundingBox())!;
    return text.y + text.height;
  };
  await expect.poll(foot).toBeLessThan((await notice.boundingBox())!.y);
});

/** What a text shows of a stretch, from the left to the right. */
function shownLetters(text: Locator): Promise<string> {
  // Reads the letters in the order in which they are seen, not stored: each one is measured on its
  // own and then sorted by its left edge. Letters at 30, 10 and 20 come out as second, third,
  // first. Only the horizontal place counts, so the text must stand on a single line.
  return text.evaluate((element) => {
    const letters: { letter: string; left: number }[] = [];
    const walker = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
    const range = document.createRange();
    while (walker.nextNode()) {
      const node = walker.currentNode as globalThis.Text;
      for (let place = 0; place < node.length; place++) {
        range.setStart(node, place);
        range.setEnd(node, place + 1);
        const { left, width } = range.getBoundingClientRect();
        // Marks that only steer the direction take up no width and are left out, so the result can
        // be compared with plain digits and brackets.
        if (width > 0) letters.push({ letter: node.data[place]!, left });
      }
    }
    return letters
      .sort((one, other) => one.left - other.left)
      .map(({ letter }) => letter)
      .join('');
  });
}

test('a number beside Arabic keeps its order, and is copied and read out as it was written', async ({
  page,
  sandbox,
}) => {
  // The number stands between words that run from right to left, which would otherwise turn the
  // order of its parts around.
  const text = 'رقمي (202) 555-3001 شكرا';
  await sandbox.turn('/texts/receive', { from: elena, text });
  await page.goto('/inbox');
  const row = homeRow(page, 'Elena Moretti');
  const preview = row.getByText('رقمي');
  await expect.poll(() => shownLetters(preview)).toContain('(202) 555-3001');
  await row.click();
  await timelineShown(page);
  // Found by its name, which must be the text exactly as it was sent, whatever was done to show it
  // in order.
  const received = page.getByRole('group', { name: text });
  expect(await shownLetters(received)).toContain('(202) 555-3001');
  await expect(received.getByRole('link')).toHaveText('202) 555-3001');
  await received.click({ delay: 700 });
  await page.getByRole('menuitem', { name: 'Copy text' }).click();
  // What is copied must equal the original too, without any mark added for display.
  await expect.poll(() => onPhone(page, (phone) => phone.clipboard)).toBe(text);
});
