/*
 * Drives the keypad and the assistant's call pages in a browser, against a sandbox that rings,
 * hangs up, delivers texts and makes requests fail on command. The tests act through locators,
 * read what the phone was asked to do with onPhone, and check the bodies posted to the calls path
 * with placedCalls. Order matters in them: the recorder is taken before the calls it counts, a
 * wait for a response is registered before the act that causes it, and a fault is set just ahead
 * of the request it should hit.
 */
import type { Page, Route } from '@playwright/test';
import type { PagePhone } from '../src/platform/simulated/inBrowser';
import { conversationPath } from './conversations';
import { brief, dial, numberDisplay } from './dialer';
import { home, homeRow } from './home';
import { callScreen } from './liveCall';
import { button, menuItem } from './locators';
import { onPhone, pressBack, setPhone } from './phone';
import { posted } from './posted';
import { expect, test } from './test';

test.use({ person: 'maya' });

const callKey = (page: Page) => button(page, 'Call now');
const cellButton = (page: Page) => button(page, 'Call through my cell');
const start = (page: Page) => button(page, 'Start call');
const sheet = (page: Page, label: string) =>
  page.locator(`[role=presentation][aria-label="${label}"]`);

const CALLING = 'Your assistant is calling. Follow its progress on Home.';
const TASK = 'Move my check-up to a morning next week.';

/**
 * The page load alone doesn't show that the pad has rendered, so this also waits for the cell
 * button before a test touches the keys.
 */
async function openKeypad(page: Page) {
  await page.goto('/keypad');
  await cellButton(page).waitFor();
}

/**
 * Changes the type size of the page already open, without a reload. The scale is passed as an
 * argument because the callback runs in the browser, where this function's variables don't exist.
 */
async function setPhoneType(page: Page, fontScale: number) {
  const phone = await page.evaluateHandle<PagePhone>('zandlePhone');
  await phone.evaluate(({ display }, scale) => display.set({ fontScale: scale }), fontScale);
}

/**
 * The list fills as requests leave, refused ones included, so take it before the first call that
 * the test counts.
 */
const placedCalls = (page: Page) => posted(page, '/v1/calls');

test('a contact is called from the dock, and the empty pad then recalls the number', async ({
  page,
  sandbox,
}) => {
  const calls = placedCalls(page);
  await page.goto('/inbox');
  await button(page, 'Keypad').click();
  await dial(page, '2025550164');
  await expect(button(page, 'Open Tom Okafor')).toBeVisible();
  // Registered before the key is pressed, or a quick answer would be missed. Its body holds the id
  // that the hang-up needs.
  const placed = page.waitForResponse('**/v1/calls');
  // Told by the pad on its way out, a screen reader would say it over the call.
  const remark = page.evaluate(async () => {
    const found = () =>
      [...document.querySelectorAll('[aria-live] *')].find(
        ({ textContent }) => textContent === 'Return to your call to send tones.',
      );
    const end = () => document.querySelector('[aria-label="End call"]');
    // Looks once a frame, from before the key is pressed until the remark or the End call button
    // turns up. If the button comes first, the result is undefined, which is what the test
    // expects.
    while (!found() && !end()) await new Promise(requestAnimationFrame);
    return found()?.textContent;
  });
  await callKey(page).click();
  expect(await remark).toBeUndefined();
  await expect(sheet(page, 'Keypad')).toBeHidden();
  await expect(button(page, /^End/)).toBeEnabled();
  await sandbox.turn('/calls/hang-up', { callId: (await (await placed).json()).id });

  await openKeypad(page);
  // On the empty pad this press brings back the last number and places nothing: the count below is
  // still 1, and the next press makes it 2.
  await callKey(page).click();
  await expect(numberDisplay(page)).toHaveText('+1 202 555 0164');
  expect(calls).toHaveLength(1);
  await callKey(page).click();
  // calls[1] is undefined until the second request has left, hence the poll and the optional
  // access. The recalled number goes out in full, with its +1.
  await expect.poll(() => calls[1]?.destination).toBe('+12025550164');
});

