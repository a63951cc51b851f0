/*
 * Plays live calls from the first ring to the end and checks what the app shows of them. The
 * sandbox acts for the caller and the service, with its own clock and faults to order, while
 * onPhone reaches into the simulated phone for its audio, permissions and views. The page is
 * judged by its spoken names and by what is in the viewport. Whatever shows only briefly is
 * watched for before the action that brings it, and the watch is awaited afterwards.
 */
import type { Page } from '@playwright/test';
import { appLinkHost } from '../src/domain/accounts/appLinks';
import { conversationPath, demoNumber } from './conversations';
import { dial } from './dialer';
import { home } from './home';
import {
  answeredCall,
  awaitCalls,
  callButton,
  callScreen,
  callSwitch,
  longTranscript,
  ring,
  screenedCall,
} from './liveCall';
import type { PagePhone } from '../src/platform/simulated/inBrowser';
import { button } from './locators';
import { beginViewAnew, onPhone, presetPhone, setPhone } from './phone';
import { showAccount } from './settingsPages';
import { signedInPage } from './signedInPage';
import { expect, test } from './test';

test.use({ person: 'maya' });
// Runs before each test opens a page of the app; tests about a refused microphone change the
// setting later with setPhone.
test.beforeEach(({ page }) => presetPhone(page, { microphone: 'granted' }));

/**
 * A string matches any part of the group's name, whatever its case; a pattern can also pin the
 * start.
 */
const said = (page: Page, words: string | RegExp) =>
  callScreen(page).getByRole('group', { name: words });
/** It stays for a moment only, so it is looked for in every frame. */
const checkMark = (page: Page, timeout?: number) =>
  page.waitForFunction(
    () =>
      document.querySelector('[role=status]:is([aria-label="Call ended"], [aria-label^="Notes"])'),
    undefined,
    { timeout },
  );
/**
 * Only the start of the name is fixed, since a warning is added after it.
 */
const pill = (page: Page) => page.getByRole('button', { name: /^Return to call with Tom Okafor/ });

test('a call goes on without the app’s view, and the next view has it in hand', async ({
  page,
  sandbox,
}) => {
  await answeredCall({ page, sandbox });
  // Everything below is asked of the new view, so the timer and the switches show that it took
  // over the running call.
  await beginViewAnew(page);
  await expect(callScreen(page).getByRole('timer')).toBeVisible();
  await callSwitch(page, 'Mute').click();
  await expect(callSwitch(page, 'Mute')).toBeChecked();
  await callButton(page, 'End call').click();
  await expect(callScreen(page)).toBeHidden();

  await onPhone(page, (phone) => phone.closeView());
  await sandbox.turn('/calls/ring', { from: '+12025550164', hold: true, silent: true });
  // The phone must know of the call before a view opens, or the view might open to a phone at rest
  // and the test would prove less.
  await expect.poll(() => onPhone(page, (phone) => phone.voiceState().status)).toBe('incoming');
  await onPhone(page, (phone) => phone.openView());
  await callButton(page, 'Answer call').click();
  await expect(callScreen(page).getByRole('timer')).toBeVisible();
});

