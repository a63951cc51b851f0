/*
 * Drives the details sheet of a call in a real browser: its recording, follow-ups, suggested
 * contact and transcript, and the ending or taking over of a live call. A test reaches the sheet
 * by an address, a card or a tapped link, and then works through a locator that is looked up anew
 * at each use, so it still holds after the sheet has closed and opened again. Sandbox turns set up
 * the service and the phone helpers set up the device. Faults, held routes and response waits have
 * to be in place before the press that sends the request.
 */
import type { Locator, Page, Route } from '@playwright/test';
import { appLinkHost } from '@/domain';
import { contactRow, field } from './contacts';
import { conversationPath, demoNumber, timelineShown } from './conversations';
import { homeRow } from './home';
import { answeredCall, callButton, callScreen, screenedCall } from './liveCall';
import { button } from './locators';
import { onPhone, presetPhone, pressBack, setPhone } from './phone';
import type { RunningSandbox } from './sandboxProcess';
import { showAccount } from './settingsPages';
import { expect, test } from './test';

test.use({ person: 'maya' });

/**
 * Other dialogs can be open at the same time, such as the question before a call is ended, so the
 * sheet is told apart by its drag handle.
 */
const sheetOf = (page: Page) =>
  page.getByRole('dialog').filter({ has: button(page, 'Drag handle') });

/**
 * Returns once the group that names the call's line is there, so callers start from a loaded sheet
 * and not from an empty frame. The address is loaded afresh, which drops whatever the page held in
 * memory, such as a running call.
 */
async function sheetAt(page: Page, path: string) {
  await page.goto(path);
  const sheet = sheetOf(page);
  await sheet.getByRole('group', { name: / line, / }).waitFor();
  return sheet;
}

const openDetails = (page: Page, callId: string) => sheetAt(page, `/call-details/${callId}`);

/** The link to a call opens its conversation, and the details over that. */
const openOverConversation = (page: Page, callId: string) => sheetAt(page, `/call/${callId}`);

/** The newest call's card in the conversation. */
const card = (page: Page, title: string) => button(page, new RegExp(`^${title}.* line, `)).last();

/**
 * Matches names like "Lucía Ferrándiz at 1:05: ...". Turns are buttons just while there is audio
 * to seek; once the audio is deleted, the same names are found on groups instead.
 */
const turns = (sheet: Locator) => button(sheet, / at \d+:\d\d: /);
/**
 * The pressed button is the turn being spoken. Since the locator is resolved at each use, it moves
 * on to the next turn as the recording plays.
 */
const speaking = (sheet: Locator) => sheet.getByRole('button', { pressed: true });

/**
 * Reads the first two m:ss times in the text as position and length in whole seconds: "1:05" and
 * "3:20" give 65 and 200. A time that is not there becomes NaN, which is neither greater nor less
 * than anything, so a poll that compares it goes on waiting.
 */
async function playhead(sheet: Locator): Promise<{ at: number; length: number }> {
  const text = await sheet.getByTestId('playhead-times').innerText();
  const [at = NaN, length = NaN] = [...text.matchAll(/(\d+):(\d\d)/g)].map(
    ([, minutes, seconds]) => 60 * Number(minutes) + Number(seconds),
  );
  return { at, length };
}

/**
 * Takes from and to as fractions of the track's width. A value above 1 lets go past the right end:
 * on a track 300 pixels wide, 1.04 is 12 pixels beyond it.
 */
async function drag(page: Page, track: Locator, from: number, to: number) {
  // Hovering scrolls the track into view first. The box is measured in window coordinates, so
  // measuring before that scroll would send the mouse to the wrong place.
  await track.hover();
  const { x, y, width, height } = (await track.boundingBox())!;
  await page.mouse.move(x + width * from, y + height / 2);
  await page.mouse.down();
  // The move is split into steps so that the page sees a pointer travelling with the button down,
  // as in a real drag, and not one jump.
  await page.mouse.move(x + width * to, y + height / 2, { steps: 12 });
  await page.mouse.up();
}