test('in half a screen the typed number stays while the keys scroll', async ({ page }) => {
  await openKeypad(page);
  // At this height the keys have to scroll to bring the call key into view. A ratio of 1 asks for
  // the whole display to be visible even then.
  await page.setViewportSize({ width: 360, height: 320 });
  await dial(page, '415');
  await callKey(page).scrollIntoViewIfNeeded();
  await expect(callKey(page)).toBeInViewport({ ratio: 1 });
  await expect(numberDisplay(page)).toBeInViewport({ ratio: 1 });
});

test('holding, sliding, deleting and pasting', async ({ page }) => {
  await openKeypad(page);
  // Held for 600 ms, 0 gives +. The slide from 5 to 6 then adds nothing, Enter on the 4 key adds a
  // 4 and the last click another, which makes +44.
  await button(page, 'Dial 0').click({ delay: 600 });
  await button(page, 'Dial 5').hover();
  await page.mouse.down();
  // The pointer goes down on one key and up on another, so neither counts as pressed. Force skips
  // the check that 6 can receive the pointer while 5 is held.
  await button(page, 'Dial 6').hover({ force: true });
  await page.mouse.up();
  await button(page, 'Dial 4').press('Enter');
  await dial(page, '4');
  await expect(numberDisplay(page)).toHaveText('+44');

  await button(page, 'Delete last digit').hover();
  // The button stays down until the display is empty: a single hold has to delete all three
  // characters.
  await page.mouse.down();
  await expect(numberDisplay(page)).toHaveText('');
  await page.mouse.up();

  await setPhone(page, { clipboard: 'Tel. (303) 555-0188' });
  // A long press on the display opens the menu. Of the pasted text, "Tel." is dropped, while the
  // brackets, space and hyphen stay.
  await numberDisplay(page).click({ delay: 700 });
  await menuItem(page, 'Paste').click();
  await expect(numberDisplay(page)).toHaveText('(303) 555-0188');
  await button(page, 'Add contact').click();
  await expect(sheet(page, 'Keypad')).toBeHidden();
  // The contact form receives the number as the pad showed it.
  await expect(page.locator('input[value="(303) 555-0188"]')).toBeVisible();
});

test('a national number is read in the country chosen, until its line is chosen again', async ({
  page,
}) => {
  await openKeypad(page);
  await dial(page, '02079460312');
  await button(page, 'Choose line').click();
  await menuItem(page, 'Dialing country').click();
  // The wheel acts on whatever lies under the pointer, so a country is hovered first. 20,000
  // pixels overshoot the list and leave it at its last entry.
  await page.getByRole('radio', { name: 'Albania' }).hover();
  await page.mouse.wheel(0, 20_000);
  await expect(page.getByRole('radio', { name: 'Zimbabwe' })).toBeInViewport();
  await page.mouse.wheel(0, -400);
  await page.getByRole('radio', { name: 'United Kingdom (+44)' }).click();
  await expect(button(page, 'Open Nils Berg')).toBeVisible();

  // The digits are the same as before, but choosing the line again drops the country, so they no
  // longer lead to the British contact.
  await button(page, 'Choose line').click();
  await menuItem(page, 'Main').click();
  await expect(button(page, 'Open Nils Berg')).toBeHidden();
});

test("offline the pad says why it can't call, and numbers for the phone itself still leave", async ({
  page,
  sandbox,
}) => {
  const calls = placedCalls(page);
  await openKeypad(page);
  // Going offline stops new requests, and cutting the streams ends those already open, so that the
  // app notices the loss.
  await page.context().setOffline(true);
  await sandbox.turn('/streams/cut', {});
  await expect(page.getByText('Connect to place a call.')).toBeVisible();
  // A lone 9 leaves the key disabled; the next two digits make 911, which can be called without a
  // connection.
  await dial(page, '9');
  await expect(callKey(page)).toBeDisabled();
  await dial(page, '11');

  // While the system dialer fails, the app tells the person what to do instead. That attempt
  // leaves no entry in dialed, which holds a single 911 after the press that follows.
  await setPhone(page, { failing: ['openSystemDialer'] });
  await button(page, 'Use Vuvov for emergency calls').click();
  await expect(page.getByText(/^Use the system Vuvov app/)).toBeVisible();
  await setPhone(page, { failing: [] });
  await callKey(page).click();
  await expect.poll(() => onPhone(page, (phone) => phone.dialed)).toEqual(['911']);

  // Brazil's police, say, which the app doesn't know for an emergency number.
  await dial(page, '190');
  await expect(page.getByText('Connect to place a call.')).toBeHidden();
  await callKey(page).click();
  await expect.poll(() => onPhone(page, (phone) => phone.dialed)).toEqual(['911', '190']);
  // Both numbers went to the phone's own dialer, so nothing was posted to the service.
  expect(calls).toEqual([]);
});

