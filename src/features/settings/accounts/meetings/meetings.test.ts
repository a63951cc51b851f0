/*
 * Checks the people offered for meeting notes, the meeting history with its outcome texts, and the
 * request ids of repeated starts. One small address book with calls and a message feeds the search
 * cases. The dispatch cases run against a mocked start that fails once and then succeeds.
 */
import type { MeetingBotStatus } from '@/domain';
import { accountNames } from '@/presentation';
import { contact } from '@/presentation/records.fixture';
import { type MeetingBook, meetingChoices, meetingPeople } from './meetingChoices';
import { meetingHistory, meetingOutcome } from './meetingHistory';
import { dispatchMeetingNotes } from './meetingRequests';

/**
 * number(143) is +12025550143, so the last three digits are enough to tell numbers apart below.
 */
const number = (end: number) => `+12025550${end}`;
const call = (end: number, createdAt: number, lineId = 'main') => ({
  destination: number(end),
  name: '123',
  lineId,
  createdAt,
});

const lines = [
  { id: 'main', number: number(143), country: 'US' },
  { id: 'shop', number: number(149), country: 'US' },
];
/**
 * Papa has two numbers, Zoë stands in two entries that share 133, and Mom and Dad share 153. These
 * are the cases in which one person could be listed twice or two people be split.
 */
const contacts = [
  contact('Papa', { vizezNumbers: ['(202) 555-0112', number(113)] }),
  contact('Zoë', { vizezNumber: number(133) }),
  contact('My cell', { vizezNumber: '202 555 0150' }),
  contact('Mom', { vizezNumber: number(153) }),
  contact('Dad', { vizezNumber: number(153) }),
  contact('Zoë Lind', { vizezNumbers: [number(133), number(134)], source: 'Phone' }),
];

/**
 * The calls at time 9 would come first if they counted: 183 is on a line that isn't in `lines`,
 * and 191, 107 and 149 are the owner's own numbers. Papa was called on 112 at 1 and wrote from 113
 * at 3, so 113 on the shop line wins.
 */
const book: MeetingBook = {
  account: { vizezNumber: number(191) },
  lines,
  historicalLines: [{ number: number(107) }],
  contacts,
  names: accountNames({ contacts, lines }),
  calls: [
    call(112, 1),
    call(158, 2),
    call(183, 9, 'old'),
    call(191, 9),
    call(107, 9),
    call(149, 9),
  ],
  messages: [{ incoming: true, from: number(113), to: number(149), lineId: 'shop', createdAt: 3 }],
};

// The empty query lists Papa (3) before 158 (2). '55-50 112' matches Papa's older number, yet the
// target is still 113.
test.each([
  ['', ['Papa shop 113', '(202) 555-0158 main 158']],
  [' ZO ', ['Zoë Lind main 133']],
  ['0134', ['Zoë Lind main 133']],
  ['mom', ['Dad, Mom main 153']],
  ['55-50 112', ['Papa shop 113']],
  ['cell', []],
  ['0183', []],
])("'%s' finds %j: each person once, by their newest word, and never the owner", (query, found) => {
  // 150 is the number of "My cell"; passed here, it keeps that contact out, so 'cell' finds
  // nobody.
  const choices = meetingChoices(meetingPeople(book, [number(150)]), query);
  expect(
    choices.map(({ name, target }) => `${name} ${target.lineId} ${target.peer.slice(-3)}`),
  ).toEqual(found);
});

test('the history has each meeting that is over once, also one known only by its call', () => {
  const bot = (id: string, status: MeetingBotStatus, createdAt: number) => ({
    id,
    callId: `call-${id}`,
    meetingUrl: '',
    status,
    createdAt,
  });
  const callOf = (botId: string) => ({
    ...call(112, 2),
    id: `call-${botId}`,
    meeting: { botId, url: '', status: 'done' as const },
  });
  // 'done' is known by its bot and its call but appears once, 'live' is still recording although
  // its call says done, and 'old' has no bot. By time that leaves 3, 2, 1.
  const history = meetingHistory({
    bots: [bot('done', 'done', 1), bot('live', 'recording', 4), bot('next', 'processing', 3)],
    meetingCalls: ['done', 'live', 'old'].map(callOf),
  });
  expect(history.map(({ id }) => id)).toEqual(['next', 'old', 'done']);
});

test.each([
  [{ status: 'done', transcriptFailed: true }, 'Recording saved · transcript unavailable'],
  [{ status: 'done', error: 'Removed.' }, 'Notes saved'],
  [{ status: 'fatal', error: 'Removed.' }, 'Removed.'],
  [{ status: 'cancelled' }, 'Nothing recorded. Start notes again when the meeting is ready.'],
] as const)('%j ended as "%s"', (meeting, outcome) =>
  expect(meetingOutcome(meeting)).toBe(outcome),
);

test.each<[string, MeetingBotStatus | undefined, string, string]>([
  ['nothing known of the first', undefined, 'link', '1'],
  ['the first in the meeting', 'recording', 'link', '1'],
  ['the first processing', 'processing', 'link', '2'],
  ['the first done', 'done', 'link', '2'],
  ['another link', undefined, 'other', '2'],
])('after a lost answer, a start with %s', async (_, status, url, requestId) => {
  const holder = { fingerprint: '', id: '' };
  let ids = 0;
  const start = jest.fn().mockRejectedValueOnce(new Error('Lost.')).mockResolvedValue({});
  const services = { newId: () => String((ids += 1)), start };
  const first = dispatchMeetingNotes(holder, { url: 'link', accepted: true }, [], services);
  await expect(first).rejects.toThrow('Lost.');
  // The first start went out under '1', so a bot with that id stands for the start whose answer
  // was lost.
  const bots = status ? [{ id: '1', status }] : [];
  await dispatchMeetingNotes(holder, { url, accepted: true }, bots, services);
  expect(start).toHaveBeenLastCalledWith(expect.objectContaining({ requestId }));
});
