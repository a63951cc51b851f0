/*
 * Runs the whole phone against a simulated service, with Maya's family as the selected shared
 * account, and checks what is shown, what is sent and where it goes. Most tests open the family,
 * set a fault or let something happen at the service, act through the phone, then wait for the
 * view to settle. The service is started once for the file and reset after each test. Counting
 * requests by path shows what a screen can't: whether something went out twice, or to the wrong
 * account.
 */
import { simulatedPhone } from '@/platform/simulated/phone';
import { quote } from '../numbers/quote.fixture';
import { eventually, startPhones, type OpenPhone, type Phones } from '../phone.fixture';
import { FAMILY, inFamily, sentToFamily, show, untilShown } from './family.fixture';

const COACH = '+12025550136';
const NO_ACCOUNT = 'Choose an available account first.';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * Gives the phone only once the family has been selected through `show`, so tests start from the
 * shared view.
 */
async function openFamily<Seen>(person?: 'maya' | 'jonas', useView?: () => Seen) {
  const phone = await phones.open(person, useView);
  await show(phone, FAMILY);
  return phone;
}

/**
 * Reads `phone.vizez` anew at each call, which is what lets it be used inside `eventually`. A list
 * taken out beforehand would never change.
 */
const withText = (phone: OpenPhone, words: string) =>
  phone.vizez.messages.filter(({ text }) => text.includes(words));

test('the family shows only its own records, while Personal goes on beneath it', async () => {
  const phone = await openFamily();
  const { calls, messages, lines, threadClaims } = phone.vizez;
  expect(lines.map(({ id }) => id)).toEqual(['line-home']);
  // Calls and texts go into one set, so a single record from a Personal line would add a second id
  // and fail the test.
  expect(new Set([...calls, ...messages].map(({ lineId }) => lineId))).toEqual(
    new Set(['line-home']),
  );
  expect(messages.map(({ senderLabel }) => senderLabel)).toContain('Jonas Lindqvist · via Home');
  expect(threadClaims).not.toEqual([]);
  expect(phone.vizez).toMatchObject({ callParticipantId: 'creator:family', portOrders: [] });
  await expect(phone.vizez.startPort(COACH, '')).rejects.toThrow(
    'Switch to Personal to move a number.',
  );

  // Sent to Maya's own account while the family is on screen. Its arrival in `personal` proves
  // that Personal is still being read.
  await phones.turn('/texts/receive', { from: '+12025550119', text: 'Only for Maya' });
  await eventually(() =>
    expect(phone.vizez.personal?.messages.map(({ text }) => text)).toContain('Only for Maya'),
  );
  // Checked only after the text has arrived in Personal; earlier, its absence here would prove
  // nothing.
  expect(withText(phone, 'Only for Maya')).toEqual([]);

  await show(phone, 'account-maya');
  // With Maya's own account selected there is no Personal beneath it, so `personal` is undefined
  // and the text is found in the main list.
  expect(phone.vizez).toMatchObject({ personal: undefined, threadClaims: [] });
  expect(withText(phone, 'Only for Maya')).toHaveLength(1);
});

test('a text goes out once although the read after it fails', async () => {
  const phone = await openFamily();
  await phones.fault({ path: inFamily('/sync'), status: 500 });
  // Taken before the text is sent, to show below that the failed read leaves the list as it was.
  const { messages } = phone.vizez;
  await phone.vizez.sendMessage(COACH, 'We are coming');
  await eventually(() => expect(phone.vizez.error).toEqual(expect.any(String)));
  expect(phone.vizez).toMatchObject({ connected: true, messages });

  await phone.vizez.refresh();
  await eventually(() => expect(withText(phone, 'We are coming')).toHaveLength(1));
  // The failed read must not lead to a second post: the text shows once and was also sent once.
  expect(phones.times(sentToFamily('/messages'))).toBe(1);
  // Once the text has been read back, no pending id is left that a later text with the same words
  // could take up.
  expect(phone.vizez.pendingMessageId(COACH, 'We are coming', 'line-home')).toBeUndefined();
});

test('a text whose answer is lost is asked after, and not doubled by sending it again meanwhile', async () => {
  const phone = await openFamily();
  // The service acts on the request and only the answer is lost. Two losses cover both sends, or
  // one send and its first repeat.
  await phones.fault({ path: inFamily('/messages'), lose: 'after', times: 2 });
  const send = () => phone.vizez.sendMessage(COACH, 'Five minutes');
  // Both start before either has an answer, as with a double tap, and still only one text may
  // appear.
  await Promise.all([send(), send()]);
  await eventually(() => expect(withText(phone, 'Five minutes')).toHaveLength(1));
});