test('a contact’s call is answered, worked and ended into its conversation', async ({
  page,
  sandbox,
}) => {
  await ring({ page, sandbox }, { from: '+12025550138', room: false, silent: true });
  await expect(callScreen(page).getByRole('heading', { name: 'Linden School' })).toBeVisible();
  await expect(said(page, /^Linden told your assistant/)).toBeVisible();
  await callButton(page, 'Answer call').click();

  await callSwitch(page, 'Mute').click();
  await expect(callScreen(page).getByRole('img', { name: 'Muted' })).toBeVisible();

  // The switch is named after the current way of the sound, so the press below finds it only once
  // the earbuds have taken over.
  await onPhone(page, (phone) => phone.headset(true));
  await callSwitch(page, 'Audio, Earbuds').click();
  await page.getByRole('radio', { name: 'Speaker' }).click();
  await expect(callSwitch(page, 'Audio, Speaker')).toBeChecked();

  await callSwitch(page, 'Keypad').click();
  for (const digit of '4#') await callButton(page, `Send digit ${digit}`).click();
  // The array is built before the first resize, so its last entry is the size the test began with,
  // and the window ends as it started.
  for (const size of [smallWindows[0]!, ...halfScreens, page.viewportSize()!]) {
    await page.setViewportSize(size);
    for (const digit of '1#')
      await expect(callButton(page, `Send digit ${digit}`)).toBeInViewport({ ratio: 0.99 });
    await expect(page.getByRole('status', { name: 'Sent 4 #' })).toBeVisible();
  }
  // The keys 1 and # were only looked for in the loop above, so just the two pressed digits may be
  // here.
  expect([...(await onPhone(page, (phone) => phone.digits))]).toEqual(['4', '#']);
  // Back closes the keypad and not the call: the switches return with the mute still on.
  await onPhone(page, (phone) => phone.pressBack());
  await expect(callSwitch(page, 'Mute')).toBeChecked();

  // Listened for beforehand: the conversation soon opens the call's details over itself.
  const arrived = page.waitForURL(/conversation\/.*12025550138/);
  // The watch is listed first and so runs before the press. Begun after it, the watch could miss
  // the mark altogether.
  await Promise.all([checkMark(page), callButton(page, 'End call').click()]);
  await arrived;
  await expect(callScreen(page)).toBeHidden();
});

test('a second tap where Answer was leaves the call live', async ({ page, sandbox }) => {
  await ring({ page, sandbox }, { from: '+12025550164', silent: true });
  // It slides in, and takes a press only once it has been seen.
  await callButton(page, 'Answer call').click({ trial: true });
  // Measured while the button is still there, since the tap is aimed at a place and not at an
  // element.
  const answer = (await callButton(page, 'Answer call').boundingBox())!;
  const place = [answer.x + 60, answer.y + answer.height / 2] as const;
  // In the very drawing that brings End, which a slow machine may show before it has told of the tap.
  const reached = page.evaluate(async ([x, y]) => {
    const end = () => document.querySelector('[aria-label="End call"]');
    // Looks once a frame inside the page, so the question of what lies under the finger is settled
    // in the frame where End is first found.
    while (!end()) await new Promise(requestAnimationFrame);
    return end()!.contains(document.elementFromPoint(x, y));
  }, place);
  // The evaluation above is not awaited yet: it has to be watching when the tap lands.
  await page.touchscreen.tap(...place);
  expect(await reached).toBe(false);
  await callButton(page, 'End call').press('Enter');
  await expect(callScreen(page)).toBeHidden();
});

test('a call that the phone has put on hold for another says so', async ({ page, sandbox }) => {
  await answeredCall({ page, sandbox });
  await onPhone(page, (phone) => phone.hold(true));
  await expect(said(page, 'On hold')).toBeVisible();
  await callButton(page, 'Minimize call').click();
  // The pill has one place for both: the words while the call is held, and a running time such as
  // 0:07 once it is taken up again.
  await expect(pill(page)).toContainText('On hold');
  await onPhone(page, (phone) => phone.hold(false));
  await expect(pill(page)).toContainText(/\d:\d\d/);
});

/**
 * A test further up uses these sizes too, which works because test bodies run only after the whole
 * module has loaded.
 */
const smallWindows = [
  { width: 915, height: 412 },
  { width: 800, height: 360 },
  { width: 360, height: 640 },
  { width: 320, height: 640 },
];

const halfScreens = [
  { width: 360, height: 370 },
  { width: 360, height: 400 },
  { width: 412, height: 430 },
];