test('a refused call comes back to the pad, and is told for that number alone', async ({
  page,
  sandbox,
}) => {
  const body = { error: 'This line cannot call that number.' };
  // Holding the refusal for a second gives the pad time to make way for the call, so that it
  // really has to come back.
  await sandbox.turn('/faults', { path: '/v1/calls', status: 403, body, delayMs: 1000 });
  await openKeypad(page);
  await dial(page, '2025550164');
  // Where a key lies before the call. The returning pad must put it in the same place although an
  // alert has been added, and the poll allows for the sheet still moving.
  const keys = await button(page, 'Dial 1').boundingBox();
  await callKey(page).click();
  const refusal = sheet(page, 'Keypad').getByRole('alert');
  await expect(refusal).toHaveText(body.error);
  await expect.poll(() => button(page, 'Dial 1').boundingBox()).toEqual(keys);
  // An eleventh digit makes it another number, so the alert goes; deleting that digit restores the
  // refused number and the alert with it.
  await dial(page, '1');
  await expect(refusal).toBeHidden();
  await button(page, 'Delete last digit').click();
  await expect(refusal).toBeVisible();
});

test('a call from the pad that has no microphone leads to the settings', async ({ page }) => {
  await openKeypad(page);
  await setPhone(page, { microphone: 'blocked' });
  await dial(page, '2025550127');
  await callKey(page).click();
  await button(page, 'Allow microphone access in Settings.').click();
  // The phone keeps a list of the system pages it was asked to open, so a length of 1 means that
  // the button opened one.
  await expect.poll(() => onPhone(page, (phone) => phone.systemPages.length)).toBe(1);
});

test('the pad of a number in a text steps aside for its call', async ({ page, sandbox }) => {
  const from = '+12025550164';
  await sandbox.turn('/texts/receive', { from, text: 'Ring the shop on +1 303 555 0188' });
  // The route handler is the promise's own resolver: the request is caught and stays unanswered
  // until the test fulfills it, which leaves time to look at the call screen. With times: 1, a
  // later request would pass.
  const placing = new Promise<Route>((hold) => page.route('**/v1/calls', hold, { times: 1 }));
  await page.goto(conversationPath(from));
  await page.getByRole('link', { name: '+1 303 555 0188' }).click();
  await callKey(page).click();
  const pad = page.getByRole('heading', { name: 'Dial a number' });
  await expect(callScreen(page)).toBeVisible();
  await expect(pad).toBeHidden();

  const error = 'This line cannot call that number.';
  await (await placing).fulfill({ status: 403, json: { error } });
  // A count of 1 also fails when the refusal is told twice, say by the call screen and by a pad
  // still open under it.
  await expect(page.getByRole('dialog').getByText(error)).toHaveCount(1);
  // Leaving the call must not uncover the pad that it came from.
  await pressBack(page);
  await expect(pad).toBeHidden();
});

for (const [width, height] of [
  [320, 640],
  [915, 412],
  [780, 360],
] as const) {
  test(`the whole pad is in view at ${width} × ${height}`, async ({ page }) => {
    await page.setViewportSize({ width, height });
    await openKeypad(page);
    // The line choice, the first and last of the dialing keys and the call key stand for the whole
    // pad. The ratio of 0.99 tolerates a sliver lost to fractional sizes.
    for (const name of ['Choose line', 'Dial 1', 'Dial #', 'Call now']) {
      await expect(button(page, name)).toBeInViewport({ ratio: 0.99 });
    }
  });
}

