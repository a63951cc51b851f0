/** The people around the demo account, and what goes on between them. All of it is invented. */

export type Friend = {
  /**
   * Also stands on the call's record, so somebody unknown needs one too, such as "Caller".
   */
  name: string;
  /** From the ranges reserved for fiction. */
  number: string;
  /** Absent for callers the owner doesn't know. */
  relationship?: string;
  organization?: string;
};

/**
 * Who speaks, and what. Times are counted from the position in the list, so the order here is the
 * order in the call.
 */
export type Said = ['owner' | 'remote' | 'assistant', string];

export type CallStory = {
  kind: 'call';
  /** Who was on the line besides the other party. */
  by: 'owner' | 'assistant';
  direction: 'incoming' | 'outgoing';
  /**
   * Taken over as it is, without a look at `said`. Each turn takes up six seconds, so a call with
   * four of them should last at least 24.
   */
  seconds: number;
  /**
   * Completed when absent. Only a completed call gets a time of answering, eight seconds after it
   * began.
   */
  status?: 'completed' | 'no-answer' | 'busy';
  summary?: string;
  /**
   * Left out of the record when absent, whereas a missing summary becomes an empty text.
   */
  objective?: string;
  /**
   * Has three states: true means a message was left, false that none was, and absent that the
   * record says nothing about it.
   */
  left?: boolean;
  /**
   * May be empty for a call that did take place, as with Elena's of 845 seconds. The record then
   * has no transcript and says that nothing was captured.
   */
  said: Said[];
};

/**
 * The story's time is that of the first text. Elena's three begin 84 minutes ago, so the last is
 * from 80 minutes ago.
 */
export type TextStory = { kind: 'texts'; lines: ['in' | 'out', string][] };

/**
 * `kind` decides whether a call or texts are written. `hoursAgo` can be a fraction, 0.6 being 36
 * minutes, and has to stay below the 120 hours of a round, or the story would slip in among those
 * of the round before.
 */
export type Story = { friend: Friend; hoursAgo: number } & (CallStory | TextStory);

/**
 * The contacts and the stories share these objects, so a call's number and name match those of the
 * contact.
 */
const elena = { name: 'Elena Moretti', number: '+12025550119', relationship: 'Sister' };
const tom = { name: 'Tom Okafor', number: '+12025550164', relationship: 'Friend' };
const clinic = { name: 'Harbor Dental', number: '+12025550127', organization: 'Harbor Dental' };
const school = { name: 'Linden School', number: '+12025550138', organization: 'Linden School' };
const nils = { name: 'Nils Berg', number: '+447700900312', relationship: 'Client' };
/**
 * This caller and the next are missing from `friends`, so their calls come from numbers without a
 * contact.
 */
const courier = { name: 'Caller', number: '+12025550155' };
const seller = { name: 'Caller', number: '+12025550171' };

/**
 * The position makes the contact's id, `demo-contact-0` for Elena. A new friend goes at the end if
 * the ids are to stay.
 */
export const friends: readonly Friend[] = [elena, tom, clinic, school, nils];

/**
 * The position is part of the ids: the third story is `demo-0-2` in the latest round, and the
 * first of Elena's texts is `demo-0-1-0`. The time comes from `hoursAgo` alone, so the list
 * needn't be sorted. No two calls may share the same value, since the test expects each call to
 * have a moment of its own.
 */
export const stories: readonly Story[] = [
  {
    friend: courier,
    hoursAgo: 0.6,
    kind: 'call',
    by: 'assistant',
    direction: 'incoming',
    seconds: 48,
    left: true,
    summary: 'A courier has a parcel that needs a signature and will try again before five.',
    said: [
      ['assistant', 'Hi, this is Maya’s assistant. Who’s calling, please?'],
      ['remote', 'It’s the courier, I’m at the door with a parcel that needs a signature.'],
      ['assistant', 'She can’t come to the door right now. Can you try again later today?'],
      ['remote', 'Sure, I’ll be back in the street before five.'],
    ],
  },
  {
    friend: elena,
    hoursAgo: 1.4,
    kind: 'texts',
    lines: [
      ['in', 'Are we still on for dinner on Sunday? 🍝'],
      ['out', 'Yes! I’ll bring dessert.'],
      ['in', 'Perfect. Papa is bringing the wine, so come hungry.'],
    ],
  },
  {
    friend: clinic,
    hoursAgo: 3.2,
    kind: 'call',
    by: 'assistant',
    direction: 'outgoing',
    seconds: 132,
    objective: 'Move my check-up on Tuesday to a morning next week.',
    summary: 'The check-up moved from Tuesday to Thursday, January 7, at 9:20.',
    said: [
      ['remote', 'Harbor Dental, good morning.'],
      [
        'assistant',
        'Good morning, I’m calling for Maya Lindqvist. She’d like to move her check-up.',
      ],
      ['remote', 'Let me look. I could offer Thursday the seventh, twenty past nine.'],
      ['assistant', 'That suits her well, thank you.'],
    ],
  },
  {
    friend: tom,
    hoursAgo: 6,
    kind: 'call',
    by: 'owner',
    direction: 'incoming',
    seconds: 0,
    status: 'no-answer',
    said: [],
  },
  {
    friend: tom,
    hoursAgo: 5.8,
    kind: 'texts',
    lines: [['in', 'Tried to call you. Do you have my drill? No rush.']],
  },
  {
    friend: school,
    hoursAgo: 26,
    kind: 'call',
    by: 'assistant',
    direction: 'incoming',
    seconds: 71,
    left: true,
    summary: 'Linden School asks for the signed form for the trip by Friday.',
    said: [
      ['assistant', 'Hello, Maya’s assistant speaking. How can I help?'],
      ['remote', 'This is Linden School. We’re still missing the signed form for the trip.'],
      ['assistant', 'I’ll let her know. By when do you need it?'],
      ['remote', 'By Friday at the latest, please.'],
    ],
  },
  {
    friend: nils,
    hoursAgo: 29,
    kind: 'call',
    by: 'owner',
    direction: 'outgoing',
    seconds: 1264,
    summary: 'Nils accepts the second draft and wants the invoice made out to the London office.',
    said: [
      ['remote', 'Maya, good that you call. The second draft is what we want.'],
      ['owner', 'Great. Shall I send the invoice to Oslo again?'],
      ['remote', 'To London this time, please.'],
    ],
  },
  {
    friend: seller,
    hoursAgo: 50,
    kind: 'call',
    by: 'assistant',
    direction: 'incoming',
    seconds: 22,
    left: false,
    summary: 'A sales call about solar panels. The caller left no message.',
    said: [
      ['assistant', 'Hi, this is Maya’s assistant. What is this about?'],
      ['remote', 'We have an offer on solar panels in your area.'],
      ['assistant', 'She isn’t interested, thank you. Goodbye.'],
    ],
  },
  {
    friend: nils,
    hoursAgo: 74,
    kind: 'texts',
    lines: [
      ['out', 'The second draft is in your inbox.'],
      ['in', 'Thanks, reading it on the train.'],
    ],
  },
  {
    friend: elena,
    hoursAgo: 98,
    kind: 'call',
    by: 'owner',
    direction: 'incoming',
    seconds: 845,
    said: [],
  },
];
