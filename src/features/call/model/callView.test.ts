/*
 * Checks how an active call, its synced record and the caller's background combine into one view,
 * and which phone actions the view's answers reach. The tests share a live base call and a fixed
 * noon, so counts and dated wording do not depend on the day they run. Background is tested both
 * alone and passed through the view, and answers run against a phone that merely logs what it was
 * asked.
 */
import { dayMs } from '@/domain';
import { callLine } from '@/presentation';
import { ana, assistantOn, intake, noon, record, work } from '@/presentation/records.fixture';
import type { ActiveCall } from '@/voice';
import { previewCallView } from '../preview/previewCallView';
import { callerBackground, noteWording, type CallerRecords } from './callerBackground';
import { buildCallView, type CallViewInput } from './callView';
import { callViewActions } from './callViewActions';
import { withoutAccount } from './useCallView';

const live = record({ status: 'in-progress' });

/**
 * Builds a view from a connected call of the shown account. Fields in active are laid over the
 * base call, while input is spread last and replaces whole entries.
 */
function viewOf(active: Partial<ActiveCall>, input: Partial<CallViewInput> = {}) {
  return buildCallView({
    active: { ...live, voiceStatus: 'connected', ...active },
    actor: 'owner',
    speaker: false,
    line: callLine(work),
    caller: { shownAccount: true },
    ...input,
  });
}

describe('the call view', () => {
  test('the record wins over the active call, except where it says nothing', () => {
    // An undefined transport in the record is dropped, so "room" survives from the active call and
    // blocks the keypad. The record's false capture is a stated value and beats true.
    const synced = { ...live, capture: false, transport: undefined };
    const view = viewOf({ capture: true, transport: 'room' }, { record: synced });
    expect(view.recording).toMatchObject({ transcript: false, canChange: true });
    expect(view.keypadUnavailable).toBe('The keypad is not available on this call yet.');
  });

  test('a provisional call keeps its key, and names no call in its conversation', () => {
    // Both calls carry the voice key "sid", so the key holds when the record arrives. The strict
    // comparison would also fail on a callId that is present but undefined.
    const provisional = viewOf({ id: 'native:sid', voiceKey: 'sid' });
    const recorded = viewOf({ voiceKey: 'sid' }, { record: live });
    expect(provisional.key).toBe(recorded.key);
    expect(provisional.conversation).toStrictEqual({ number: ana, lineId: work.id });
    expect(recorded.conversation?.callId).toBe('call-1');
    expect(viewOf({}, { caller: { shownAccount: false } }).conversation).toBeUndefined();
  });

  test('a name that a stranger states is used once, and a contact’s never', () => {
    // For a stranger, the stated name and organization go into the title, which leaves only the
    // parcel as a fact. For a contact the title is the contact's own name, so the organization
    // stays among the facts.
    const told = intake({ caller_name: 'Iris Tan', organization: 'Bayside', details: 'A parcel' });
    expect(viewOf({ intake: told })).toMatchObject({
      remoteName: 'Iris Tan',
      identity: { title: 'Iris Tan · Bayside', caller: 'unknown' },
      context: { facts: ['A parcel'] },
    });
    expect(viewOf({ name: 'Ana', intake: told })).toMatchObject({
      remoteName: 'Ana',
      context: { facts: ['Bayside', 'A parcel'] },
    });
  });

  // "on" needs both the joined flag and the active status; either one alone gives "add", while
  // "joining" is decided by the status alone.
  test.each<[Partial<ActiveCall>, string]>([
    [{ assistantJoined: false, assistantStatus: 'joining' }, 'joining'],
    [assistantOn, 'on'],
    [{ assistantJoined: true, assistantStatus: 'off' }, 'add'],
    [{ assistantStatus: 'active' }, 'add'],
  ])('the assistant of %j is "%s"', (fields, presence) => {
    expect(viewOf(fields).assistant).toBe(presence);
  });

  test('only an ending that is the account’s name is cut off', () => {
    expect(withoutAccount({ name: 'Ana · Fox' }, 'Fox')).toBe('Ana');
    expect(withoutAccount({ name: 'Ana · Fox Lane' }, 'Fox')).toBe('Ana · Fox Lane');
    expect(withoutAccount({ name: 'Ana · undefined' }, undefined)).toBe('Ana · undefined');
  });
});

