/*
 * Checks how calls and texts become conversations, and conversations become people: the grouping,
 * the names and the order. One-shot projections are tried first on small hand-made records. Then
 * come followers, which keep what they made between calls; they must hand back the same object for
 * a person who did not change, and yet agree with a new follower given the same input. The last
 * tests cover the calls handed on for people, and the follow-ups and recording expiry of a single
 * conversation.
 */
import { conversationKey, type MessageRecord } from '@/domain';
import type { PresentedCall } from '../calls/presentedCall';
import { accountNames } from '../contacts/savedNames';
import {
  ana,
  ben,
  call,
  contact,
  conversation,
  london,
  noon,
  playable,
  text,
  work,
} from '../records.fixture';
import {
  latestPendingFollowUp,
  nextConversationRecordingExpiry,
  type ProjectedConversation,
} from './conversation';
import { conversationNames } from './conversationNames';
import { createPeopleCalls } from './peopleCalls';
import { createConversationProjector, projectConversations } from './projectConversations';
import { createPeopleProjector, projectPeople } from './projectPeople';

/**
 * The people projector compares its lines by identity, so one shared array keeps a new directory
 * from being made on account of the lines.
 */
const lines = [work, london];
const contactNames = new Map<string, string>();
/**
 * Stands for the unread test. It is a single constant because the projector recounts people when
 * it is given a different function, even one that answers alike.
 */
const hasIncoming = ({ incoming }: ProjectedConversation) => incoming.length > 0;

test('texts and calls meet by line and number, in the order of their times', () => {
  const history = [
    text({ id: 'out', incoming: false, createdAt: noon + 2 }),
    text({ id: 'in', peer: '+1 (202) 555-0123' }),
    text({ id: 'abroad', lineId: london.id, createdAt: noon + 1 }),
  ];
  // The call 'new' has the same time as the text 'out', and the expected order puts the text
  // before it. The two calls give different names, of which the later one's, 'Ana Ruiz', heads the
  // conversation.
  const calls = [
    call({ id: 'new', name: 'Ana Ruiz', createdAt: noon + 2 }),
    call({ id: 'old', name: 'Ana', createdAt: 1 }),
  ];
  const [first, second] = projectConversations({ history, calls, contactNames });
  const ids = first?.messages.map((event) => (event.call ? event.call.id : event.id));
  expect(ids).toEqual(['old', 'in', 'out', 'new']);
  expect(first).toMatchObject({
    number: ana,
    name: 'Ana Ruiz',
    line: 'Work · (415) 555-0100',
    date: 'Mar 4',
    incoming: [history[1]],
  });
  // No call on this line brings a name, so the number itself serves as one.
  expect(second).toMatchObject({ name: ana, lineId: london.id });
});

test('callers who withhold their number share one conversation, which nobody’s name heads', () => {
  const calls = ['anonymous', '', 'Unknown'].map((destination) =>
    call({ destination, name: destination }),
  );
  const conversations = projectConversations({ history: [], calls, contactNames });
  expect(conversations).toMatchObject([{ number: 'anonymous', name: 'Unknown caller' }]);
});

test('conversations of one moment stand by their first text, then by their calls', () => {
  // The number +1 is listed after +2 and +3 but also has a text from time 1, which puts it first.
  // The call to +3 joins an existing conversation and does not move it; +5 and +4 have calls alone
  // and follow in the order of the calls.
  const history = [
    text({ peer: '+2' }),
    text({ peer: '+3' }),
    text({ peer: '+1' }),
    text({ peer: '+1', createdAt: 1 }),
  ];
  const calls = ['+5', '+4', '+3'].map((destination) => call({ destination }));
  const numbers = projectConversations({ history, calls, contactNames }).map((one) => one.number);
  expect(numbers).toEqual(['+1', '+2', '+3', '+5', '+4']);
});

