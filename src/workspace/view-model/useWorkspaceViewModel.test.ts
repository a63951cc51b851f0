/*
 * Drives the workspace view model through a simulated phone and checks what its owner would see of
 * sheets, drafts, calls and notices. One set of phones serves the whole run and is reset after
 * each test, while each test starts on a newly opened phone with cleared mocks. Tests act through
 * `phone.actions`, delay or fail requests with `phones.fault`, and change the simulated world with
 * `phones.turn`. What follows from a render or a request is awaited with `shows`; drafts can be
 * read at once, because `draft` goes straight to their store.
 */
import { router } from 'expo-router';
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually, startPhones, type OpenPhone, type Phones } from '../phone.fixture';
import { FAMILY, show } from '../shared-accounts/family.fixture';

/**
 * Written in full with its country code, so that neither the chosen line nor a dial country has a
 * say in how it is read.
 */
const ELENA = '+12025550119';

let phones: Phones;
let phone: OpenPhone;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
beforeEach(async () => {
  jest.clearAllMocks();
  phone = await phones.open();
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * `phone.workspace` is read anew inside the callback, so each try sees the latest render. Only the
 * named fields are compared; others may hold anything.
 */
const shows = (fields: object) => eventually(() => expect(phone.workspace).toMatchObject(fields));
/**
 * The store belongs to the account and the workspace selected at that moment, so the same call
 * gives another draft after a switch.
 */
const draft = () => phone.workspace.drafts.store.get();

// Closing the view must not lose the words, but another account on the phone must neither see them
// nor leave them behind for a later sign-in.
test('what is being written outlives the view, but not the account', async () => {
  const words = { message: 'See you at', brief: 'Book a table', destination: '202' };
  phone.actions.setDestination(words.destination);
  phone.actions.setMessage(words.message);
  phone.actions.setBrief(words.brief);
  // The view is closed while the family account is shown, so the words have to survive a switch
  // and a closing together.
  await show(phone, FAMILY);
  phone.close();

  phone = await phones.open();
  await show(phone, 'account-maya');
  expect(draft()).toMatchObject(words);
  phone.close();
  phone = await phones.open('jonas');
  expect(draft()).toMatchObject({ message: '', brief: '', destination: '' });
  phone.close();
  // Jonas had the phone in between, and that alone has emptied the drafts: coming back does not
  // restore them.
  phone = await phones.open();
  expect(draft()).toMatchObject({ message: '', brief: '', destination: '' });
});

describe('sheets', () => {
  // Two separate checks keep a routed sheet from being pushed twice, one before it has mounted and
  // one after, and both are passed through here.
  test('a routed sheet is pushed once, and closing goes back only while it is in front', async () => {
    const { open, close, sheetRouteShown } = phone.actions;
    open('assistant');
    // Nothing has mounted yet, so it is the time of the last push, less than a second ago, that
    // stops this press.
    open('assistant');
    let focused = true;
    // Reporting the sheet as shown clears the time of the last push. The next press is stopped
    // because the uppermost entry is the same sheet and has the focus.
    sheetRouteShown({ sheet: 'assistant', focused: () => focused });
    open('assistant');
    expect(jest.mocked(router.push).mock.calls).toEqual([['/assistant-call']]);

    // A message is no route: it lies over the assistant's screen, both are set at once, and the
    // title is that of the upper one.
    open('message');
    await shows({ sheet: 'message', sheetRoute: 'assistant', sheetTitle: 'New message' });
    // This takes away the message alone. The next close finds the routed sheet without focus and
    // must not send the router back from some other screen.
    close();
    focused = false;
    close();
    expect(router.back).not.toHaveBeenCalled();
    focused = true;
    close();
    expect(router.back).toHaveBeenCalledTimes(1);
    await shows({ sheet: null, sheetRoute: null, overlayOpen: false });
  });

  // Both ways lead to the keypad with the typed number intact, but only `open` sets `capture` back
  // to true.
  test('the keypad keeps the choices that a new call resets', () => {
    phone.actions.setDestination('202');
    phone.actions.setCapture(false);
    phone.actions.openDialer();
    expect(draft()).toMatchObject({ destination: '202', capture: false });
    phone.actions.open('dial');
    expect(draft()).toMatchObject({ destination: '202', capture: true });
  });

  // The change to a line that can text lasts as long as the message does, and the earlier line
  // comes back afterwards.
  test('a new message starts empty, on a line that can text', async () => {
    const voiceOnly = phone.vizez.lines.find(({ sms }) => !sms)!;
    phone.actions.chooseLine(voiceOnly.id);
    phone.actions.setDestination('202');
    await shows({ activeLine: voiceOnly });
    // The active line cannot text, so it is exchanged, and the selector leaves it out. The number
    // typed before is dropped as well.
    phone.actions.openFresh('message');
    await shows({ sheet: 'message', activeLine: { sms: true }, lineSelector: { purpose: 'text' } });
    expect(phone.workspace.lineSelector.lines).not.toContain(voiceOnly);
    expect(draft().destination).toBe('');
    // The keypad goes on with the line that it had.
    phone.actions.chooseLine('line-shop');
    // Closing restores the line from before the message, even though another one was chosen while
    // the message was open.
    phone.actions.close();
    await shows({ activeLine: voiceOnly });
  });

  // The line remembered for the time after a message belongs to the account in which the message
  // was begun. Setting it in another account would select a line which that account does not have.
  test('a new message that another account was chosen behind leaves that account its line', async () => {
    const personal = phone.workspaces.selected.id;
    await show(phone, FAMILY);
    phone.actions.openFresh('message');
    await show(phone, personal);
    const { selectedLineId } = phone.vizez;
    expect(phone.vizez.lines).toContainEqual(expect.objectContaining({ id: selectedLineId }));
    phone.actions.openConversation(ELENA);
    phone.actions.open('message');
    await shows({ sheet: 'message' });
    // With no remembered line left over, neither opening the conversation nor the message may move
    // the selection.
    expect(phone.vizez.selectedLineId).toBe(selectedLineId);
  });

  // The same call is made twice, first with a sheet open and then without, so the open sheet is
  // the one thing that can hold the conversation back.
  test("a call's end opens its conversation, but not over a sheet", () => {
    phone.actions.open('message');
    phone.actions.returnToCallConversation(ELENA);
    expect(phone.bridge.conversation).not.toHaveBeenCalled();
    phone.actions.close();
    phone.actions.returnToCallConversation(ELENA);
    expect(phone.bridge.conversation).toHaveBeenCalledWith(
      ELENA,
      phone.vizez.selectedLineId,
      undefined,
    );
  });

  // Each account has its own draft store. A switch closes the sheet and shows the other store, and
  // nothing is copied between the two.
  test('what is written in one account stays there, and is still there on the way back', async () => {
    const { setDestination, setMessage, setBrief, open, openFresh } = phone.actions;
    open('assistant');
    setDestination(ELENA);
    setBrief('Ask about Sunday');
    setMessage('On my way');
    const written = { brief: 'Ask about Sunday', message: 'On my way' };
    // The switch is asked for only when the workspaces are at rest, so that no earlier load can
    // mix with it.
    await eventually(() => expect(phone.workspaces.settled).toBe(true));
    phone.workspaces.select('workspace:family', 'answered');
    await shows({ sheet: null, reviewWorkspaceIdentity: expect.stringMatching(/creator:family$/) });
    expect(draft()).toMatchObject({ destination: '', brief: '', message: '' });
    setMessage('Dinner is ready');

    phone.workspaces.returnToPreviousAccount();
    await eventually(() => expect(draft()).toMatchObject(written));
    // A fresh assistant call keeps what was written, its destination included, whereas a fresh
    // message starts without one.
    openFresh('assistant');
    expect(draft()).toMatchObject({ ...written, destination: ELENA });
  });

  // The workspace identity changes twice here, on the switch and when the overview arrives. Only
  // the first may reset the sheet.
  test('what is typed in another account before its overview has come stays', async () => {
    await eventually(() => expect(phone.workspaces.settled).toBe(true));
    // Half a second of delay leaves time to type while the identity still ends in `loading`.
    await phones.fault({ path: '/v1/workspaces/:id', delayMs: 500, times: 3 });
    phone.workspaces.select('workspace:business');
    await shows({ reviewWorkspaceIdentity: 'account-maya:workspace:business:loading' });
    phone.actions.open('dial');
    phone.actions.setDestination('202');
    phone.actions.setQuery('Ana');
    // Once the overview is there the identity is a new one, yet sheet, query and number must be as
    // they were typed.
    await shows({ reviewWorkspaceIdentity: expect.not.stringMatching(/loading$/) });
    await shows({ sheet: 'dial', query: 'Ana' });
    expect(draft().destination).toBe('202');
  });
});

// The question waits while a screen's own form is open and returns when that closes, so hiding it
// must not count as an answer.
test('the question about recordings covers no keypad, and nothing offline', async () => {
  await phones.turn('/recording-notice/withdraw', { account: FAMILY });
  await show(phone, FAMILY);
  await shows({ recordingSetupVisible: true });
  // The returned function closes the form again. Until then `screenForm` is set, which the view
  // model treats like an open sheet.
  const closeKeypad = phone.actions.openScreenForm();
  await shows({ recordingSetupVisible: false });
  closeKeypad();
  await shows({ recordingSetupVisible: true });
  await phones.cutOff();
  await eventually(() => expect(phone.workspace.recordingSetupVisible).toBe(false));
});

describe('calls', () => {
  // A blank and an emergency number are turned down on the phone itself: the result is null,
  // `busy` is false again and no request has gone out.
  test.each([
    [' ', 'Enter a phone number to call.'],
    ['911', expect.stringContaining('emergency')],
  ])('"%s" is not called, and the sheet stays with its reason', async (typed, formError) => {
    phone.actions.open('dial');
    phone.actions.setDestination(typed);
    expect(await phone.actions.startCallFromSheet()).toBeNull();
    await shows({ sheet: 'dial', formError, busy: false });
    expect(phones.times('/v1/calls')).toBe(0);
  });

  // The refusal is delayed by 200 ms, so the sheet is already closed when it comes. A form error
  // would have no place to show then.
  test('a refusal that comes after its sheet was closed is the notice', async () => {
    const error = 'This line is busy.';
    await phones.fault({ path: '/v1/calls', status: 409, body: { error }, delayMs: 200 });
    phone.actions.askAssistant(ELENA);
    phone.actions.open('dial');
    const placed = phone.actions.startCallFromSheet('Ask about Sunday');
    // Closing comes before the await on purpose; afterwards the refusal would have found the sheet
    // still open.
    phone.actions.close();
    expect(await placed).toBeNull();
    await shows({ sheet: null, formError: null, visibleNotice: error });
  });

  // The offline sentence is kept in three places, the notice, the form error and a page's own
  // error, and has to leave all of them.
  test('once the phone is online again, nothing says that it is offline', async () => {
    const offline = "You're offline. Reconnect and try again.";
    // A second view runs only `usePageError`. Its value is a pair: the sentence at index 0 and the
    // function that reports one at index 1.
    const { view: page } = await phones.open('maya', phones.app.usePageError);
    await phones.fault({ path: '/v1/calls', lose: 'before', times: 10 });
    simulatedPhone.network.set('NONE');
    await phone.actions.callContact(ELENA);
    phone.actions.setFormError(offline);
    page.current[1](offline);
    await shows({ notice: offline, formError: offline });
    expect(page.current[0]).toBe(offline);
    simulatedPhone.network.set('WIFI');
    // On the way from one network to the next nobody could read it any sooner.
    await new Promise((resolve) => setTimeout(resolve, 2000));
    // Two seconds after the network came back the sentences still stand, so the removal waits for
    // longer than that.
    expect(phone.workspace).toMatchObject({ notice: offline, formError: offline });
    await shows({ notice: null, formError: null });
    await eventually(() => expect(page.current[0]).toBeUndefined());

    simulatedPhone.network.set('NONE');
    // Only the offline part is cut from a longer text. What failed is still true and stays: "Your
    // call was not placed."
    phone.actions.setNotice(`Your call was not placed. ${offline}`);
    simulatedPhone.network.set('WIFI');
    await shows({ notice: 'Your call was not placed.' });
  });

  // The same refusal comes twice, once with the form open and once after it was closed during the
  // wait, and each time it shows in one place only.
  test("a refusal is told on a screen's own form only while that is open", async () => {
    const error = 'This line is busy.';
    const refuse = () =>
      phones.fault({ path: '/v1/calls', status: 409, body: { error }, delayMs: 200 });
    phone.actions.setDestination(ELENA);
    await refuse();
    const closeForm = phone.actions.openScreenForm();
    await phone.actions.submitCall('Ask about Sunday');
    await shows({ formError: error, visibleNotice: null });
    await refuse();
    const placed = phone.actions.submitCall('Ask about Sunday');
    // The request is still under way for its 200 ms, so this decides where the refusal will be
    // told.
    closeForm();
    expect(await placed).toBeNull();
    await shows({ formError: null, visibleNotice: error });
  });

  // The second press must join the call that is being placed: both promises give the same
  // `callId`, and one request is counted.
  test('two presses have the assistant call once, and the task is over', async () => {
    phone.actions.askAssistant(ELENA);
    phone.actions.setBrief('Ask about Sunday');
    const press = () => phone.actions.startCallFromSheet('Ask about Sunday');
    const [placed, again] = await Promise.all([press(), press()]);
    expect([placed?.callId, phones.times('/v1/calls')]).toEqual([again?.callId, 1]);
    await shows({ notice: 'Your assistant is calling. Follow its progress on Home.', busy: false });
    expect(phone.workspace.assistantCalls[0]).toMatchObject({ name: 'Elena Moretti' });
    // A placed call ends the task, so number and brief are emptied for the next one.
    expect(draft()).toMatchObject({ destination: '', brief: '' });
    await phones.turn('/calls/hang-up', { callId: placed?.callId });
  });

  // The notice of a start has two ends: the call is over, or the owner has joined it and needs no
  // word of its progress.
  test.each([
    ['is over', '/calls/hang-up', {}],
    ['was taken over', '/calls/change', { change: { participation: 'owner_active' } }],
  ])('what was told of its start ends when the call %s', async (_, turn, wish) => {
    phone.actions.setDestination(ELENA);
    const placed = await phone.actions.startCallFromSheet('Ask about Sunday');
    await shows({ notice: expect.stringContaining('is calling') });
    // The notice is withdrawn only when a call that was seen live no longer is. Ending it before
    // it is in the list would leave nothing to notice.
    await eventually(() =>
      expect(phone.vizez.calls).toContainEqual(expect.objectContaining({ id: placed?.callId })),
    );
    await phones.turn(turn, { callId: placed?.callId, ...wish });
    await shows({ notice: null });
  });

  // The two ways of placing a call differ in what they leave: the sheet empties the number, while
  // `submitCall` keeps it in its international form.
  test.each([
    ['startCallFromSheet', ''],
    ['submitCall', '+442079460312'],
  ] as const)(
    'what was chosen for one call ends with it, and not what was chosen since: %s',
    async (place, destination) => {
      // Read as British, 020 7946 0312 loses its leading 0 and gets +44, which makes
      // +442079460312.
      phone.actions.setDestination('020 7946 0312');
      phone.actions.setDialCountry('GB');
      phone.actions.setRecordAudio(true);
      const placing = phone.actions[place]('Ask for a table');
      // This is chosen while the call is being placed, so it belongs to the time after it and must
      // outlast the clearing.
      phone.actions.setCapture(false);
      const placed = { id: (await placing)?.callId, destination: '+442079460312' };
      await eventually(() =>
        expect(phone.vizez.calls).toContainEqual(expect.objectContaining(placed)),
      );
      const left = { destination, dialCountry: null, recordAudio: null, capture: false };
      expect(draft()).toMatchObject(left);
    },
  );

  // The number is fixed by the line under which it was typed. With an American line, 773 555 0164
  // means +17735550164, and the London line must not turn it into a British one.
  test('a typed number stays who was meant when another line is chosen', async () => {
    const { actions } = phone;
    const chosen = async (lineId: string) => {
      actions.chooseLine(lineId);
      await shows({ activeLine: { id: lineId } });
    };
    // Britain has such a number, too.
    await chosen('line-maya');
    actions.setDestination('773 555 0164');
    await chosen('line-london');
    const placing = actions.startCallFromSheet();
    // The line changes once more while the call is being placed, and that must not alter the
    // number either.
    await chosen('line-maya');
    const placed = { id: (await placing)?.callId, destination: '+17735550164' };
    await eventually(() =>
      expect(phone.vizez.calls).toContainEqual(expect.objectContaining(placed)),
    );
    expect(draft().destination).toBe('');
    await phones.turn('/calls/hang-up', { callId: placed.id });
  });

  // With the country set to US the text makes no complete number, so there is nothing to hold on
  // to. A new line drops the chosen country and leaves the text as typed.
  test('what is no number yet is read where the chosen line is', () => {
    phone.actions.setDestination('020 7946 0312');
    phone.actions.setDialCountry('US');
    phone.actions.chooseLine('line-london');
    expect(draft()).toMatchObject({ destination: '020 7946 0312', dialCountry: null });
  });

  // No line has the id `gone`. Falling back to another one would call from a number that the owner
  // did not ask for, so the call is refused before a request is made.
  test('a line that was asked for is not exchanged for another', async () => {
    await phone.actions.callContact(ELENA, 'gone');
    expect(phones.times('/v1/calls')).toBe(0);
    await shows({ visibleNotice: 'Choose an active voice line assigned to you.', busy: false });
    phone.actions.dismissNotice();
    await shows({ noticeVisible: false });
  });

  // Two different reasons are told, one while a call is starting and one while it is on, and each
  // goes when it no longer holds.
  test('a press in the middle of a call, or of its start, says why nothing happens', async () => {
    await phones.fault({ path: '/v1/calls', delayMs: 300 });
    // It is not awaited, so the next press falls within the 300 ms of this start.
    const calling = phone.actions.callContact(ELENA);
    await phone.actions.callContact(ELENA);
    await shows({ notice: expect.stringContaining('being started') });
    await calling;
    await shows({ notice: null });
    await phone.actions.callContact(ELENA);
    await shows({ notice: 'End your current call first.' });
    simulatedPhone.dialed = [];
    // Both numbers are handed to the phone's own dialer, which a call in progress does not
    // prevent.
    await phone.actions.callContact('911');
    await phone.actions.callContact('100');
    expect(simulatedPhone.dialed).toEqual(['911', '100']);
    await phone.vizez.endCall();
    await shows({ notice: null });
  });

  // The app's call is gone before the system has let go of it. In between a new call is still
  // refused, and the notice leaves by itself when the system is done.
  test('a call refused while Android keeps the last one too long may be tried again after it', async () => {
    // The long ending applies to the first call; the shorter time is set again once that ending
    // has been asked for.
    simulatedPhone.endingMs = 4500;
    await phone.actions.callContact(ELENA);
    await phone.vizez.endCall();
    simulatedPhone.endingMs = 250;
    await eventually(() => expect(phone.vizez.activeCall).toBeNull());
    await phone.actions.callContact(ELENA);
    await shows({ notice: 'End your current call first.' });
    await shows({ notice: null });
  });

  // The first failure leaves a notice about its call. Unless the second replaced it, the owner
  // would read an old reason for a new failure.
  test('why the next call failed is told in place of what became of the last', async () => {
    simulatedPhone.audioFails = true;
    await phone.actions.callContact(ELENA);
    await shows({ visibleNotice: expect.stringContaining('audio'), callMinimized: false });
    simulatedPhone.audioFails = false;
    await eventually(() => expect(phone.vizez.activeCall).toBeNull());
    await phones.fault({ path: '/v1/calls/room', status: 500, body: { error: 'No room.' } });
    await phone.actions.callContact(ELENA);
    await shows({ visibleNotice: 'No room.' });
  });

  // Joining and ending both fail, so it is unknown whether the call still runs. That doubt must
  // not outlive the call on the device.
  test('a doubt about a call’s end goes with the call', async () => {
    for (const path of ['/v1/calls/room', '/v1/calls/end'])
      await phones.fault({ path, status: 503 });
    await phone.actions.callContact(ELENA);
    await shows({ visibleNotice: expect.stringContaining('could not confirm') });
    await phone.vizez.endCall();
    await shows({ noticeVisible: false });
  });

  // The summary is offered but left out until the owner includes it. A call from a line that is
  // now historical opens no sheet and gives a notice instead.
  test("from a call's details the assistant is offered its summary, unless its line is gone", async () => {
    const { calls, historicalLines } = phone.vizez;
    const isOld = (call: { lineId: string }) => call.lineId === historicalLines[0]?.id;
    const call = calls.find((one) => one.summary && !isOld(one))!;
    phone.actions.composeFromCall(call.id, 'assistant');
    expect(draft()).toMatchObject({
      destination: call.destination,
      followUpContext: call.summary,
      includeFollowUpContext: false,
    });
    // A failed call shows its failure where others have their summary.
    phone.actions.composeFromCall('call-nils-failed', 'assistant');
    expect(draft()).toMatchObject({ destination: '+442079460312', followUpContext: null });
    phone.actions.composeFromCall(calls.find(isOld)!.id, 'dial');
    await shows({ sheet: null, notice: expect.stringContaining('no longer available') });
  });

  // Three answers are told apart: a review with a session, a review without one, and null for an
  // id that is not among the calls.
  test('only an ended call with a caller’s message has a contact review', async () => {
    const withIntake = phone.vizez.calls.find(({ intake }) => intake)!;
    const without = phone.vizez.calls.find(({ intake }) => !intake)!;
    const { useCallReview } = phones.app;
    const { view } = await phones.open('maya', function useReviews() {
      return [useCallReview(withIntake.id), useCallReview(without.id), useCallReview('unknown')];
    });
    await eventually(() =>
      expect(view.current.map((review) => review && Boolean(review.session))).toEqual([
        true,
        false,
        null,
      ]),
    );
  });

  // Minimizing is bound to the key of one call, and coming back to the foreground clears that key.
  test('a minimized call shows in full again when the owner comes back to the app', async () => {
    await phone.actions.callContact(ELENA);
    await eventually(() => expect(phone.vizez.activeCall).toMatchObject({ name: 'Elena Moretti' }));
    // Its record tells the line, and is read while the call is already shown.
    await eventually(() =>
      expect(phone.vizez.activeCallOwner?.line?.id).toBe(phone.vizez.selectedLineId),
    );
    phone.actions.setCallMinimized(true);
    await shows({ callMinimized: true });
    simulatedPhone.background();
    simulatedPhone.foreground();
    await shows({ callMinimized: false });
    // The call is ended and awaited, so that none is left on the device when the test is over.
    await phone.vizez.endCall();
    await eventually(() => expect(phone.vizez.activeCall).toBeNull());
  });
});