test('words whose answer is lost are asked after in their own account, though Personal is shown by then', async () => {
  const phone = await openFamily();
  // A held call that the assistant has answered gives the assistant's reply a live call to go to.
  const ring = { account: FAMILY, answeredBy: 'assistant', silent: true, hold: true };
  const { id: callId } = (await phones.turn('/calls/ring', ring)) as { id: string };
  // Taken while the family is shown, so these functions keep working for it after the switch to
  // Personal.
  const { sendMessage, sendAssistantReply } = phone.vizez;
  const given = [
    ['/messages', () => sendMessage(COACH, 'From the family')],
    ['/calls/assistant-reply', () => sendAssistantReply(callId, 'One moment')],
  ] as const;
  // The delay leaves 300 ms in which to change accounts before the answers are lost.
  for (const [path] of given)
    await phones.fault({ path: inFamily(path), delayMs: 300, lose: 'after' });
  const answers = given.map(([, give]) => give());
  // Both requests must have reached the service before the switch, or the test would be about
  // refused sends.
  await eventually(() => {
    for (const [path] of given) expect(phones.times(sentToFamily(path))).toBe(1);
  });
  await show(phone, 'account-maya');
  await Promise.all(answers);
  // Two each: the first request and the one that asks after it, both at the family's path although
  // Personal is shown.
  for (const [path] of given) expect(phones.times(sentToFamily(path))).toBe(2);
});

test('a text takes a conversation over once, though its answer is lost', async () => {
  const phone = await openFamily();
  const jonas = await phones.elsewhere('jonas');
  const theirs = { requestId: 'jonas-answers', lineId: 'line-home', to: COACH, text: 'Mine' };
  const answer = { ...theirs, takeOver: true };
  // Jonas answers first and so holds the conversation that Maya then writes into.
  expect(await jonas.post(sentToFamily('/messages'), answer)).toMatchObject({ status: 200 });
  const send = (takeOver: boolean) => phone.vizez.sendMessage(COACH, 'I can', undefined, takeOver);
  // Without the take-over the text is refused, and the code tells the caller who can then ask
  // whether to take over.
  await expect(send(false)).rejects.toMatchObject({ code: 'thread_claimed' });
  // Sooner than the next poll: the owner is asked to look at it.
  await eventually(() => expect(withText(phone, 'Mine')).toHaveLength(1), 2000);
  // Losing the answer makes the phone ask again, and the repeat must count as the same take-over,
  // not as a second text.
  await phones.fault({ path: inFamily('/messages'), lose: 'after', times: 2 });
  await send(true);
  await phone.vizez.refresh();
  await eventually(() => expect(withText(phone, 'I can')).toHaveLength(1));
});

test.each(['failed', 'sending_failed', 'delivery_failed'])(
  'a text answered "%s" is not taken for sent',
  async (status) => {
    const phone = await openFamily();
    await phones.turn('/texts/next', { account: FAMILY, status });
    // The service does answer here, so it is the status in the answer that has to make the send
    // fail.
    await expect(phone.vizez.sendMessage(COACH, `This is ${status}`)).rejects.toThrow();
    // The refused promise doesn't hide the text: it stays in the conversation once, with its
    // failed status.
    await eventually(() =>
      expect(withText(phone, `This is ${status}`)).toMatchObject([{ status }]),
    );
  },
);

test('nothing is sent from a line, or for an account, that is not the one shown', async () => {
  const phone = await openFamily();
  // Kept from the family's last drawing, like a button pressed just as the account changes.
  const family = phone.vizez;
  await expect(family.sendMessage(COACH, 'Hello', 'line-maya')).rejects.toThrow(
    'Choose a number assigned to you in this account.',
  );
  await show(phone, 'workspace:business');
  // Starts the record after the switch, so that the family's earlier reads don't count in the last
  // check.
  phones.begin();
  await expect(family.sendMessage(COACH, 'Hello')).rejects.toThrow(NO_ACCOUNT);
  await expect(family.renameLine('line-home', 'House')).rejects.toThrow(NO_ACCOUNT);
  // The error's name tells that no order went out, which is different from an order whose result
  // is unknown.
  await expect(family.purchaseNumber(quote(1))).rejects.toMatchObject({
    name: 'NumberPurchaseNotSubmitted',
  });
  await expect(family.addContact('Coach', COACH)).rejects.toMatchObject({ outcome: 'rejected' });
  // The refusals alone aren't enough: no request at all, not even a read, may have gone to the
  // family.
  expect(phones.reached().filter(({ path }) => path.startsWith(sentToFamily('/')))).toEqual([]);
});