test('a small or turned window shows the caller, the warning and the buttons', async ({
  page,
  sandbox,
}) => {
  const wish = { from: '+12025550164', known: true, silent: true };
  // This combination brings up the failed carrier check, so the warning takes its room on the
  // screen beside the name and the buttons.
  await ring({ page, sandbox }, { ...wish, stirShaken: { attestation: 'C', validated: false } });
  // Up to a hundredth of an element may lie outside, which lets edges at parts of a pixel pass.
  const whole = { ratio: 0.99 };
  const name = callScreen(page).getByRole('heading', { name: 'Tom Okafor' });
  for (const size of smallWindows) {
    await page.setViewportSize(size);
    await expect(name).toBeInViewport(whole);
    await expect(said(page, /^Caller ID failed the carrier's check/)).toBeInViewport(whole);
    await expect(callButton(page, 'Answer call')).toBeInViewport(whole);
  }
  // In half a screen the name and both answers must fit; the warning is not asked for here.
  for (const size of halfScreens) {
    await page.setViewportSize(size);
    await expect(name).toBeInViewport(whole);
    for (const answer of ['Decline on this device', 'Answer call'])
      await expect(callButton(page, answer)).toBeInViewport(whole);
  }
  await page.setViewportSize({ width: 360, height: 740 });
  await onPhone(page, (phone) => phone.display.set({ fontScale: 1.3 }));
  await expect(callScreen(page).getByText(/^Decline stops ringing here/)).toBeInViewport(whole);
  // The scale stays until it is set again, and the sizes below are meant for normal type.
  await onPhone(page, (phone) => phone.display.set({ fontScale: 1 }));
  await callButton(page, 'Answer call').click();
  for (const size of [...smallWindows, ...halfScreens]) {
    await page.setViewportSize(size);
    await expect(name).toBeInViewport(whole);
    for (const control of [
      callSwitch(page, 'Mute'),
      ...['More', 'End call'].map((label) => callButton(page, label)),
    ])
      await expect(control).toBeInViewport(whole);
  }
  // The loop left the window at its last size, 412 by 430, so large type is tried in half a
  // screen.
  await onPhone(page, (phone) => phone.display.set({ fontScale: 1.5 }));
  await expect(callButton(page, 'End call')).toBeInViewport(whole);
});

test('a request can be joined in half a screen of large type', async ({ page, sandbox }) => {
  await screenedCall({ page, sandbox }, { room: false });
  // Set once, before the loop, as the scale outlasts each change of size.
  await onPhone(page, (phone) => phone.display.set({ fontScale: 1.5 }));
  for (const size of halfScreens) {
    await page.setViewportSize(size);
    await expect(callButton(page, 'Join')).toBeInViewport({ ratio: 0.99 });
  }
});

test('the question stays in view while its answer is typed', async ({ page, sandbox }) => {
  await screenedCall({ page, sandbox }, { room: false });
  await callButton(page, 'Reply').click();
  const field = page.getByLabel('Message for assistant to say');
  for (const height of [915, 640]) {
    await page.setViewportSize({ width: 360, height });
    await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 260 }));
    await expect(said(page, /^Needs you: /)).toBeInViewport({ ratio: 0.99 });
    await expect(field).toBeFocused();
    // The field has to begin above the keyboard: higher than 655 in the tall window and than 380
    // in the short one.
    expect((await field.boundingBox())!.y).toBeLessThan(height - 260);
  }
});

test('a minimized call shows the whole number on a small phone', async ({ page, sandbox }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await screenedCall({ page, sandbox }, { from: '+12025550177' });
  const wayBack = button(page, /^Return to call with /);
  const number = wayBack.getByText('(202) 555-0177');
  // Text wider than its box is cut off. This is a function because the pill is measured twice,
  // once incoming and once live, with other words beside the number.
  const isCut = () => number.evaluate((text) => text.scrollWidth > text.clientWidth);
  await callButton(page, 'Minimize call').click();
  await expect(wayBack.getByText('Incoming')).toBeInViewport({ ratio: 0.99 });
  expect(await isCut()).toBe(false);
  await wayBack.click();
  await callButton(page, 'Join').click();
  // The pill is to be measured as that of a live call, so the call must be joined before it is
  // minimized again.
  await callButton(page, 'End call').waitFor();
  await callButton(page, 'Minimize call').click();
  expect(await isCut()).toBe(false);
});