test('the call key stays in view in low windows and in large type', async ({ page, sandbox }) => {
  const from = '+12025550164';
  await sandbox.turn('/texts/receive', { from, text: 'Ring the shop on +1 303 555 0188' });
  // Resizes the pad that is already open, so it must adapt without being opened again. The third
  // number is the font scale. It runs once on the pad opened from a text and once on the keypad
  // itself.
  async function expectCallKey() {
    for (const [width, height, fontScale] of [
      [360, 640, 1.5],
      [800, 360, 1],
      [640, 360, 1.5],
      [915, 412, 1],
    ] as const) {
      await page.setViewportSize({ width, height });
      await setPhoneType(page, fontScale);
      await expect(callKey(page)).toBeInViewport({ ratio: 1 });
    }
  }
  await page.goto(conversationPath(from));
  await page.getByRole('link', { name: '+1 303 555 0188' }).click();
  await expectCallKey();
  await openKeypad(page);
  await expectCallKey();
});

test('an incoming call takes the keypad away', async ({ page, sandbox }) => {
  // The ring has to wait until the device has reported its presence, and the wait starts before
  // the page opens because the report goes out as it loads.
  const present = page.waitForResponse('**/v1/devices/presence');
  await openKeypad(page);
  await present;
  await sandbox.turn('/calls/ring', { from: '+12025550119' });
  await expect(sheet(page, 'Keypad')).toBeHidden();
});

test('the cell is offered on its own line, tells a refusal and closes the sheet', async ({
  page,
  sandbox,
}) => {
  const calls = placedCalls(page);
  await openKeypad(page);
  // The cell button belongs to the main line: it goes when the other line is chosen and has to be
  // back for the steps below.
  await button(page, 'Choose line').click();
  await menuItem(page, 'London').click();
  await expect(cellButton(page)).toBeHidden();
  await button(page, 'Choose line').click();
  await menuItem(page, 'Main').click();

  const body = { error: 'Your cell is busy.' };
  // The fault hits one request, so the first press is refused and the second gets through.
  await sandbox.turn('/faults', { path: '/v1/calls', status: 409, body });
  await dial(page, '2025550164');
  await cellButton(page).click();
  await expect(sheet(page, 'Keypad').getByRole('alert')).toHaveText(body.error);
  await cellButton(page).click();
  await expect(sheet(page, 'Keypad')).toBeHidden();
  await expect(page.getByText('Answer your cell first.')).toBeVisible();
  // The refused attempt was recorded as calls[0], so the one that went through is calls[1].
  expect(calls[1]).toMatchObject({ ownerDelivery: 'cellular' });
});

test('the assistant is briefed from the keypad, and a lost answer makes one call', async ({
  page,
  sandbox,
}) => {
  const calls = placedCalls(page);
  await openKeypad(page);
  await brief(page, '2025550127', TASK);
  // On the compose page this button leads to the check page, where a button of the same name
  // places the call. That is why the tests with a brief press it twice.
  await start(page).click();
  await expect(page.getByRole('heading', { name: 'Before you call' })).toBeVisible();
  await pressBack(page);
  await expect(page.getByLabel('Assistant task')).toHaveValue(TASK);
  await pressBack(page);
  // The task isn't typed again. The request checked at the end still has to carry it, so it must
  // outlive a return to the keypad.
  await button(page, 'Ask your assistant to call this number').click();
  await start(page).click();

  // Twice the service makes the call but its answer is lost, so the app has to ask again. A set of
  // size 1 below means that the repeats carried one request id.
  await sandbox.turn('/faults', { path: '/v1/calls', lose: 'after', times: 2 });
  await start(page).click();
  await expect(page.getByText(CALLING)).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(calls.at(-1)).toMatchObject({ destination: '+12025550127', objective: TASK });
  expect(new Set(calls.map(({ requestId }) => requestId)).size).toBe(1);
});