test('a target without records comes first, and one with records adds nothing', () => {
  const sources = {
    history: [text()],
    calls: [],
    contactNames: new Map([[conversationKey(work.id, ben), 'Ben']]),
  };
  const to = (number: string) =>
    projectConversations({ ...sources, target: { lineId: work.id, number } });
  expect(to(ben)).toMatchObject([
    { name: 'Ben', date: 'New', line: '', messages: [] },
    { number: ana },
  ]);
  expect(to(ana)).toHaveLength(1);
});

test("a person is a contact's first number on every line, or another number", () => {
  // Ben's number is a further one of Ana's, so it gets its own key and label but keeps her name.
  // Unread counts conversations, not texts: three incoming texts on two lines make 2.
  const contacts = [contact('Ana', { vizezNumber: ana, vizezNumbers: [ana, ben] })];
  const history = [
    text(),
    text(),
    text({ lineId: london.id, createdAt: noon + 2 }),
    text({ peer: ben, incoming: false, createdAt: noon + 1 }),
  ];
  const names = accountNames({ contacts, lines });
  const conversations = projectConversations({ history, calls: [], contactNames });
  expect(projectPeople(conversations, names, lines, hasIncoming)).toMatchObject([
    { key: 'contact:ana', name: 'Ana', numbers: [ana], unread: 2, latestAt: noon + 2 },
    { key: `number:${ben}`, name: 'Ana', contact: contacts[0], numberLabel: '••0188', unread: 0 },
  ]);
});

describe('a projection that follows its records', () => {
  function follower() {
    // Both projectors live as long as the follower, and their memory is what these tests are
    // about. Calling follower() again starts with nothing remembered.
    const [conversationsOf, peopleOf] = [createConversationProjector(), createPeopleProjector()];
    return (
      history: MessageRecord[],
      calls: PresentedCall[],
      contacts = nobody,
      isUnread = hasIncoming,
    ) => {
      const names = accountNames({ contacts, lines });
      const sources = { history, calls, contactNames: conversationNames(names, lines) };
      return peopleOf(conversationsOf(sources), names, lines, isUnread);
    };
  }
  const nobody = [contact('Nobody')];

  test('renews only the person whom a change concerns', () => {
    const project = follower();
    const history = [text(), text({ peer: ben, createdAt: noon + 1 })];
    const before = project(history, []);
    // The arrays are new but hold the same records, so even the list must come back as the same
    // object.
    expect(project([...history], [], [...nobody])).toBe(before);

    // Ana's new text at noon + 2 passes Ben's at noon + 1, so the two change places: Ben, first
    // before, is now second and still the same object.
    const longer = [text({ createdAt: noon + 2 }), ...history];
    const lifted = project(longer, []);
    expect(lifted[1]).toBe(before[0]);
    expect(lifted[0]?.conversations[0]?.messages[0]).toBe(before[1]?.latest);

    // Saving Ana moves her from a key made of her number to one made of the contact, while Ben's
    // object has to survive the new names.
    const named = project(longer, [], [contact('Ana', { vizezNumber: ana })]);
    expect(named[0]?.name).toBe('Ana');
    expect(named[1]).toBe(before[0]);
  });

  test('formats no date until one is read', () => {
    // In the platform `format` is a getter on the prototype, so the spy watches reads of the
    // property rather than calls of a method.
    const formatter: { format: unknown } = Intl.DateTimeFormat.prototype;
    const format = jest.spyOn(formatter, 'format', 'get');
    const [person] = follower()([text()], [call()]);
    expect(format).not.toHaveBeenCalled();
    expect(person?.conversations[0]?.date).toBe('Mar 4');
    expect(format).toHaveBeenCalledTimes(1);
    format.mockRestore();
  });

  test('gives what projecting afresh gives, whatever is added, removed, replaced or moved', () => {
    // The fixed seed makes a failing run repeatable. Products stay below 2^53, so the arithmetic
    // is exact; the first draw sets the seed to 48271, and random(2) then gives 1.
    let seed = 1;
    const random = (below: number) => (seed = (seed * 48_271) % 2_147_483_647) % below;
    const peer = () => `+1202555012${random(6)}`;
    // Two lines, six numbers and times from 1 to 4 make shared conversations and equal times
    // frequent, which is where order is hardest to keep. The id takes the seed before the next
    // draws change it.
    const where = () => ({ id: `${seed}`, lineId: lines[random(2)]!.id, createdAt: 1 + random(4) });
    function changed<Item>(list: Item[], make: () => Item): Item[] {
      const next = [...list];
      // Takes out up to two neighbours. The added 1 lets the place be the end of the list, and
      // keeps random from dividing by zero when the list is empty.
      const taken = next.splice(random(next.length + 1), random(3));
      // One new item, two new ones, the items just taken, or none: after the removal these amount
      // to adding, replacing, moving and removing.
      const put = [[make()], [make(), make()], taken, []][random(4)]!;
      next.splice(random(next.length + 1), 0, ...put);
      return next;
    }

    const project = follower();
    let history: MessageRecord[] = [];
    let calls: PresentedCall[] = [];
    let contacts = nobody;
    let isUnread = hasIncoming;
    for (let step = 0; step < 600; step += 1) {
      if (random(2)) history = changed(history, () => text({ peer: peer(), ...where() }));
      if (random(2)) calls = changed(calls, () => call({ destination: peer(), ...where() }));
      if (!random(9))
        contacts = changed(contacts, () =>
          contact(`C${step}${random(99)}`, { vizezNumber: peer() }),
        );
      if (!random(9)) {
        // Drawn once outside the function, so that the unread test gives steady answers until it
        // is replaced.
        const read = peer();
        isUnread = ({ number }) => number !== read;
      }
      const now = [history, calls, contacts, isUnread] as const;
      // The long-lived follower has seen all earlier steps, the new one just this input. Equal
      // results show that nothing stale was kept.
      expect(project(...now)).toEqual(follower()(...now));
    }
  });
});

