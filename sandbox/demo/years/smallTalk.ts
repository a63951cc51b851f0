/*
 * Makes up conversations from stock exchanges by drawing lines with the dice and filling in a
 * subject. Each conversation takes its subject first and uses it for every line and for the
 * summary, so the two agree. The results are fragments without id, person or time, ready to be
 * spread into a story.
 */
import type { Said, Text } from '../story';
import type { Dice } from './dice';

const things = [
  'the poster',
  'the cover',
  'the invitations',
  'the mural',
  'the calendar',
  'the map',
  'the menu',
  'the prints',
  'the endpapers',
  'the window display',
  'the portrait',
  'the catalog',
];
/**
 * Each has to read well after "on", "by" and "before", as in "on the weekend".
 */
const days = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'the weekend'];
/**
 * Each has to read well after "at".
 */
const places = [
  'the studio',
  'the market',
  'the library',
  'the park',
  'the bakery',
  'the gallery',
  'the station',
];

/**
 * The other person speaks first, and the two lines stay together as question and answer.
 */
type Exchange = readonly [theirs: string, mayas: string];

/**
 * THING, DAY and PLACE are filled in later. An exchange may be drawn several times in one talk, so
 * none should depend on what was said before it.
 */
const spoken: readonly Exchange[] = [
  [
    'I wanted to ask how THING is coming along, if this isn’t a bad moment.',
    'Not at all. I have the sketches done, and I’m trying two different palettes.',
  ],
  [
    'We showed THING around the office yesterday, and people had a lot to say.',
    'That can mean anything. Tell me the worst first and we’ll work our way up.',
  ],
  [
    'Do you think we could have it by DAY? I know that’s earlier than we said.',
    'If I move a couple of things, yes. It would be late in the afternoon, though.',
  ],
  [
    'The printer says the dark blue might come out almost black on that paper.',
    'Then let’s ask for a proof. I’d rather lose a day than be surprised.',
  ],
  [
    'Could we meet at PLACE and look at it together? It’s easier than on the phone.',
    'Gladly. I’m nearby on DAY anyway, so any time after ten.',
  ],
  [
    'About the budget: there’s a little more room than I thought.',
    'That’s a sentence I don’t hear often. Then I’d do the lettering by hand as well.',
  ],
  [
    'How is the family? I haven’t seen any of you for ages.',
    'All well, thank you. Loud, mostly. You should come to dinner some time.',
  ],
  [
    'Sorry, could you say that again? A bus just went past.',
    'I said I’ll send you both versions, and you can sleep on it.',
  ],
  [
    'Which format do you need the measurements in?',
    'Whatever you have. A photo with a tape measure in it has worked before.',
  ],
  ['Right.', 'Mm-hm. Let me write that down.'],
  [
    'Did the invoice reach you? Our system has been eating things.',
    'It did, and I sent it back signed on DAY. I can send it again.',
  ],
  [
    'One more thing, and then I’ll let you go. Could the title be a bit larger?',
    'It can. I’ll have to move the bird, but the bird won’t mind.',
  ],
];

/**
 * Kept apart from the spoken ones because these are short enough for texts and may hold emoji.
 */
const written: readonly Exchange[] = [
  ['Are you around on DAY?', 'After three, yes!'],
  ['Running ten minutes late, sorry', 'No rush, I’m at PLACE with a coffee ☕'],
  ['Just saw THING. It’s beautiful!', 'Thank you, that made my day'],
  ['Can you send me THING again? I can’t find the file.', 'It’s in your inbox'],
  ['Lunch on DAY?', 'Yes please. The usual place?'],
  ['I think I left my scarf at PLACE', 'I’ll have a look tomorrow'],
  ['Thanks for last night, we had such a good time', 'So did we. Let’s not wait a year this time.'],
  ['Do you know anyone who can fix a bike?', 'Ask at PLACE, they know everybody'],
  ['Call me when you have a minute. Nothing bad!', 'In half an hour 👍'],
  ['Happy birthday!! 🎂', 'You remembered! Thank you ❤️'],
  [
    'Would DAY work for picking up THING? I’ll have the car, and I could bring the old frames back too.',
    'Perfect, see you then',
  ],
];

/** One subject, one day and one place run through a conversation. */
function subject(dice: Dice): (words: string) => string {
  const [thing, day, place] = [dice.pick(things), dice.pick(days), dice.pick(places)];
  // Given a string, replace changes only the first match, so a line can hold each placeholder
  // once. Capitals matter: the "day" in "birthday" stays as it is.
  return (words) => words.replace('THING', thing).replace('DAY', day).replace('PLACE', place);
}

/** Mostly a couple of minutes, now and then a quarter of an hour. */
export function talk(dice: Dice): { said: Said[]; summary: string } {
  const fill = subject(dice);
  // Cubing the roll favors short talks: 0.5 gives 4 + 8 = 12 exchanges, 0.9 gives 4 + 51 = 55. As
  // a roll stays below 1, the range is 4 to 73 exchanges, or 8 to 146 lines.
  const length = 4 + Math.floor(dice.roll() ** 3 * 70);
  // flatMap puts each answer right after its question. Both are filled with the same subject, even
  // when one exchange names the day and another the place.
  const said = Array.from({ length }, () => dice.pick(spoken)).flatMap(
    ([theirs, mayas]): Said[] => [
      ['remote', fill(theirs)],
      ['owner', fill(mayas)],
    ],
  );
  return { said, summary: fill('You went over THING and agreed to meet at PLACE on DAY.') };
}

export function messageTaken(dice: Dice): { said: Said[]; summary: string } {
  const fill = subject(dice);
  // The order is fixed and only the caller's lines are filled, since the assistant's hold no
  // placeholders. The day given as the limit here returns in the summary.
  const said: Said[] = [
    [
      'assistant',
      'Hi, this is Maya’s assistant. She can’t pick up just now. Can I take a message?',
    ],
    [
      'remote',
      fill('Yes, please. It’s about THING. I have a couple of questions before we go on.'),
    ],
    ['assistant', 'Of course. When is a good time for her to call you back?'],
    ['remote', fill('Any time before DAY. Or she can find me at PLACE.')],
    ['assistant', 'I’ll let her know. Thank you for calling.'],
  ];
  return {
    said,
    summary: fill('The caller has questions about THING and asks for a call before DAY.'),
  };
}

/**
 * One or two exchanges, so two or four texts and three on average. They are all "in" or "out",
 * never "unread", so the made-up past leaves nothing waiting to be read, and each conversation
 * ends with Maya's answer.
 */
export function chat(dice: Dice): Text[] {
  const fill = subject(dice);
  const exchanges = Array.from({ length: dice.between(1, 2) }, () => dice.pick(written));
  return exchanges.flatMap(([theirs, mayas]): Text[] => [
    ['in', fill(theirs)],
    ['out', fill(mayas)],
  ]);
}