test('a line is renamed although neither the answer nor the next reads come through', async () => {
  const phone = await openFamily();
  await phones.fault({ path: inFamily('/lines/label'), lose: 'after' });
  // With both ways of reading cut off once, the new label can't come from the first read after the
  // rename.
  for (const read of ['/workspace', '/sync']) {
    await phones.fault({ path: inFamily(read), lose: 'before' });
  }
  // Resolves although its answer was lost, so the rename is settled by asking again.
  await phone.vizez.renameLine('line-home', 'House');
  await eventually(() => expect(phone.vizez.lines).toMatchObject([{ label: 'House' }]));
  await phone.vizez.renameLine('line-home', 'Home');
});

test('a poll that brings nothing new redraws no view', async () => {
  // The view takes in the whole of `useWorkspace`, so a change anywhere in it would count as a
  // drawing.
  const phone = await openFamily('maya', () => phones.app.useWorkspace());
  // Lets the drawings that belong to opening come to an end before they are counted.
  await new Promise((resolve) => setTimeout(resolve, 500));
  const { drawings } = phone.view;
  phones.begin();
  await eventually(() => expect(phones.times(sentToFamily('/sync'))).toBe(1));
  await phone.workspaces.refresh();
  // A drawing caused by the poll could come a little after it, so the count waits 200 ms more.
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(phone.view.drawings).toBe(drawings);

  const { calls, messages } = phone.vizez;
  await phones.turn('/texts/receive', { account: FAMILY, from: COACH, text: 'Rain' });
  await phone.vizez.refresh();
  await eventually(() => expect(withText(phone, 'Rain')).toHaveLength(1));
  // `toBe` asks for the same array: a new text must not make the calls new as well.
  expect(phone.vizez.calls).toBe(calls);
  // Only the new text is a new object. The others keep their identity through the labelled copies
  // in `useSharedData`.
  expect(phone.vizez.messages.filter((text) => !messages.includes(text))).toHaveLength(1);
});

test('settings and number choices are saved in the family, and not in Personal', async () => {
  const phone = await openFamily();
  await phone.vizez.updateCallRecording((settings) => ({ ...settings, enabled: false }));
  await phone.vizez.setDoNotDisturb(true);
  await eventually(() =>
    expect(phone.vizez).toMatchObject({ doNotDisturb: true, callRecordingSaved: true }),
  );
  // Maya's own account is still read beneath the family, so a choice saved in the wrong place
  // would show here.
  expect(phone.vizez.personal?.doNotDisturb).toBe(false);

  const draft = { ...phone.vizez.numberDiscoveryDraft, label: 'Cottage' };
  // Saving takes two steps: `admit` takes the draft and gives back the function that is then
  // called to save it.
  await phone.vizez.numberDraftPersistence?.admit(draft)();
  await eventually(() => expect(phone.vizez.numberDiscoveryDraft.label).toBe('Cottage'));
  expect(phone.vizez.personal?.numberDiscoveryDraft.label).not.toBe('Cottage');
});

test('nothing is saved over settings that could not be read', async () => {
  const phone = await openFamily();
  const persona = { voice: 'cedar', tone: 'calm', defaultLanguage: 'pl' } as const;
  // Saved first, so that the last check can tell these choices from defaults written over them.
  await phone.vizez.updateAssistantPersona(persona);
  await show(phone, 'account-maya');
  // A thousand failures outlast all the polls, so the family never connects while the saves are
  // tried.
  await phones.fault({ path: inFamily('/sync'), status: 500, times: 1000 });
  phone.workspaces.select(FAMILY);
  // Neither connected nor loading: the reads have failed, and the settings shown are not known to
  // be the account's own.
  await eventually(() => expect(phone.vizez).toMatchObject({ connected: false, loading: false }));

  const { assistantPersona, routingSettings, numberDiscoveryDraft } = phone.vizez;
  const reconnect = 'Reconnect before changing your phone service.';
  // Each save starts from those shown values and would put them over the real ones if it went
  // through.
  for (const save of [
    () => phone.vizez.updateAssistantPersona({ ...assistantPersona, tone: 'warm' }),
    () => phone.vizez.updateRoutingSettings({ ...routingSettings, triageEnabled: false }),
    () => phone.vizez.updateContactGroups((groups) => groups),
    () => phone.vizez.saveNumberDiscoveryDraft(numberDiscoveryDraft),
  ]) {
    await expect(save()).rejects.toThrow(reconnect);
  }
  phones.begin();
  await phone.vizez.refresh();
  // The persona from the start comes back whole, so the refused saves left nothing behind.
  await eventually(() => expect(phone.vizez.assistantPersona).toEqual(persona));
});