test('offline, the assistant’s call is in doubt, and afterwards told as over', async ({
  page,
  context,
  sandbox,
}) => {
  await openKeypad(page);
  await brief(page, '2025550127', TASK);
  await start(page).click();
  const created: string[] = [];
  // The request does reach the service, which creates the call; then the connection goes and the
  // page sees a failure. Set up after the first press, since that one only opens the check page.
  await page.route('**/v1/calls', async (route) => {
    created.push((await (await route.fetch()).json()).id);
    await context.setOffline(true);
    await route.abort();
  });
  await start(page).click();
  await expect(page.getByText('The connection broke. Checking')).toBeVisible();
  // While the outcome is unknown, no second call can be started.
  await expect(start(page)).toBeDisabled();

  // The call ends while the page is offline, so the app can learn of it only after reconnecting.
  await sandbox.turn('/calls/hang-up', { callId: created[0] });
  await context.setOffline(false);
  await expect(page.getByText('Your call is already over.')).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(new Set(created).size).toBe(1);
});

test('on a slow network, the next call from Home goes out once the first is hung up', async ({
  page,
  sandbox,
}) => {
  const calls = placedCalls(page);
  await page.goto('/inbox');
  // One request is held for 20 seconds, so the first call is ended while still unanswered. The
  // second has to go out without waiting for that answer.
  await sandbox.turn('/faults', { path: '/v1/calls', method: 'POST', delayMs: 20_000 });
  const call = button(page, /^Call /);
  await call.first().click();
  await button(page, /^End/).click();
  await call.last().click();
  await expect.poll(() => calls.length).toBe(2);
  await expect(button(page, /^End/)).toBeEnabled();
});

for (const begun of ['on Home', 'in the search']) {
  test(`the assistant, sent to call from a conversation found ${begun}, leaves only Home open`, async ({
    page,
  }) => {
    await page.goto('/inbox');
    // Here the search is opened over Home, which leaves one more page to close at the end.
    if (begun === 'in the search') {
      await home(page).click();
      await page.getByRole('textbox', { name: 'Search' }).fill('Elena');
    }
    await homeRow(page, 'Elena Moretti').last().click();
    await button(page, 'More options').click();
    await menuItem(page, 'Ask assistant to call').click();
    await page.getByLabel('Assistant task').fill(TASK);
    await start(page).click();
    await start(page).click();
    await expect(page).toHaveURL(/\/inbox$/);
    // The address alone wouldn't reveal a page left underneath. There must be one Home in the
    // document, and a back press must find nothing to close, which it reports as false.
    await expect(home(page)).toHaveCount(1);
    expect(await pressBack(page)).toBe(false);
  });
}

test("an earlier call's summary is sent only when it is switched on", async ({ page, sandbox }) => {
  const calls = placedCalls(page);
  await page.goto('/call-details/call-dentist');
  await button(page, 'Ask assistant').click();
  await page.getByLabel('Assistant task').fill(TASK);
  // The refusal keeps the person on the check page, so the same brief can be sent again with the
  // context switched on.
  await sandbox.turn('/faults', { path: '/v1/calls', status: 409, body: { error: 'Not now.' } });
  await start(page).click();
  await start(page).click();
  await expect(page.getByText('Not now.')).toBeVisible();

  await button(page, 'Back').last().click();
  await page.getByRole('switch', { name: 'Include prior call context' }).click();
  // Read from the page, so the expected text below follows whatever summary the call has.
  const summary = await page.getByLabel('Context to share').inputValue();
  await start(page).click();
  await start(page).click();
  await expect(page.getByText(CALLING)).toBeVisible();
  await expect(page).toHaveURL(/\/inbox$/);
  // Compares both attempts in order: the refused one carries the bare task, the next adds the
  // heading and the summary after a blank line.
  expect(calls.map(({ objective }) => objective)).toEqual([
    TASK,
    `${TASK}\n\nContext the owner chose to share:\n${summary}`,
  ]);
});