test('the calls for people stay the same while only a live transcript grows', () => {
  const stable = createPeopleCalls();
  const live = (transcript: string) => call({ status: 'in-progress', transcript });
  const before = stable([live('a')], 'personal');
  expect(stable([live('a b')], 'personal')).toBe(before);
  // A new call changes the list, but the live call's object is still the one from the first
  // result, with the transcript it had then.
  expect(stable([call({ id: 'new' }), live('a b c')], 'personal')[1]).toBe(before[0]);
  // Another second argument, or a changed status as in the next line, does bring the call's
  // present state.
  expect(stable([live('a b c')], 'shop')[0]?.transcript).toBe('a b c');
  expect(stable([call()], 'shop')[0]?.status).toBe('completed');
});

test("a conversation's newest pending follow-up and its next expiry", () => {
  // Calls 0, 1 and 2 were made at 1, 2 and 3, and their recordings expire at noon - 1, noon + 20
  // and noon + 10.
  const calls = [-1, 20, 10].map((expiresIn, n) =>
    call({ id: `${n}`, createdAt: n + 1, recording: { ...playable, expiresAt: noon + expiresIn } }),
  );
  const base = {
    lineId: work.id,
    peer: ana,
    text: 'Call',
    revision: 1,
    createdAt: 0,
    updatedAt: 0,
  };
  const followUps = new Map(
    (['pending', 'pending', 'done'] as const).map((status, n) => [
      `${n}`,
      { ...base, callId: `${n}`, status },
    ]),
  );
  const talked = conversation([text()], calls);
  // Call 2 is newer but its follow-up is done, so call 1 is the newest still pending. For the
  // expiry, noon - 1 has passed and noon + 10 comes before noon + 20.
  expect(latestPendingFollowUp(talked, followUps)?.callId).toBe('1');
  expect(nextConversationRecordingExpiry(talked, noon)).toBe(noon + 10);
});
