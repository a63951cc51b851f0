/*
 * Holds the owner's text conversations as data, each a start time and a run of texts that are
 * spaced out when told. Several people appear in two entries, which makes one conversation with a
 * gap of days in it, since messages are tied to a line and a number rather than to a story. The
 * entries aren't strictly in order of time; only the time in each decides where its texts fall.
 */
import { messageDeliveryFailure } from '@/domain/messaging/carrierFailures';
import { contacts, strangers } from '../cast';
import { daysAgo, minutesAgo, type TextStory } from '../story';

/**
 * Given as the third element of a text, these fields replace the "delivered" that an outgoing text
 * gets otherwise. The code appears twice because the explanation is looked up from it; both have
 * to change together, or the message would explain a different failure from the one it names.
 */
const undelivered = {
  status: 'delivery_failed',
  errorCode: '40008',
  error: messageDeliveryFailure('40008'),
};

/**
 * The texts of text-elena fall 14:00, 12:25, 10:50 and 9:15 minutes ago, so the two unread ones
 * lie after the marker that the first one sets. Empty words are meant for texts that consist of an
 * attachment alone. An entry that names a line, such as line-shop or line-old, makes telling fail
 * if the account has no such line, in use or released. The landlord's entry reaches back 40 days,
 * across a month's end, which setDate handles by rolling over: from March 10 in a common year it
 * lands on January 29.
 */
export const texts: readonly TextStory[] = [
  {
    id: 'text-elena',
    with: contacts.elena,
    at: minutesAgo(14),
    texts: [
      ['in', 'Are we still on for dinner on Sunday? 🍝'],
      ['out', 'Yes! We’re picking up Papa at five. I’ll bring dessert.'],
      ['unread', 'Perfect. He’s bringing the wine, so come hungry and leave the car.'],
      ['unread', 'And I want to hear everything about the house in Spain ☀️'],
    ],
  },
  {
    id: 'text-elena-lake',
    with: contacts.elena,
    at: daysAgo(3, 19, 12),
    texts: [
      ['in', 'Four hours uphill for this. Worth it.', { attached: ['lake'] }],
      ['out', 'Oh, that light. I’m stealing it for a book cover.'],
      ['in', 'I accept payment in cinnamon buns'],
      ['out', '❤️'],
    ],
  },
  {
    id: 'text-tom',
    with: contacts.tom,
    at: minutesAgo(49),
    texts: [
      [
        'unread',
        'Tried you twice, nothing urgent. Your cat is in my kitchen again and has opinions.',
      ],
    ],
  },
  {
    id: 'text-tom-ladder',
    with: contacts.tom,
    at: daysAgo(2, 12, 30),
    texts: [
      ['in', 'Heard you need a ladder. Mine’s behind the shed, help yourself.'],
      ['out', 'You’re the best. Back by Wednesday, with a bit of blue on it.'],
    ],
  },
  {
    id: 'text-jonas',
    with: contacts.jonas,
    at: minutesAgo(105),
    texts: [
      ['in', '', { attached: ['cake'] }],
      ['in', 'Astrid placed every berry herself. Don’t look at the kitchen.'],
      ['out', 'It’s a masterpiece. Save me the piece with the most raspberries.'],
    ],
  },
  {
    id: 'text-neighbor',
    with: strangers.neighbor,
    at: daysAgo(1, 16, 8),
    texts: [
      [
        'unread',
        'Hi, it’s Dana from number 14. We just moved in! Tom says you know which day the bins go out?',
      ],
    ],
  },
  {
    id: 'text-zoe',
    with: contacts.zoe,
    at: daysAgo(1, 14, 25),
    texts: [
      ['in', 'Here’s the wall, all yours', { attached: ['broken'] }],
      [
        'in',
        'The paint shop has your blue: https://paint.example/prussian-blue or call 202-555-0168',
      ],
      ['out', 'Thanks! The picture didn’t come through, can you send it again?', undelivered],
    ],
  },
  {
    id: 'text-buyer',
    with: strangers.buyer,
    at: daysAgo(2, 18, 2),
    lineId: 'line-shop',
    texts: [
      ['in', 'The print arrived, and it’s already up. Thank you!', { attached: ['print'] }],
      ['out', 'It looks so at home there. Thank you for showing me!'],
    ],
  },
  {
    id: 'text-papa',
    with: contacts.papa,
    at: daysAgo(4, 8, 14),
    texts: [
      ['in', '', { attached: ['voice-note'] }],
      ['in', 'I did not mean to send that. Love, Papa'],
      ['out', 'It was a very nice hum. Love you too.'],
    ],
  },
  {
    id: 'text-late-buyer',
    with: strangers.lateBuyer,
    at: daysAgo(5, 10, 40),
    lineId: 'line-shop',
    texts: [
      ['in', 'Do you still have the winter fox in the large size?'],
      ['out', 'Two left! I can put one aside for you.', { status: 'sent' }],
    ],
  },
  {
    id: 'text-nils',
    with: contacts.nils,
    at: daysAgo(5, 7, 55),
    texts: [
      ['in', 'Any news of the cover? No pressure. Some pressure.'],
      ['out', 'Two versions are in your inbox. I have a favorite and won’t say which.'],
      ['in', 'Looking at them on the train.'],
    ],
  },
  {
    id: 'text-dentist',
    with: contacts.dentist,
    at: daysAgo(6, 9, 0),
    texts: [
      [
        'in',
        'Harbor Dental: Maya, your check-up is coming up. Please call us if you need to move it.',
      ],
    ],
  },
  {
    id: 'text-spam',
    with: strangers.spammer,
    at: daysAgo(6, 3, 12),
    texts: [['unread', 'FINAL NOTICE: your vehicle’s warranty is about to expire.']],
  },
  {
    id: 'text-landlord',
    with: strangers.landlord,
    at: daysAgo(40, 11, 20),
    lineId: 'line-old',
    texts: [
      ['in', 'Got the studio keys, thanks. The deposit goes back to you this week.'],
      ['out', 'Thank you for six good years. Sorry about the ink on the floor.'],
    ],
  },
];
