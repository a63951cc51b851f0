/*
 * Describes a shared family account with one further member, a single line open to all of them,
 * its contacts, a claimed conversation and a few days of stories. With only one line, no story
 * needs to name it. The plumber's call and texts tell one event and have to keep their order.
 */
import { newLine } from '../../phone';
import { contacts, strangers } from '../cast';
import type { SharedStory } from '../sharedAccounts';
import { daysAgo, minutesAgo } from '../story';

/**
 * The claim uses this object's number, so it covers the same peer as the plumber's stories on the
 * home line.
 */
const plumber = { ...strangers.plumber, name: 'Ray’s Plumbing' };
const coach = { ...strangers.coach, name: 'Coach Miller', relationship: 'Astrid’s swim coach' };

/**
 * Grandpa is the cast's papa under another name, and his call takes the same number so that it
 * matches the contact. That call has no words from which to tell its length, so it gives 1130
 * seconds, nearly 19 minutes. The plumber calls at 8:40 and texts at 9:05; with 95 seconds between
 * texts, the answer follows at 9:06:35 and the thumbs-up at 9:08:10.
 */
export const family: SharedStory = {
  kind: 'family',
  name: 'Lindqvist family',
  members: [{ id: 'family-jonas', accountId: 'account-jonas', role: 'member' }],
  lines: [{ line: newLine('line-home', '+12025550120', 'Home'), audience: { kind: 'shared' } }],
  contacts: { plumber, coach, grandpa: { ...contacts.papa, name: 'Grandpa Gunnar' } },
  claims: [{ accountId: 'account-jonas', lineId: 'line-home', peer: plumber.number }],
  stories: [
    {
      id: 'text-coach',
      with: coach,
      at: minutesAgo(38),
      texts: [
        [
          'unread',
          'Swim practice starts at 4:30 from now on. Astrid did a whole length on her back!',
        ],
      ],
    },
    {
      id: 'call-plumber',
      with: plumber,
      at: daysAgo(1, 8, 40),
      direction: 'incoming',
      recording: 'turns',
      summary:
        'Ray has the part for the kitchen tap and can come on Thursday between eight and ten.',
      intake: { caller_name: 'Ray', reason: 'The part for the kitchen tap has arrived' },
      said: [
        [
          'assistant',
          'Hello, you’ve reached the Lindqvists. This is their assistant. Who’s calling?',
        ],
        ['remote', 'Ray, the plumber. The part for the kitchen tap came in.'],
        ['assistant', 'Good news. When could you come?'],
        ['remote', 'Thursday, between eight and ten. They can text me.'],
      ],
    },
    {
      id: 'text-plumber',
      with: plumber,
      at: daysAgo(1, 9, 5),
      texts: [
        ['in', 'Ray here. Does Thursday morning work?'],
        [
          'out',
          'It does, I’ll be home. The cat is not allowed out.',
          { senderMembershipId: 'family-jonas' },
        ],
        ['in', '👍'],
      ],
    },
    {
      id: 'call-grandpa',
      with: { number: contacts.papa.number, name: 'Grandpa Gunnar' },
      at: daysAgo(3, 17, 10),
      direction: 'incoming',
      seconds: 1130,
    },
  ],
};