test('the owner replies through the assistant', async ({ page, sandbox }) => {
  await screenedCall({ page, sandbox }, { room: false });
  await expect(page.getByRole('heading', { name: /^Dana Whitfield · Ridgeway/ })).toBeVisible();
  await expect(said(page, /^Needs you: Your bike needs new brake pads/)).toBeVisible();
  await expect(said(page, 'First call from this number. Carrier verified')).toBeVisible();

  await callButton(page, 'Reply').click();
  const field = page.getByLabel('Message for assistant to say');
  await field.fill('Go ahead with the pads.');
  // A ready-made reply goes out while the field holds a draft; the draft must outlast both this
  // and the way through the pill.
  await callButton(page, 'Reply: One minute').click();
  await expect(page.getByText('Passed to your assistant.')).toBeVisible();
  await callButton(page, 'Minimize call').click();
  await button(page, /^Return to call with /).click();
  await expect(field).toHaveValue('Go ahead with the pads.');
  await expect(said(page, /^Assistant.*in one minute/)).toBeVisible();
  await sandbox.turn('/clock', { ms: 3000 });
  await field.press('Enter');
  await expect(said(page, /^Assistant.*Go ahead with the pads/)).toBeVisible();
  // Only sending the draft itself empties the field.
  await expect(field).toHaveValue('');
});