test('a confirmed block list shows before a read has brought it', async () => {
  const phone = await openFamily();
  // Holds reads back for 600 ms, which leaves time to see the list from the receipt alone.
  await phones.fault({ path: inFamily('/sync'), delayMs: 600 });
  const blocked = { ...phone.vizez.callerBlockList, numbers: ['+12025550172'] };
  // Not awaited yet, because the list has to show while the save is still waiting for its refresh.
  const saving = phone.vizez.updateCallerBlockList(() => blocked);
  await eventually(() => expect(phone.vizez).toMatchObject({ callerBlockList: blocked }));
  expect(phone.workspaces.overview).not.toBeNull();
  await saving;
});

test('the service’s own notice stays dismissed, until there is another', async () => {
  const phone = await openFamily();
  // Called without a text, it takes the service's notice away.
  const say = async (text?: string) => {
    await phones.turn('/service-issue', { account: FAMILY, text });
    await phone.vizez.refresh();
  };
  const shows = (notice: string | null) =>
    eventually(() => expect(phone.workspace.visibleNotice).toBe(notice));
  await say('Texts are delayed today.');
  await shows('Texts are delayed today.');
  phone.actions.dismissNotice();
  await shows(null);
  // This read brings the same notice again, and the wait after it gives the notice time to come
  // back wrongly.
  await phone.vizez.refresh();
  await new Promise((resolve) => setTimeout(resolve, 100));
  await shows(null);
  // Another text counts as a new notice, although the one before it was dismissed in the same
  // account.
  await say('Calls are delayed today.');
  await shows('Calls are delayed today.');
  await say();
  await shows(null);
});

// Run for Personal and for the family, since each has its own source of errors behind the same
// notice.
test.each(['account-maya', FAMILY])(
  'in %s, only who closes the service’s notice has read it',
  async (account) => {
    const phone = account === FAMILY ? await openFamily() : await phones.open();
    const text = 'Calls may fail today.';
    const stays = async () => {
      await phone.vizez.refresh();
      await eventually(() => expect(phone.workspace.visibleNotice).toBe(text));
    };
    await phones.turn('/service-issue', { account, text });
    await stays();
    phone.actions.navigate('Numbers');
    await stays();
    phone.actions.setDestination('12');
    await phone.actions.startCallFromSheet();
    await stays();
    // The phone's own notice lies over the service's. The first dismissal closes just that one,
    // and the second closes the service's.
    phone.actions.setNotice('Your call is already over.');
    await eventually(() => expect(phone.workspace.visibleNotice).toMatch(/already over/));
    phone.actions.dismissNotice();
    await stays();
    phone.actions.dismissNotice();
    await phone.vizez.refresh();
    await eventually(() => expect(phone.workspace.visibleNotice).toBeNull());
    await phones.turn('/service-issue', { account });
  },
);

test('a read that is lost on the way back to the app takes nothing away', async () => {
  const phone = await openFamily();
  // Kept from before the phone goes to the background, to compare with what is left after the lost
  // read.
  const { lines, messages } = phone.vizez;
  simulatedPhone.background();
  // Set while the app is in the background, so that the read made on its return is already lost.
  await phones.fault({ path: inFamily('/sync'), lose: 'before', times: 1000 });
  simulatedPhone.foreground();
  await eventually(() => expect(phone.vizez.error).toEqual(expect.any(String)));
  expect(phone.vizez).toMatchObject({ connected: true, loading: false, lines, messages });
});

test('an account that was opened offline is read as soon as the phone is online', async () => {
  const phone = await phones.open();
  // The list of accounts must be there before the network goes, or there would be no family to
  // select.
  await eventually(() => expect(phone.workspaces.settled).toBe(true));
  simulatedPhone.network.set('NONE');
  await phones.fault({ path: '/v1/workspaces', lose: 'before' });
  phone.workspaces.select(FAMILY);
  await eventually(() => expect(phone.workspaces.error).toMatch(/^You're offline/));
  simulatedPhone.network.set('WIFI');
  // Nothing asks for a refresh here: the change to WIFI alone has to bring the family up.
  await untilShown(phone, FAMILY);
});

test('a removed member is back in their own account at the next poll', async () => {
  const phone = await openFamily('jonas');
  // Makes sure there is something to lose, so that the empty lists at the end mean something.
  expect(phone.vizez.messages).not.toEqual([]);
  expect(phone.vizez.numberDraftPersistence).toBeUndefined();

  // Maya removes him from another device, so his phone can learn of it only by reading.
  const maya = await phones.elsewhere('maya');
  const removal = await maya.post(`/v1/workspaces/${FAMILY}/commands`, {
    requestId: crypto.randomUUID(),
    expectedRevision: phone.workspaces.selected.revision,
    command: { type: 'remove_member', membershipId: 'family-jonas' },
  });
  expect(removal.status).toBe(200);
  await untilShown(phone, 'account-jonas');
  // None of the family's records stay behind in his own account, and the removal isn't shown to
  // him as an error.
  expect(phone.vizez).toMatchObject({ calls: [], messages: [], error: null });
});