/**
 * Rings a call that the assistant answers and returns its id. The tests that use it end it or take
 * it over, so it has to be still running when the sheet opens.
 */
async function assistantOnCall(sandbox: RunningSandbox): Promise<string> {
  const call = await sandbox.turn('/calls/ring', { answeredBy: 'assistant', hold: true });
  return (call as { id: string }).id;
}

test('a recording plays from where the call begins, and a drag and a turn seek it', async ({
  page,
}) => {
  const sheet = await openDetails(page, 'call-zoe');
  const { length } = await playhead(sheet);
  await button(sheet, 'Play recording').click();
  await expect.poll(async () => (await playhead(sheet)).at).toBeGreaterThan(0);
  // Read just after the position left zero, so a small number shows that playback began at the
  // start of the call and not somewhere inside it.
  expect((await playhead(sheet)).at).toBeLessThan(6);
  expect((await playhead(sheet)).length).toBe(length);

  await drag(page, sheet.getByTestId('recording-track'), 0.1, 0.7);
  // The drag lets go at 0.7 of the length; the bound of 0.6 leaves room for times that are cut to
  // whole seconds.
  await expect.poll(async () => (await playhead(sheet)).at / length).toBeGreaterThan(0.6);

  // The second turn lies in the first half of the call, so pressing it has to bring the playhead
  // back from beyond 0.6 to below 0.5.
  await turns(sheet).nth(1).click();
  await expect(turns(sheet).nth(1)).toHaveAttribute('aria-pressed', 'true');
  expect((await playhead(sheet)).at / length).toBeLessThan(0.5);

  // Letting go past the end finishes the recording: the button offers to play again and the
  // position returns to 0, not to the full length.
  await drag(page, sheet.getByTestId('recording-track'), 0.5, 1.04);
  await expect(button(sheet, 'Play recording')).toBeVisible();
  expect((await playhead(sheet)).at).toBe(0);
});

test('a recording that was interrupted goes on where it was, once its owner says so', async ({
  page,
}) => {
  const sheet = await openDetails(page, 'call-lucia');
  // Nobody has pressed play here. The drag alone starts the recording, which the pause button then
  // shows.
  await drag(page, sheet.getByTestId('recording-track'), 0.1, 0.5);
  await expect(button(sheet, 'Pause recording')).toBeVisible();
  // This position is the floor for all three rounds below. It is not read again, so each round
  // proves that playback did not fall back behind the first drag.
  const { at, length } = await playhead(sheet);
  expect(at).toBeGreaterThan(length / 3);

  const staysPaused = async () => {
    await expect(button(sheet, 'Play recording')).toBeVisible();
    // One look could come before an unwanted restart. The second look, half a second later, shows
    // that the recording does not resume by itself.
    await page.waitForTimeout(500);
    await expect(button(sheet, 'Play recording')).toBeVisible();
  };
  const playsOn = async () => {
    await button(sheet, 'Play recording').click();
    await expect(button(sheet, 'Pause recording')).toBeVisible();
    // A recording that began again from 0 would fall short here, since the floor lies beyond a
    // third of the length.
    expect((await playhead(sheet)).at).toBeGreaterThanOrEqual(at);
  };
  await onPhone(page, (phone) => phone.background());
  await onPhone(page, (phone) => phone.foreground());
  await staysPaused();
  await playsOn();

  // The headset is connected first so that there is one to pull out; the pause is expected after
  // it has gone.
  await onPhone(page, (phone) => phone.headset(true));
  await onPhone(page, (phone) => phone.headset(false));
  await staysPaused();
  await playsOn();

  await onPhone(page, (phone) => phone.ring({ peerNumber: '+12025550164' }));
  // The call has to be on screen before it is dropped, or the recording might never have been
  // interrupted.
  await callScreen(page).waitFor();
  await onPhone(page, (phone) => phone.drop());
  await staysPaused();
  await playsOn();
});