test('the owner listens, is refused once, joins and is introduced', async ({ page, sandbox }) => {
  await screenedCall({ page, sandbox }, { room: false });
  await callSwitch(page, 'Listen').click();
  await expect(said(page, /^Listening, muted · Dana can't hear you/)).toBeVisible();

  const body = { error: 'The invitation has changed.' };
  // The fault is used up by one request: the first Join is refused with this text, the second gets
  // through.
  await sandbox.turn('/faults', { path: '/v1/calls/join', status: 409, body });
  await callButton(page, 'Join').click();
  await expect(callScreen(page).getByRole('alert')).toHaveText(body.error);
  // The wait starts before the press, so the button counts even if it is there only briefly.
  await Promise.all([callButton(page, 'Leave call').waitFor(), callButton(page, 'Join').click()]);
  await expect(said(page, /^So far: Your bike needs [^.]+ go-ahead\.$/)).toBeVisible();
  await expect(said(page, 'Assistant left · notes saved')).toBeVisible();
  await expect(callSwitch(page, 'Mute')).not.toBeChecked();
});

/**
 * Android's name for the page with one app's own settings, where a refused permission can be
 * given.
 */
const APP_SETTINGS = 'android.settings.APPLICATION_DETAILS_SETTINGS';

test('a call from Home that has no microphone leads to the settings, also at its next try', async ({
  page,
}) => {
  await page.goto('/inbox');
  await setPhone(page, { microphone: 'blocked' });
  const settings = button(page, /microphone access .*Settings$/);
  // The number is both the try and the count of settings pages opened so far: one after the first
  // round, two after the second.
  for (const opened of [1, 2]) {
    await button(page, /^Call /)
      .first()
      .click();
    await settings.click();
    await expect.poll(() => onPhone(page, (phone) => phone.systemPages.length)).toBe(opened);
    // By now it may be allowed there.
    await expect(settings).toBeHidden();
    // The next round presses a button of the app, so the app must have come back from the settings
    // first.
    await expect.poll(() => onPhone(page, (phone) => phone.appState.get())).toBe('active');
  }
});

test('a phone that rings on can be joined after its microphone was refused', async ({
  page,
  sandbox,
}) => {
  await screenedCall({ page, sandbox }, { room: false });
  await setPhone(page, { microphone: 'blocked' });
  await callButton(page, 'Join').click();
  await expect(callScreen(page).getByRole('alert')).toContainText('microphone access');
  await callButton(page, /microphone access .*Settings$/).click();
  // The whole list is compared, so the press must have opened this page, once, and nothing else.
  await expect.poll(() => onPhone(page, (phone) => phone.systemPages)).toEqual([APP_SETTINGS]);
  // The ringing call was not touched meanwhile; the same Join button now has to work.
  await setPhone(page, { microphone: 'granted' });
  await callButton(page, 'Join').click();
  await callScreen(page).getByRole('timer').waitFor();
});

test('an invitation is answered from the call’s details', async ({ page, sandbox }) => {
  const callId = await ring({ page, sandbox }, { answeredBy: 'assistant', room: false });
  await sandbox.turn('/clock', { ms: 7000 });
  await sandbox.turn('/calls/invite', { callId, ring: false });
  await sandbox.turn('/clock', { ms: 3000 });
  await page.goto(`/call-details/${callId}`);
  await button(page, 'Reply: One minute').click();
  await expect(page.getByText('Passed to your assistant.')).toBeVisible();

  const body = { error: 'The invitation has changed.' };
  // A slow answer is still heard.
  const late = { path: '/v1/calls/join', delayMs: 3500, status: 409, body };
  await sandbox.turn('/faults', late);
  // This refusal goes to the faulty path too and uses the fault up, so the Join further down
  // succeeds.
  await button(page, 'Not now').click();
  await expect(page.getByText(body.error)).toBeVisible();
  await page.getByRole('switch', { name: 'Listen' }).click();
  await callButton(page, 'Join').click();
  await expect(said(page, /^So far: /)).toBeVisible();
});

test('a room call switches its recording and takes the assistant in', async ({ page, sandbox }) => {
  await answeredCall({ page, sandbox });
  await expect(callSwitch(page, 'Keypad')).toBeDisabled();
  // The switch starts out on, so this press turns the recording off and the next turns it on
  // again. Each time the words on the screen must follow.
  await callSwitch(page, 'Recording').click();
  await expect(callSwitch(page, 'Recording')).not.toBeChecked();
  await expect(said(page, 'This call is being recorded')).toBeHidden();
  await callSwitch(page, 'Recording').click();
  await expect(said(page, 'This call is being recorded')).toBeVisible();

  await callButton(page, 'Ask assistant').click();
  await callButton(page, 'Assistant').click();
  await expect(page.getByRole('radio', { name: /^Take notes/ })).toBeChecked();
});

test('new words never pull down a reader of the long transcript', async ({ page, sandbox }) => {
  const callId = await answeredCall({ page, sandbox });
  const say = (text: string) => sandbox.turn('/calls/say', { callId, text });
  await longTranscript(sandbox, callId, 300);
  await callButton(page, 'Show the whole transcript, 300 turns').click();
  await expect(said(page, /Turn number 300\./)).toBeInViewport();
  const drawn = () => page.getByText(/^Turn number/).count();
  // Of 300 turns only those near the view are in the page. A list that drew them all would give
  // 300 here.
  expect(await drawn()).toBeLessThan(50);

  // Earlier turns are drawn above the reader, who keeps the place.
  const list = said(page, 'Live transcript');
  // The wheel acts on whatever lies under the pointer, so the pointer has to be over the list.
  await list.hover();
  const beforeReading = await drawn();
  await page.mouse.wheel(0, -580);
  await expect.poll(drawn).toBeGreaterThan(beforeReading);
  // A turn a little above the end marks where the reader is. It must still be in view after new
  // words arrive.
  const place = said(page, /Turn number 290\./);
  await expect(place).toBeInViewport();
  await say('The newest words.');
  // Attached and not in view: the words are there, but below the place that is being read.
  await expect(said(page, /The newest words/)).toBeAttached();
  await expect(callButton(page, 'Latest')).toBeVisible();
  await expect(place).toBeInViewport();

  await callButton(page, 'Latest').click();
  await expect(said(page, /The newest words/)).toBeInViewport();
  await say('And these follow.');
  // After Latest the list follows again, so further words come into view by themselves and the
  // button goes.
  await expect(said(page, /And these follow/)).toBeInViewport({ ratio: 0.9 });
  await expect(callButton(page, 'Latest')).toBeHidden();
});

test('in large type the call’s column follows the newest words', async ({ page, sandbox }) => {
  const callId = await answeredCall({ page, sandbox });
  await onPhone(page, (phone) => phone.display.set({ fontScale: 1.5 }));
  await longTranscript(sandbox, callId, 20);
  // The column must be at its end before more is said, since only then does the check below show
  // that it follows.
  await expect(said(page, /Turn number 20\./)).toBeInViewport();
  await sandbox.turn('/calls/say', { callId, text: 'The newest words.' });
  await expect(said(page, /The newest words/)).toBeInViewport({ ratio: 0.9 });
});

test('in large type the notes on a call that was joined can be scrolled to', async ({
  page,
  sandbox,
}) => {
  await screenedCall({ page, sandbox }, { room: false });
  await onPhone(page, (phone) => phone.display.set({ fontScale: 1.5 }));
  await callButton(page, 'Join').click();
  await said(page, /^So far: /).hover();
  // Further than the column is long; the scrolling stops at its end, where the last lines must
  // show in full.
  await page.mouse.wheel(0, 2000);
  await expect(said(page, 'Assistant left · notes saved')).toBeInViewport({ ratio: 1 });
  await expect(callScreen(page).getByText(/^Recorded for you/)).toBeInViewport({ ratio: 1 });
});

test('a call that is dragged down goes on in its pill', async ({ page, sandbox }) => {
  await answeredCall({ page, sandbox });
  await callScreen(page).getByRole('heading', { name: 'Tom Okafor' }).hover();
  await page.mouse.down();
  // Eight moves on the way make this a drag that the page can follow, where a single one would be
  // a jump.
  await page.mouse.move(200, 400, { steps: 8 });
  await page.mouse.up();
  await expect(callScreen(page)).toBeHidden();

  const mute = page.getByRole('switch', { name: 'Mute' });
  // Only the next muting fails. The second press must work, which shows that the failure left the
  // switch usable.
  await onPhone(page, (phone) => phone.failNext('setMuted'));
  await mute.click();
  await button(page, 'Dismiss notice').click();
  await mute.click();
  await expect(mute).toBeChecked();

  await onPhone(page, (phone) => phone.warn('The connection is weak.'));
  await expect(pill(page)).toHaveAccessibleName(/needs attention: The connection is weak/);
  await pill(page).click();
  // The mute was set on the pill, so the full screen has to show the same state.
  await expect(callSwitch(page, 'Mute')).toBeChecked();
  // The comparison is exact and in order: the failed muting, shown as a notice, must not be among
  // what was announced.
  expect(await onPhone(page, (phone) => phone.announced)).toEqual([
    'Tom Okafor is calling',
    'The connection is weak.',
  ]);
});

test('a call that the owner moves to their tablet leaves the phone as it was', async ({
  page,
  sandbox,
  browser,
}) => {
  await answeredCall({ page, sandbox });
  // A second page signed in to the same sandbox plays the owner's other device.
  const tablet = await signedInPage(browser, sandbox);
  await tablet.goto(sandbox.url + conversationPath(demoNumber(164)));
  // It would leave for its conversation, which opens the call's details over itself.
  const showsAsEnded = checkMark(page, 10_000).then(Boolean, () => false);
  await button(tablet, 'Move call here').click();
  await expect(callScreen(page)).toBeHidden();
  await expect(button(page, /^View live call with Tom Okafor/)).toBeVisible();
  // False comes only after ten seconds without the mark, so this waits the time out before the
  // address is checked.
  expect(await showsAsEnded).toBe(false);
  await expect(page).toHaveURL(/\/inbox$/);

  // From the card the phone may fetch the call back, but it has no button to end what now runs on
  // the tablet.
  await button(page, /^View live call with Tom Okafor/).click();
  await expect(button(page, 'Move call here')).toBeVisible();
  await expect(button(page, 'End call')).toBeHidden();
  await tablet.close();
});

const elena = conversationPath(demoNumber(119));
/**
 * Acts as a tap on an alert does: the simulated phone is handed a link into the app, with the
 * conversation's path behind the inbox.
 */
const openElena = (page: Page) =>
  page.evaluate(`zandlePhone.tapAlert('https://${appLinkHost}/inbox${elena}')`);
/**
 * Gives false if neither Tom's conversation nor any call's details come up within four seconds,
 * which leaves time for a late change of page.
 */
const showsTom = (page: Page) =>
  page.waitForURL(/12025550164|call-details/, { timeout: 4000 }).then(
    () => true,
    () => false,
  );

test('a call that ended in a pocket takes nobody from what they come back for', async ({
  page,
  sandbox,
}) => {
  const callId = await answeredCall({ page, sandbox });
  await onPhone(page, (phone) => phone.background());
  // The call ends while the app is in the background, so a move to its conversation could still be
  // due when the owner returns.
  await sandbox.turn('/calls/hang-up', { callId });
  await expect(callScreen(page)).toBeHidden();
  await openElena(page);
  await expect(page.getByRole('textbox', { name: 'Reply to Elena' })).toBeVisible();
  expect(await showsTom(page)).toBe(false);
});

test('the details of a call stay closed for whoever leaves the app as they are due', async ({
  page,
  sandbox,
}) => {
  await answeredCall({ page, sandbox });
  const left = page.evaluate(async () => {
    // Waits inside the page and goes to the background at the first frame with the conversation's
    // address. Asked from the test, the step might come after the details had opened.
    while (!location.pathname.includes('12025550164')) await new Promise(requestAnimationFrame);
    (window as unknown as { zandlePhone: PagePhone }).zandlePhone.background();
  });
  await callButton(page, 'End call').click();
  // The app must have been left before the alert is tapped, or the tap would not be a return.
  await left;
  await openElena(page);
  await expect(page.getByRole('textbox', { name: 'Reply to Elena' })).toBeVisible();
  expect(await showsTom(page)).toBe(false);
});

test('a call that moves to the tablet while another account is shown doesn’t end either', async ({
  page,
  sandbox,
  browser,
}) => {
  await answeredCall({ page, sandbox });
  await callButton(page, 'Minimize call').click();
  // The screen is opened again from the pill with another account showing, so the call is moved
  // away under an account that is not the one it began with.
  await showAccount(page, 'Lindqvist family');
  await pill(page).click();
  const tablet = await signedInPage(browser, sandbox);
  await tablet.goto(sandbox.url + conversationPath(demoNumber(164)));
  const showsAsEnded = checkMark(page, 10_000).then(Boolean, () => false);
  await button(tablet, 'Move call here').click();
  await expect(callScreen(page)).toBeHidden();
  expect(await showsAsEnded).toBe(false);
  await tablet.close();
});

test('the card of a call that the assistant has keeps its height above a long page', async ({
  page,
  sandbox,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  // The sandbox holds the call, so it outlasts both page loads below and the card has to appear on
  // each page.
  await sandbox.turn('/calls/ring', { answeredBy: 'assistant', hold: true });
  for (const path of ['/cell-number', '/contact/contact-elena']) {
    await page.goto(path);
    await expect(button(page, /^View live call with/)).toBeInViewport({ ratio: 1 });
  }
});

test('a control that fails after minimizing says so in the notice', async ({ page, sandbox }) => {
  await answeredCall({ page, sandbox });
  const body = { error: 'Recording is not available.' };
  // Listened for before the press, as the request may be gone by the time anyone asks for it.
  const asked = page.waitForRequest('**/v1/calls/recording');
  let refuse!: () => void;
  // The executor runs at once, so refuse is set before the route below can need it.
  const minimized = new Promise<void>((resolve) => (refuse = resolve));
  await page.route('**/v1/calls/recording', async (route) => {
    // Keeps the answer back until the pill is up. Answered sooner, the refusal would be told on
    // the call's own screen and not in the notice.
    await minimized;
    await route.fulfill({ status: 409, json: body });
  });
  await callSwitch(page, 'Recording').click();
  await asked;
  await callButton(page, 'Minimize call').click();
  await pill(page).waitFor();
  refuse();
  await expect(page.getByRole('alert').filter({ hasText: body.error })).toBeVisible();
  // It lies on nothing that is needed meanwhile.
  await page.getByRole('button', { name: 'switch account' }).click({ trial: true });
  await home(page).click();
  // A trial press does all but press: it fails if something else would take the click. Only the
  // pill that is drawn counts.
  await pill(page).filter({ visible: true }).click({ trial: true });
});

test('a call on another device leads to its conversation', async ({ page, sandbox }) => {
  await ring({ page, sandbox }, { from: '+12025550164', answeredBy: 'another device' });
  // Started before the press, so a quick change of address isn't missed.
  const arrived = page.waitForURL(/conversation\/.*12025550164/);
  await button(page, 'View live call with Tom Okafor. On Tablet. Main').click();
  await arrived;
  const details = page.getByRole('dialog', { name: 'Tom Okafor' });
  await button(details, 'Move call here').click();
  await expect(callScreen(page).getByRole('timer')).toBeVisible();
  await expect(details).toBeHidden();
});

/**
 * Turns both outcomes into a value. The watch can then run alongside the test, and its timeout is
 * an answer instead of an unhandled failure.
 */
const showsCheckMark = (page: Page) =>
  checkMark(page, 2500).then(
    () => true,
    () => false,
  );

test('an end that is refused is told, and closes without the check mark', async ({
  page,
  sandbox,
}) => {
  await answeredCall({ page, sandbox });
  // A service that heard the leg go would end the call by itself.
  await page.route('**/sandbox/line/reports', (route) => route.abort());
  const body = { error: 'Wait a moment, then try again.' };
  // The refusal comes half a second late, so there is a time in which the app has asked for the
  // end and doesn't know the outcome.
  await sandbox.turn('/faults', { path: '/v1/calls/end', status: 429, body, delayMs: 500 });
  const sawCheckMark = showsCheckMark(page);
  await callButton(page, 'End call').click();
  await expect(page.getByRole('alert').filter({ hasText: body.error })).toBeVisible();
  // The watch covers that half second and what follows, so a mark shown too early would be caught
  // as well.
  expect(await sawCheckMark).toBe(false);
  await expect(page).toHaveURL(/\/inbox$/);
});

test('a dropped call closes without the check mark, and opens nothing', async ({
  page,
  sandbox,
}) => {
  await answeredCall({ page, sandbox });
  const sawCheckMark = showsCheckMark(page);
  // The line is lost without anyone pressing End, so neither the mark nor the conversation may
  // follow.
  await onPhone(page, (phone) => phone.drop('The connection was lost.'));
  await expect(callScreen(page)).toBeHidden();
  expect(await sawCheckMark).toBe(false);
  await expect(page).toHaveURL(/\/inbox$/);
});

test('an end that fails while the call is being set up is unconfirmed', async ({
  page,
  sandbox,
}) => {
  await awaitCalls(page);
  await sandbox.turn('/calls/next', { outcome: 'no-answer', hold: true });
  // One refusal would not do if the app asks again; nine leave further tries without success too.
  await sandbox.turn('/faults', { path: '/v1/calls/end', status: 503, times: 9 });
  await button(page, 'Keypad').click();
  await dial(page, '2025550164');
  await button(page, 'Call now').click();
  // Ending must come while the other side still rings, as the case is a call that has not been
  // answered.
  await said(page, 'Ringing…').waitFor();
  // A service that heard the leg go would end the call by itself.
  await page.route('**/sandbox/line/reports', (route) => route.abort());
  await callButton(page, 'End call').click();
  await expect(said(page, 'Call end unconfirmed')).toBeVisible();
});

test('a call that Android has kept is ended from the notice', async ({ page, sandbox }) => {
  await answeredCall({ page, sandbox });
  // From here the simulated system holds on to its call, so the drop below leaves one behind and
  // the notice offers to end it.
  await setPhone(page, { keepsSystemCall: true });
  await onPhone(page, (phone) => phone.drop('The connection was lost.'));
  const notice = page.getByRole('alert').filter({ hasText: "Android didn't end the call." });
  await notice.getByRole('button', { name: 'End call' }).click();
  // The first try fails because the system still keeps the call. The notice has to stay with its
  // button, so that the second try can succeed once the call is let go.
  await expect(notice).toContainText("Couldn't end the call. Try again.");
  await setPhone(page, { keepsSystemCall: false });
  await notice.getByRole('button', { name: 'End call' }).click();
  await expect(notice).toBeHidden();
});
