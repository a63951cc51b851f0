/*
 * Holds the assistant's calls of one week as plain data, newest first, from 24 minutes to five
 * days ago; nothing is worked out here beyond the moments that the time helpers return. Incoming
 * calls may carry an intake, whose answers have to agree with the words in said and with the
 * summary, because each is written by hand. The two outgoing calls carry an objective in their
 * record instead. Some calls lead on to stories told elsewhere: the ladder mentioned in call-zoe
 * at 11:05 is offered in a text at 12:30 the same day, so their times have to move together.
 */
import { contacts, strangers } from '../cast';
import { type CallStory, daysAgo, minutesAgo } from '../story';

/**
 * Shared by the calls whose caller's number is vouched for: in STIR/SHAKEN, attestation A means
 * that the carrier knows the customer and their right to the number, while the C in call-solar
 * vouches for neither. In call-school the callback number is read from the cast but also spoken
 * aloud in the talk, so a new number there needs new words here. The times given in minutes stay
 * within three hours: at midnight, 180 minutes ago is 21:00, still later than any time daysAgo
 * should give for that evening.
 */
const verified = { stirShaken: { attestation: 'A', validated: true } };

/** The calls of the week that Maya's assistant took or made. */
export const assistantCalls: readonly CallStory[] = [
  {
    id: 'call-hannah',
    with: strangers.hannah,
    at: minutesAgo(24),
    direction: 'incoming',
    recording: 'turns',
    record: verified,
    summary:
      'Hannah Brooks of Little Wren Press would like you to illustrate a picture book about a night train. She asks for a call this week.',
    intake: {
      caller_name: 'Hannah Brooks',
      organization: 'Little Wren Press',
      callback_number: '+12025550159',
      callbackConfirmed: true,
      reason: 'A picture book commission',
      details: 'Thirty-two pages about a night train, for next autumn. She loved the fox series.',
      urgency: 'normal',
      requested_action: 'Call back',
      best_time_to_reach: 'Mornings',
    },
    said: [
      [
        'assistant',
        'Hi, this is Vessa, Maya’s assistant. She can’t pick up just now. Who’s calling?',
      ],
      ['remote', 'Oh, hello. It’s Hannah Brooks, I’m an editor at Little Wren Press.'],
      ['assistant', 'Thanks, Hannah. What can I tell her?'],
      ['remote', 'We have a picture book about a night train, thirty-two pages, for next autumn.'],
      ['remote', 'I saw her fox series and honestly, I can’t imagine anyone else drawing it.'],
      ['assistant', 'She’ll be glad to hear that. Which number should she call?'],
      ['remote', 'My direct line is best: two oh two, five five five, oh one five nine.'],
      ['assistant', 'That’s 202 555 0159. Is that right?'],
      ['remote', 'That’s it. Any morning this week.'],
      ['assistant', 'I’ll pass it on right away. Thank you for calling, Hannah.'],
    ],
  },
  {
    id: 'call-courier',
    with: strangers.courier,
    at: minutesAgo(71),
    direction: 'incoming',
    recording: 'turns',
    summary:
      'A courier has a parcel that needs a signature and will try again tomorrow before noon.',
    intake: { reason: 'A parcel needs a signature', deadline: 'Tomorrow before noon' },
    said: [
      ['assistant', 'Hi, this is Vessa, Maya’s assistant. Who’s calling, please?'],
      [
        'remote',
        'It’s the courier. I’m at the door with a big flat parcel that needs a signature.',
      ],
      ['assistant', 'She can’t come to the door right now. Could you try again?'],
      ['remote', 'Sure, I’m back in the street tomorrow before noon.'],
      ['assistant', 'Thank you, I’ll let her know.'],
    ],
  },
  {
    id: 'call-dentist',
    with: contacts.dentist,
    at: minutesAgo(140),
    direction: 'outgoing',
    recording: 'turns',
    record: { objective: 'Move my check-up to a morning next week, after the school run.' },
    summary:
      'Your check-up moved to next Thursday at 9:20, with Dr. Osei. Bring your insurance card.',
    said: [
      ['remote', 'Harbor Dental, this is Denise.'],
      [
        'assistant',
        'Hello Denise, I’m Maya Lindqvist’s AI assistant. She’d like to move her check-up.',
      ],
      ['remote', 'No problem. What works for her?'],
      ['assistant', 'A morning next week, any time after nine.'],
      [
        'remote',
        'Let me look. I have Tuesday at eight, or Thursday at twenty past nine with Dr. Osei.',
      ],
      ['assistant', 'Thursday at 9:20 suits her well. Does she need to bring anything?'],
      ['remote', 'Just her new insurance card. She’s all set.'],
      ['assistant', 'Thank you, Denise. Have a good day.'],
    ],
  },
  {
    id: 'call-school',
    with: contacts.school,
    at: daysAgo(1, 10, 42),
    direction: 'incoming',
    recording: 'turns',
    record: verified,
    summary: 'Ms. Patel needs Astrid’s signed form for the planetarium trip by Friday.',
    followUp: { text: 'Sign the planetarium form and put it in Astrid’s bag', status: 'pending' },
    intake: {
      caller_name: 'Anita Patel',
      organization: 'Linden School',
      relationship_claim: 'Astrid’s teacher',
      callback_number: contacts.school.number,
      callbackConfirmed: true,
      reason: 'The form for the planetarium trip is missing',
      urgency: 'high',
      deadline: 'Friday',
    },
    said: [
      ['assistant', 'Hello, this is Vessa, Maya’s assistant. How can I help?'],
      ['remote', 'This is Anita Patel, Astrid’s teacher. Nothing’s wrong, she’s fine!'],
      [
        'remote',
        'We’re just missing her form for the planetarium, and she’s been talking about Saturn all week.',
      ],
      ['assistant', 'I’ll tell Maya. By when do you need it?'],
      ['remote', 'Friday at the latest, or she can’t come along.'],
      ['assistant', 'Understood. Can she reach you at the office, 202 555 0138?'],
      ['remote', 'Yes, that’s the one. Thank you!'],
    ],
  },
  {
    id: 'call-zoe',
    with: contacts.zoe,
    at: daysAgo(2, 11, 5),
    direction: 'incoming',
    recording: 'turns',
    summary:
      'The wall at Café Mirlo is plastered and dry. You start on the mural on Monday at eight.',
    said: [
      ['assistant', 'Hi, this is Vessa, Maya’s assistant. What’s it about?'],
      ['remote', 'It’s Zoë from the café. The wall is ready and I need a date for the mural.'],
      ['assistant', 'One moment, Zoë. I’ll see if she can join us.'],
      ['owner', 'Zoë, hi! Sorry, I had ink on both hands. Is it really dry?'],
      ['remote', 'Bone dry. It’s so white it hurts. When can you bring the blackbirds?'],
      ['owner', 'Monday at eight? I’ll need a ladder and a lot of coffee.'],
      ['remote', 'One of those we have plenty of. See you Monday.'],
    ],
  },
  {
    id: 'call-solar',
    with: strangers.solarSeller,
    at: daysAgo(3, 13, 18),
    direction: 'incoming',
    record: { messageOutcome: 'none', stirShaken: { attestation: 'C' } },
    summary: 'A sales call about solar panels. The caller left no message.',
    said: [
      ['assistant', 'Hi, this is Vessa, Maya’s assistant. What is this about?'],
      [
        'remote',
        'Am I speaking with the homeowner? We have an offer on solar panels in your area.',
      ],
      ['assistant', 'I can take a message for her, if you like.'],
      ['remote', 'No, that’s all right.'],
    ],
  },
  {
    id: 'call-framer',
    with: contacts.framer,
    at: daysAgo(5, 15, 30),
    direction: 'outgoing',
    recording: 'deleted',
    record: { objective: 'Ask whether my six frames are ready, and when I can pick them up.' },
    summary: 'All six frames are ready. The shop is open until six on weekdays; $212 is due.',
    said: [
      ['remote', 'Oak and Glass.'],
      ['assistant', 'Hello, I’m Maya Lindqvist’s AI assistant. Are her six frames ready?'],
      [
        'remote',
        'The foxes? Yes, all six. It comes to two hundred twelve, and we’re here till six.',
      ],
      ['assistant', 'Wonderful, thank you.'],
    ],
  },
];