test('the speaking turn is kept in view until the sheet is dragged', async ({ page }) => {
  const sheet = await openDetails(page, 'call-lucia');
  await drag(page, sheet.getByTestId('recording-track'), 0.1, 0.8);
  // The full ratio asks for the whole turn to be in view, not just an edge of it.
  await expect(speaking(sheet)).toBeInViewport({ ratio: 1 });
  // This call first shows 30 turns, so more than 50 means that the transcript was unfolded to
  // reach the turn at 0.8 of the recording.
  expect(await turns(sheet).count()).toBeGreaterThan(50);

  // A browser drops the wheel's turn while it still glides to the speaking turn.
  await expect(async () => {
    await page.mouse.wheel(0, -100_000);
    // Waits until a different turn is speaking, since the change of turn is the moment when the
    // view would follow. Looking earlier would prove nothing about whether it still does.
    const said = await speaking(sheet).getAttribute('aria-label');
    await expect(speaking(sheet)).not.toHaveAttribute('aria-label', said!);
    // The short limits here and below let a failed round end soon, so that the whole block is
    // repeated with a new turn of the wheel.
    await expect(button(sheet, 'Pause recording')).toBeInViewport({ timeout: 1000 });
    await expect(speaking(sheet)).not.toBeInViewport({ timeout: 1000 });
  }).toPass();
});