test('the sheet that the check page leads to is closed once', async ({ page }) => {
  // Opened by its address, the check page has no call to check and gives way to the sheet where
  // one is set up.
  await page.goto('/assistant-call/check');
  await sheet(page, 'Assistant call').getByRole('button', { name: 'Tom Okafor' }).waitFor();
  // A single press must reach Home; a sheet opened twice would need another.
  await pressBack(page);
  await expect(page).toHaveURL(/\/inbox$/);
});

test('taking notes calls at once, without the check page', async ({ page }) => {
  const calls = placedCalls(page);
  await page.goto('/assistant-call/check');
  await sheet(page, 'Assistant call').getByRole('button', { name: 'Tom Okafor' }).click();
  await page.getByRole('radio', { name: 'Take notes' }).click();
  // One press is enough here, while a call with a brief takes two. No task was written, so the
  // request has no objective at all.
  await start(page).click();
  await expect(button(page, /^End/)).toBeEnabled();
  await expect(page).toHaveURL(/\/inbox$/);
  await expect(start(page)).toBeHidden();
  expect(calls).toHaveLength(1);
  expect(calls[0]).not.toHaveProperty('objective');
});

test('in need, the keypad hands over 911 whatever it held', async ({ page, sandbox }) => {
  const keypad = sheet(page, 'Keypad');
  let handedOver = 0;
  // Expects the keypad to be open and leaves it empty. The keys are pressed on top of what the pad
  // holds: after 91 the presses add up to 91911, yet 911 must be handed over.
  async function dialEmergency() {
    await dial(page, '911');
    await expect(button(page, 'Use Vuvov for emergency calls')).toBeVisible();
    await callKey(page).click();
    // The phone's list grows through the whole test, so the third round expects three entries of
    // 911.
    const all = Array(++handedOver).fill('911');
    await expect.poll(() => onPhone(page, (phone) => phone.dialed)).toEqual(all);
    await expect(numberDisplay(page)).toHaveText('');
  }

  const present = page.waitForResponse('**/v1/devices/presence');
  await openKeypad(page);
  await present;
  await dial(page, '91');
  const { id } = (await sandbox.turn('/calls/ring', { from: '+12025550119' })) as { id: string };
  await expect(keypad).toBeHidden();
  await sandbox.turn('/calls/hang-up', { callId: id });
  await expect(callScreen(page)).toBeHidden();
  await button(page, 'Keypad').click();
  // The half-typed number outlived the incoming call. The first round below starts from 91, the
  // second from an empty pad.
  await expect(numberDisplay(page)).toHaveText('91');
  await dialEmergency();
  await dialEmergency();

  await dial(page, '2025550119');
  // A full number is on the pad while the app goes to the background and returns.
  await onPhone(page, (phone) => phone.background());
  await onPhone(page, (phone) => phone.foreground());
  await dialEmergency();

  await dial(page, '2025550119');
  await button(page, 'Ask your assistant to call this number').click();
  await expect(start(page)).toBeVisible();
  await pressBack(page);
  await dialEmergency();

  await dial(page, '202');
  // The pad is closed with 202 on it, and a brief for somebody else is opened and left. The digits
  // must still be there afterwards.
  await pressBack(page);
  await page
    .getByRole('button', { name: /Elena Moretti/ })
    .first()
    .click();
  await button(page, 'Ask assistant to call Elena Moretti').click();
  await expect(start(page)).toBeVisible();
  await pressBack(page);
  await expect(start(page)).toBeHidden();
  await pressBack(page);
  await button(page, 'Keypad').click();
  await expect(numberDisplay(page)).toHaveText('202');
  await dialEmergency();

  // With the answer held back, the call is still being placed when its screen is minimized. The
  // pad then opens empty, and 911 must get through beside that call.
  await sandbox.turn('/faults', { path: '/v1/calls', method: 'POST', delayMs: 20_000 });
  await dial(page, '2025550164');
  await callKey(page).click();
  await button(page, 'Minimize call').click();
  await expect(keypad).toBeHidden();
  await button(page, 'Keypad').click();
  await expect(numberDisplay(page)).toHaveText('');
  await dialEmergency();
});