describe('the caller’s background', () => {
  // An hour before noon is still the same day, so this call counts both as an earlier call and as
  // a ring of today. The live call adds the second ring but is not earlier than itself, and the
  // other number adds nothing.
  const earlier = record({
    id: 'earlier',
    createdAt: noon - 3_600_000,
    intake: intake({ reason: 'About the keys' }),
  });
  const records: CallerRecords = {
    calls: [live, earlier, record({ id: 'other', destination: '+12025550100' })],
    lines: [],
    historicalLines: [work],
    hydrationState: 'cached',
  };

  test('counts this number’s earlier calls and finds its note', () => {
    expect(callerBackground(records, live, live, noon)).toMatchObject({
      earlierCalls: 1,
      ringsToday: 2,
      note: { text: 'About the keys' },
    });
  });

  test('a call is passed to the assistant only where it answers', () => {
    const rules = { ...records, routingSettings: { assistantEnabled: false } };
    const passes = (lines: CallerRecords['historicalLines']) =>
      viewOf({}, { caller: callerBackground({ ...rules, historicalLines: lines }, live, live) })
        .assistantTakesOver;
    // With the line known, the account's disabled assistant is seen and the call is not passed on.
    // With no lines the call counts as another account's, its settings are not applied, and the
    // view keeps its default of true.
    expect([passes([work]), passes([])]).toEqual([false, true]);
  });

  test('takes two callers who withhold their number for nobody known', () => {
    const destination = 'anonymous';
    // Every call now has the same destination text, so a plain comparison would take them for one
    // caller.
    const calls = records.calls.map((call) => ({ ...call, destination }));
    const caller = { ...live, destination };
    expect(callerBackground({ ...records, calls }, caller, caller, noon)).toEqual({
      shownAccount: true,
      groups: [],
      handled: false,
    });
  });

  test('claims no first call before the calls are read, and nothing of another account’s', () => {
    // Groups and the handled flag are given while the calls load; counts are left out instead of
    // being reported as zero.
    const loading = callerBackground({ ...records, hydrationState: 'loading' }, live, live, noon);
    expect(loading).toEqual({ shownAccount: true, groups: [], handled: false });
    expect(callerBackground({ ...records, historicalLines: [] }, live, live, noon)).toEqual({
      shownAccount: false,
    });
  });

  // Days are counted by the calendar: 23:59 on the day before is "yesterday" though only about
  // twelve hours have passed. Three days back gives a weekday, and seven gives a date, in either
  // order of day and month.
  test.each([
    [noon - 3_600_000, /^Ana told your assistant today: “Hi”$/],
    [new Date(2026, 2, 3, 23, 59).getTime(), /assistant yesterday: /],
    [noon - 3 * dayMs, /assistant on Sunday: /],
    [noon - 7 * dayMs, /assistant on (Feb 25|25 Feb): /],
  ])('a note is dated by calendar days', (at, wording) => {
    const { identity } = viewOf({ name: 'Ana Lima' });
    expect(noteWording({ text: 'Hi', at }, identity, noon)).toMatch(wording);
  });
});

describe('the answers to a request', () => {
  function phoneFor(view: ReturnType<typeof viewOf>) {
    const asked: unknown[][] = [];
    // Whatever method is read from this phone becomes an async function that logs its name and
    // arguments, so the log shows exactly which actions were reached and in what order.
    const phone = new Proxy({} as Parameters<typeof callViewActions>[1], {
      get:
        (_, name) =>
        async (...args: unknown[]) =>
          void asked.push([name, ...args]),
    });
    return { asked, actions: callViewActions(view, phone) };
  }

  test('an invitation is answered with its id and revision', async () => {
    const { asked, actions } = phoneFor(previewCallView('request'));
    // Each answer reaches the phone before its first wait, so the log keeps the order of this
    // list. "Not now" is sent as "handle", which does not end the call.
    await Promise.all([actions.join(), actions.listen(), actions.notNow()]);
    expect(asked).toEqual(
      ['join', 'listen', 'handle'].map((one) => [
        'respondCallJoin',
        'qa-call',
        'qa-request',
        one,
        3,
      ]),
    );
  });

  test('a ring is answered or ended, and can’t be listened to', async () => {
    // A ring has no invitation, so joining answers it and "not now" ends it. Listening rejects
    // before the phone is asked, which is why the log holds two entries.
    const { asked, actions } = phoneFor(viewOf({ ...assistantOn, voiceStatus: 'incoming' }));
    await Promise.all([actions.join(), actions.notNow()]);
    await expect(actions.listen()).rejects.toThrow('This invitation has ended.');
    expect(asked).toEqual([['answerCall'], ['endCall']]);
  });
});