test('a card opens the details, and has the focus again when they close', async ({ page }) => {
  const sheet = await openOverConversation(page, 'call-elena');
  // The link has already opened the details, so they are closed first to reach the card
  // underneath.
  await page.keyboard.press('Escape');
  await expect(sheet).toBeHidden();
  await card(page, '(Incoming|Outgoing) call').click();
  await expect(sheet.getByRole('heading', { name: 'Elena Moretti' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(card(page, '(Incoming|Outgoing) call')).toBeFocused();
});

test('the details of a linked call stay closed when its caller is saved', async ({
  page,
  sandbox,
}) => {
  // The caller has to be a number without a contact, so that the conversation offers to add one.
  // The call is then hung up, so the details are those of a finished call.
  const call = (await sandbox.turn('/calls/ring', { from: demoNumber(199) })) as { id: string };
  await sandbox.turn('/calls/hang-up', { callId: call.id });
  const sheet = await openOverConversation(page, call.id);
  await page.keyboard.press('Escape');
  await expect(sheet).toBeHidden();
  await button(page, 'More options').click();
  await page.getByRole('menuitem', { name: 'Add contact' }).click();
  await field(page, 'Name').fill('Ada Quill');
  await button(page, 'Save').click();
  await button(page, 'Message Ada Quill').waitFor();
  // A hidden sheet passes the check at once, so the pause gives one that would open late, after
  // the caller's name has changed, the time to appear.
  await page.waitForTimeout(1500);
  await expect(sheet).toBeHidden();
});

test('a drag on a card’s voiceprint plays without opening the details', async ({ page }) => {
  await page.goto(conversationPath(demoNumber(133)));
  await timelineShown(page);
  await drag(page, page.getByTestId('recording-track'), 0.1, 0.3);
  // Checked before the sheet: the pause button proves that the drag reached the track, without
  // which a closed sheet would mean nothing.
  await expect(button(page, 'Pause recording')).toBeVisible();
  await expect(sheetOf(page)).toBeHidden();
});

test('a follow-up is added, marked done and reopened', async ({ page }) => {
  const sheet = await openDetails(page, 'call-elena');
  await button(sheet, 'Add follow-up').click();
  // Spaces alone count as no note, so saving stays disabled.
  await sheet.getByLabel('Follow-up note').fill('  ');
  await expect(button(sheet, 'Save follow-up')).toBeDisabled();
  await sheet.getByLabel('Follow-up note').fill('Send the photos');
  await button(sheet, 'Save follow-up').click();
  await button(sheet, 'Mark follow-up done').click();
  await expect(sheet.getByLabel('Follow-up: Send the photos, done')).toBeVisible();
  await button(sheet, 'Undo, reopen follow-up').click();
  await expect(sheet.getByLabel('Follow-up: Send the photos, to do')).toBeVisible();
});

test('a follow-up of a shared account says who sees it', async ({ page }) => {
  await page.goto('/inbox');
  // The account is chosen in the running page and the call reached through its row, because a
  // fresh load begins in Personal.
  await showAccount(page, 'Fox & Fern Studio');
  await homeRow(page, 'Owen Hale').click();
  await card(page, 'Assistant').click();
  await button(sheetOf(page), 'Add follow-up').click();
  const readers = 'Everyone in Fox & Fern Studio can see this note.';
  await expect(sheetOf(page).getByText(readers)).toBeVisible();
});

test('a half-written follow-up outlasts a call from the same person', async ({ page, sandbox }) => {
  // Listening starts before the page loads, or the answer could come and go unseen. It is awaited
  // before the call rings, so that the device has been reported by then.
  const present = page.waitForResponse('**/v1/devices/presence');
  const sheet = await openOverConversation(page, 'call-zoe');
  await present;
  await button(sheet, 'Add follow-up').click();
  await sheet.getByLabel('Follow-up note').fill('Send the pho');
  await sandbox.turn('/calls/ring', { from: demoNumber(133), hold: true, silent: true });
  await callButton(page, 'Answer call').click();
  // The timer shows that the call was really answered. Ending it sooner might not put the draft
  // through a whole call.
  await callScreen(page).getByRole('timer').waitFor();
  await callButton(page, 'End call').click();
  await expect(callScreen(page)).toBeHidden();
  await expect(sheet.getByLabel('Follow-up note')).toHaveValue('Send the pho');
});

test('a half-written follow-up is there to go back to once the assistant was sent to call', async ({
  page,
}) => {
  const sheet = await openOverConversation(page, 'call-elena');
  await button(sheet, 'Add follow-up').click();
  await sheet.getByLabel('Follow-up note').fill('Send the pho');
  await button(sheet, 'Ask assistant').click();
  await page.getByLabel('Assistant task').fill('Ask when she is at home.');
  await button(page, 'Start call').click();
  await button(page, 'Start call').click();
  // Sending the assistant leaves the conversation for Home, so the draft has to survive the page's
  // own navigation before going back brings it up again.
  await expect(page).toHaveURL(/\/inbox$/);
  await pressBack(page);
  await expect(sheet.getByLabel('Follow-up note')).toHaveValue('Send the pho');
});

test('a follow-up that is refused after the app’s view has ended stands in its form again', async ({
  page,
  sandbox,
}) => {
  const sheet = await openDetails(page, 'call-elena');
  await button(sheet, 'Add follow-up').click();
  await sheet.getByLabel('Follow-up note').fill('Send the photos');
  // The refusal is held for a second, which leaves time to close the view while the save is still
  // on its way.
  await sandbox.turn('/faults', { path: '/v1/calls/follow-up', status: 422, delayMs: 1000 });
  // Set up before the press and awaited after the view is closed, so that the refusal has arrived
  // by the time the view opens again.
  const refused = page.waitForResponse('**/v1/calls/follow-up');
  await button(sheet, 'Save follow-up').click();
  await onPhone(page, (phone) => phone.closeView());
  await refused;
  await onPhone(page, (phone) => phone.openView('/call-details/call-elena'));
  // No follow-up was stored, so the sheet offers to add one, and the form opens with the refused
  // text and not empty.
  await button(sheet, 'Add follow-up').click();
  await expect(sheet.getByLabel('Follow-up note')).toHaveValue('Send the photos');
});

test('a follow-up that another tab changed is saved at the second try', async ({
  page,
  context,
}) => {
  const sheet = await openDetails(page, 'call-lucia');
  await button(sheet, 'Edit follow-up').click();
  await sheet.getByLabel('Follow-up note').fill('Send two prints');
  const otherSheet = await openDetails(await context.newPage(), 'call-lucia');
  // The promise is fulfilled with the route itself, which leaves the request parked until the test
  // continues it. It applies once and to this tab alone, so the other tab's change and the second
  // try pass freely.
  const held = new Promise<Route>((hold) =>
    page.route('**/v1/calls/follow-up', hold, { times: 1 }),
  );
  await button(sheet, 'Save follow-up').click();
  // Waiting for the parked request makes sure that the save was sent before the other tab's
  // change, so it rests on a state that is out of date when it arrives.
  const save = await held;
  await button(otherSheet, 'Mark follow-up done').click();
  await expect(button(otherSheet, 'Undo, reopen follow-up')).toBeVisible();

  await save.continue();
  await expect(page.getByText('This follow-up changed on another device.')).toBeVisible();
  await button(page, 'Try again').click();
  // The second try joins both changes: the note typed here and the done mark set in the other tab.
  await expect(sheet.getByLabel('Follow-up: Send two prints, done')).toBeVisible();
});

test('a follow-up that another tab wrote first is not written over unseen', async ({
  page,
  context,
  sandbox,
}) => {
  const sheet = await openOverConversation(page, 'call-elena');
  await button(sheet, 'Add follow-up').click();
  await sheet.getByLabel('Follow-up note').fill('Send the photos');
  // A save that failed for another reason has told nobody of the other text.
  await sandbox.turn('/faults', { path: '/v1/calls/follow-up', status: 503 });
  await button(sheet, 'Save follow-up').click();
  await button(page, 'Try again').waitFor();
  const otherSheet = await openDetails(await context.newPage(), 'call-elena');
  await button(otherSheet, 'Add follow-up').click();
  await otherSheet.getByLabel('Follow-up note').fill('Ask about the house');
  await button(otherSheet, 'Save follow-up').click();
  // The first tab has to have received the other text before it saves again. The next save is then
  // made with a newer value at hand that its writer has not been shown in the form.
  await page.getByLabel('Follow-up: Ask about the house, to do').waitFor();

  await button(sheet, 'Save follow-up').click();
  await expect(page.getByText('This follow-up changed on another device.')).toBeVisible();
  // The other text must be in sight next to the draft before the second press, which then
  // knowingly replaces it.
  await expect(sheet.getByText('New value: Ask about the house')).toBeInViewport();
  await button(page, 'Try again').click();
  await expect(sheet.getByLabel('Follow-up: Send the photos, to do')).toBeVisible();
});

test('a suggested contact is corrected, saved and handed to the device', async ({ page }) => {
  const sheet = await openDetails(page, 'call-school');
  const save = button(sheet, 'Confirm and save in Zandle');
  await button(sheet, 'Review suggested contact').click();
  await sheet.getByLabel('Suggested contact name').fill('School office');
  // A changed name no longer matches the suggestion, so saving waits until the owner says that
  // this is a separate contact.
  await expect(save).toBeDisabled();
  await button(sheet, 'Save as a separate contact').click();
  await expect(save).toBeEnabled();
  // Changing the number takes that consent back, so it has to be given a second time before the
  // save.
  await sheet.getByLabel('Suggested contact phone number').fill('+1 202 555 0138');
  await expect(save).toBeDisabled();
  await button(sheet, 'Save as a separate contact').click();
  await save.click();
  await button(sheet, 'Open device contact editor').click();
  await expect(sheet.getByText('Saved in device Contacts.')).toBeVisible();
  // The device gets the number without the spaces it was typed with: "+1 202 555 0138" becomes
  // "+12025550138".
  expect(await onPhone(page, (phone) => phone.editedContacts)).toEqual([
    { name: 'School office', number: '+12025550138' },
  ]);
});

test('a refused contact says so in sight, and one whose answer was lost is saved once', async ({
  page,
  sandbox,
}) => {
  const sheet = await openOverConversation(page, 'call-hannah');
  await sandbox.turn('/faults', { path: '/v1/contacts', status: 422 });
  await button(sheet, 'Review suggested contact').click();
  await button(sheet, 'Confirm and save in Zandle').click();
  // The refusal must be wholly in view without scrolling, since it would otherwise look as if the
  // press had done nothing.
  await expect(sheet.getByText(/^Contact not saved\. /)).toBeInViewport({ ratio: 1 });

  // Here the service handles the save and just its answer is lost. Naming the method leaves
  // requests of other kinds to the same path alone.
  await sandbox.turn('/faults', { path: '/v1/contacts', method: 'POST', lose: 'after' });
  await button(sheet, 'Confirm and save in Zandle').click();
  await expect(sheet.getByText(/^Saved in Zandle\. /)).toBeVisible();
  await page.goto('/contacts');
  // One row shows that the save whose answer was lost was not stored a second time.
  await expect(contactRow(page, 'Hannah Brooks')).toHaveCount(1);
});

test('a long foreign call is paged through and translated', async ({ page }) => {
  const sheet = await openDetails(page, 'call-lucia');
  await expect(turns(sheet)).toHaveCount(30);
  await button(sheet, 'Show more of the transcript').click();
  // The first press adds 50 turns to the 30, and the full transcript adds the last 2. Showing
  // fewer goes straight back to 30, not one step.
  await expect(turns(sheet)).toHaveCount(80);
  await button(sheet, 'Show full transcript').click();
  await expect(turns(sheet)).toHaveCount(82);
  await button(sheet, 'Show fewer transcript turns').click();
  await expect(turns(sheet)).toHaveCount(30);
  await button(sheet, 'Translate transcript to English').click();
  await expect(sheet.getByText('English translation')).toBeVisible();
});

test('a failed update of the transcript scrolls nobody away', async ({ page, sandbox }) => {
  const sheet = await openDetails(page, 'call-lucia');
  const scroller = sheet.getByTestId('call-details');
  const place = () => scroller.evaluate(({ scrollTop }) => scrollTop);
  // The turn at index 20 is among the 30 shown at first, so nothing needs unfolding.
  await turns(sheet).nth(20).scrollIntoViewIfNeeded();
  const read = await place();
  // Makes sure that the reader is far down, or a jump to the top would hardly differ from staying
  // put.
  expect(read).toBeGreaterThan(1000);
  await sandbox.turn('/calls/change', {
    callId: 'call-lucia',
    change: { postCallStatus: 'failed' },
  });
  const warning = sheet.getByRole('alert');
  // Being in the page is enough. The test is about the reader not being taken to the warning.
  await warning.waitFor({ state: 'attached' });
  // An answer is scrolled to until the page has settled.
  await page.waitForTimeout(1500);
  // A greater value is allowed, because what is added above the reader can push the same text
  // further down.
  expect(await place()).toBeGreaterThanOrEqual(read);

  // On a fresh load the warning is there from the start, and the sheet still has to stay at its
  // top.
  await openDetails(page, 'call-lucia');
  await warning.waitFor({ state: 'attached' });
  await page.waitForTimeout(1500);
  expect(await place()).toBe(0);
});

test('a transcript is made again with new names', async ({ page }) => {
  const sheet = await openDetails(page, 'call-lucia');
  await button(sheet, 'Edit transcript speakers and context').click();
  await sheet.getByLabel('Lucía Ferrándiz speaker names').fill('Sra. Ferrándiz');
  await button(sheet, 'Regenerate transcript and summary').click();
  await expect(sheet.getByText('Updating the transcript and summary.')).toBeAttached();
  await button(sheet, 'Close transcript editor').click();
  await expect(sheet.getByText('Regeneration started.')).toBeVisible();
  // The new name has to appear on the turns themselves, not just in the editor's field.
  await expect(button(sheet, /^Sra\. Ferrándiz at /).first()).toBeVisible();
});

test('audio is deleted at the second try, and the transcript stays', async ({ page, sandbox }) => {
  const sheet = await openDetails(page, 'call-nils');
  await sandbox.turn('/faults', { path: '/v1/calls/call-nils/recording/delete', status: 409 });
  await button(sheet, 'Delete audio').click();
  await button(page, 'Delete').click();
  await expect(sheet.getByRole('alert')).toContainText('The audio could not be deleted.');
  // The test counts on the fault being spent on the first request, so the same two presses now go
  // through.
  await button(sheet, 'Delete audio').click();
  await button(page, 'Delete').click();
  await expect(sheet.getByText('The transcript and summary are still saved.')).toBeVisible();
  await expect(button(sheet, /^(Play recording|Delete audio)$/)).toHaveCount(0);
  // Without audio a turn has nothing to seek, so it is looked for as a group and no longer as a
  // button.
  await expect(sheet.getByRole('group', { name: / at \d+:\d\d: / }).first()).toBeVisible();
});

test('the assistant’s call is ended after a confirmation', async ({ page, sandbox }) => {
  const sheet = await openDetails(page, await assistantOnCall(sandbox));
  const question = page.getByRole('dialog', { name: /^End call with .+\?$/ });
  await button(sheet, 'End call').click();
  // Cancelling has to leave the call running: the button is still there for the second try.
  await button(question, 'Cancel').click();
  await button(sheet, 'End call').click();
  await button(question, 'End call').click();
  await expect(sheet.getByText('Follow-up', { exact: true })).toBeVisible();
  await expect(button(sheet, 'End call')).toBeHidden();
});

test('what a caller told before the owner joined is not called incomplete', async ({
  page,
  sandbox,
}) => {
  await presetPhone(page, { microphone: 'granted' });
  const callId = await screenedCall({ page, sandbox }, { room: false });
  await callButton(page, 'Join').click();
  await callScreen(page).getByRole('timer').waitFor();
  const told = page.getByText('As told by the caller. Not verified.', { exact: true });
  const sheet = await openDetails(page, callId);
  await expect(told).toBeVisible();
  await sandbox.turn('/calls/hang-up', { callId });
  // This button appears once the sheet knows that the call is over. Without the wait, the last
  // check could still be looking at the running call.
  await expect(button(sheet, 'Ask assistant')).toBeVisible();
  await expect(told).toBeVisible();
});

test('a takeover without a microphone leads to the settings', async ({ page, sandbox }) => {
  const sheet = await openOverConversation(page, await assistantOnCall(sandbox));
  await setPhone(page, { microphone: 'blocked' });
  await button(sheet, 'Take over call').click();
  await button(page, 'Settings').click();
  // Polled, since the press returns before the phone has necessarily been asked to open its
  // settings.
  await expect.poll(() => onPhone(page, (phone) => phone.systemPages.length)).toBe(1);
});

test('a takeover that fails is tried again from the conversation', async ({ page, sandbox }) => {
  const sheet = await openOverConversation(page, await assistantOnCall(sandbox));
  const body = { error: 'The call can’t be taken over just now.' };
  // The two seconds of delay keep the takeover pending long enough for the disabled button to be
  // seen before the refusal comes.
  await sandbox.turn('/faults', { path: '/v1/calls/takeover', delayMs: 2000, status: 409, body });
  await button(sheet, 'Take over call').click();
  await expect(sheet).toBeHidden();
  await expect(button(page, 'Taking over call')).toBeDisabled();
  await expect(page.getByText(body.error)).toBeVisible();
  await button(page, 'Try again').click();
  await expect.poll(() => onPhone(page, (phone) => phone.voiceState().status)).toBe('connected');
});

test('a takeover refused for another call is no longer offered once that is over', async ({
  page,
  sandbox,
}) => {
  await presetPhone(page, { microphone: 'granted' });
  // The owner's own call has to be running first, because it is the reason the takeover is
  // refused.
  const callId = await answeredCall({ page, sandbox });
  const screened = await assistantOnCall(sandbox);
  await button(callScreen(page), 'Minimize call').click();
  // The link is opened inside the running page. Loading its address would start the page afresh
  // and lose the call on it.
  await page.evaluate(`zandlePhone.tapAlert('https://${appLinkHost}/call/${screened}')`);
  await button(sheetOf(page), 'Take over call').click();
  const refusal = page.getByText('End your current call first.');
  await expect(refusal).toBeVisible();
  await sandbox.turn('/calls/hang-up', { callId });
  // The limit is short so that the refusal has to leave because the call ended, not because a
  // notice ran out some time later.
  await expect(refusal).toBeHidden({ timeout: 3000 });
});

test('a link leads to a call of a shared account, whose recording plays', async ({ page }) => {
  await page.goto('/inbox');
  await page.getByRole('button', { name: 'switch account' }).click();
  await page.getByRole('menu', { name: 'Accounts' }).getByText('Lindqvist family').click();
  // Waits for a row of the shared account, so that the link is tapped after the switch has taken
  // effect.
  await expect(homeRow(page, 'Ray’s Plumbing')).toBeVisible();
  // A fresh load would begin in Personal again.
  await page.evaluate(`zandlePhone.tapAlert('https://${appLinkHost}/call/call-plumber')`);
  const sheet = sheetOf(page);
  await button(sheet, 'Play recording').click();
  await expect.poll(async () => (await playhead(sheet)).at).toBeGreaterThan(0);
});

test('a link to a call of a shared account that is not shown leads there', async ({ page }) => {
  const sheet = await openOverConversation(page, 'call-plumber');
  await expect(button(sheet, 'Play recording')).toBeVisible();
  // A fresh load begins in Personal, so the account's name shows that the link itself switched to
  // the account that holds the call.
  await expect(page.getByText('Lindqvist family').first()).toBeVisible();
});

test('a link to an unknown call says that it is gone', async ({ page }) => {
  await page.goto('/call/unknown');
  await expect(page.getByText('This call is no longer available.')).toBeVisible();
  await button(page, 'Back to Home').click();
  await expect(page).toHaveURL(/\/inbox$/);
});

test('a call whose audio has left this device is ended from its details', async ({
  page,
  sandbox,
}) => {
  await presetPhone(page, { microphone: 'granted' });
  const callId = await answeredCall({ page, sandbox });
  // A service that heard the leg go would end the call by itself.
  await page.route('**/sandbox/line/reports', (route) => route.abort());
  await onPhone(page, (phone) => phone.drop('The connection was lost.'));
  await page.evaluate(`zandlePhone.tapAlert('https://${appLinkHost}/call/${callId}')`);
  const sheet = sheetOf(page);
  await expect(sheet.getByText('Audio disconnected on this device.')).toBeVisible();
  // The call still runs at the service although its audio here is gone, so ending it from the
  // sheet has to reach the service.
  await button(sheet, 'End call').click();
  await expect(sheet.getByText('Follow-up', { exact: true })).toBeVisible();
  await expect(button(sheet, 'End call')).toBeHidden();
});

test('a caller’s confirmed number is called back', async ({ page }) => {
  await presetPhone(page, { microphone: 'granted' });
  const sheet = await openOverConversation(page, 'call-hannah');
  await button(sheet, /^Call back Hannah.* · /).click();
  await expect(callScreen(page)).toBeVisible();
  await expect(sheet).toBeHidden();
});
