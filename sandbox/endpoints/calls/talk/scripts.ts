/*
 * Holds the words spoken on the sandbox's calls as data: turns with a speaker, a text and, where
 * something is learned, notes for the intake or the summary. Three functions fill names, excuses
 * or a brief into fixed scripts and return stories of the same shape. The conversation code joins
 * their parts: opening and alone when the assistant sees the call through, greeting and together
 * when the owner talks from the start, and together by itself when the owner comes in after the
 * opening. No state is kept here; speech.ts plays the turns in order and takes down their notes.
 */
import type { IntakeField } from '@/domain/calls/intake/callerIntake';

/** What is said on the sandbox's calls. All of it is invented. */

export type Turn = {
  /**
   * Becomes the speaker of the transcript segment.
   */
  by: 'owner' | 'remote' | 'assistant';
  /**
   * Split at spaces when spoken word by word, at 220 ms each: “Hi! Have you got a minute?” is six
   * words and lasts 1320 ms.
   */
  text: string;
  /** What the assistant takes down from it. */
  intake?: Partial<Record<IntakeField | 'callback_confirmed', string>>;
  /** The summary of a call that got this far. */
  gist?: string;
};

type Notes = Pick<Turn, 'intake' | 'gist'>;
/**
 * Without notes the turn has neither key, since spreading undefined adds nothing. takeNotes then
 * keeps the gist it has and leaves the intake alone.
 */
const assistant = (text: string, notes?: Notes): Turn => ({ by: 'assistant', text, ...notes });
const remote = (text: string, notes?: Notes): Turn => ({ by: 'remote', text, ...notes });
const owner = (text: string, notes?: Notes): Turn => ({ by: 'owner', text, ...notes });

/**
 * Each gist replaces the one before, and a call that breaks off keeps the last one spoken, so
 * every gist has to read as a full summary by itself. Intake fields add up instead, until the
 * intake is complete and submitted. A field in a turn after that point is no longer taken down, so
 * the order of the turns matters.
 */
export type Story = {
  /** What the call is about, as the owner is told. */
  reason: string;
  /** The assistant finds that out. */
  opening: Turn[];
  /** It sees the call through by itself. */
  alone: Turn[];
  /** The owner talks from the start. */
  greeting: Turn[];
  /** The owner talks: after the greeting, or in the assistant's place. */
  together: Turn[];
};

/**
 * Both incoming stories use this. The number itself is not in the script: takeNotes hands the
 * call's destination to recordIntakeField along with each field.
 */
const callBack = { callback_number: 'caller_id', callback_confirmed: 'yes' };

/** Dana's number, which none of the demo's people has. */
export const strangerNumber = '+12025550174';

/**
 * Each excuse becomes a turn of the assistant at the start of alone. One excuse gives one extra
 * turn, and an empty list goes straight to the offer to pass the message on.
 */
export function strangerStory(name: string, excuses: readonly string[]): Story {
  const reason = 'Your bike needs new brake pads, and the shop wants your go-ahead.';
  // Serves both ways of learning the reason, from the assistant's opening or from the owner's
  // greeting. It ends in a full stop because later turns add sentences to it, such as the price
  // and when to call back.
  const gist = 'Dana from Ridgeway Cycles called: your bike needs new brake pads.';
  return {
    reason,
    opening: [
      assistant(`Hi, this is ${name}’s assistant. May I ask who’s calling?`),
      remote('Hi, it’s Dana Whitfield from Ridgeway Cycles.', {
        intake: { caller_name: 'Dana Whitfield', organization: 'Ridgeway Cycles' },
        gist: 'Dana Whitfield from Ridgeway Cycles called, but didn’t get to say why.',
      }),
      assistant('Thanks, Dana. What’s it about?'),
      remote('The bike you left with us needs new brake pads. I’d like a yes before I fit them.', {
        intake: { reason: 'The bike needs new brake pads' },
        gist,
      }),
    ],
    alone: [
      ...excuses.map((text) => assistant(text)),
      assistant('I’ll pass that on. What would it cost?'),
      remote('Thirty-five dollars, fitted. It would be ready tomorrow.', {
        intake: { details: '$35 fitted; the bike would be ready tomorrow' },
      }),
      assistant('Got it. Is this the best number to call you back on?'),
      remote('Yes, any time before six.', {
        intake: { ...callBack, best_time_to_reach: 'Before six' },
        gist: `${gist} They cost $35 fitted. Call back before six to say yes.`,
      }),
      assistant('And does it have to be today?'),
      remote('No rush. I just won’t start until I hear back.', {
        intake: { urgency: 'normal', requested_action: 'Call back to approve the repair' },
      }),
      assistant(`New brake pads, thirty-five dollars, call before six. I’ll tell ${name} now.`),
      remote('Perfect, thank you. Bye!'),
    ],
    greeting: [
      owner('Hello?'),
      remote('Hi, it’s Dana from Ridgeway Cycles. Your bike needs new brake pads.', { gist }),
    ],
    together: [
      owner('Hi, Dana. How bad are they?'),
      remote('Down to the metal at the back. New ones are thirty-five dollars, fitted.', {
        gist: `${gist} They cost $35 fitted.`,
      }),
      owner('Then go ahead, please.'),
      remote('Will do. Shall I look at the chain while it’s on the stand?'),
      owner('Yes, but call me before you replace it. When can I pick it up?'),
      remote('Tomorrow, any time after ten.', {
        gist: 'You approved new brake pads for $35. The bike is ready at Ridgeway Cycles tomorrow after ten.',
      }),
      owner('Great, I’ll come by at lunch. Thanks!'),
      remote('See you then. Bye!'),
    ],
  };
}

/**
 * Takes the caller's name as it is to be spoken: storyOf passes a first name, or “Sam” when the
 * call is only named “Caller”. The turns fill the same intake fields as the stranger's story
 * except organization, so a change to what the intake requires has to be checked against both.
 */
export function contactStory(name: string, caller: string, excuses: readonly string[]): Story {
  // With the caller “Sam” this reads “Sam called about Saturday and would like to meet at seven
  // instead of six.” The end of alone adds the call back to it, while together replaces it with
  // what was agreed.
  const gist = `${caller} called about Saturday and would like to meet at seven instead of six.`;
  return {
    reason: `${caller} would like to move Saturday to seven.`,
    opening: [
      assistant(`Hi, this is ${name}’s assistant. Is that ${caller}?`),
      remote('Yes, hi! It’s only a quick one.', { intake: { caller_name: caller } }),
      assistant('May I say what it’s about?'),
      remote('It’s about Saturday. Could we make it seven instead of six?', {
        intake: { reason: 'Move Saturday from six to seven' },
        gist,
      }),
    ],
    alone: [
      ...excuses.map((text) => assistant(text)),
      assistant('I’ll take a message. Same place as planned?'),
      remote('Same place. My train just gets in later than I thought.', {
        intake: { details: 'Same place; the train gets in later than expected' },
      }),
      assistant('Would you like a call back on this number?'),
      remote('Yes, please. Tonight would be best.', {
        intake: { ...callBack, best_time_to_reach: 'Tonight', requested_action: 'Confirm seven' },
        gist: `${gist} Call back tonight to confirm.`,
      }),
      assistant('Is anything about it urgent?'),
      remote('Not at all.', { intake: { urgency: 'low' } }),
      assistant(`Saturday at seven, same place, and a call tonight. I’ll let ${name} know.`),
      remote('Lovely, thanks. Bye!'),
    ],
    greeting: [
      owner(`Hi, ${caller}!`),
      remote('Hi! Quick one about Saturday: could we make it seven instead of six?', { gist }),
    ],
    together: [
      owner('Seven on Saturday? That works. Is everything all right?'),
      remote('All fine. My train just gets in later than I thought.', {
        gist: `You and ${caller} moved Saturday to seven.`,
      }),
      owner('Shall I pick you up at the station?'),
      remote('Would you? It’s due at twenty past six.'),
      owner('Of course. I’ll wait by the main exit.', {
        gist: `You and ${caller} moved Saturday to seven. You’ll meet the 6:20 train at the main exit.`,
      }),
      remote('You’re a star. I’ll text you if it’s late.'),
      owner('Do that. See you Saturday!'),
      remote('See you. Bye!'),
    ],
  };
}

/** It has to fit any brief and whoever is called, so the other side promises much and says little. */
export function outgoingStory(name: string, brief: string, recorded: boolean): Story {
  // The other side is told what is kept of the call, so this has to follow the call's recording
  // setting, which storyOf passes in. Without recording the sentence ends in “This call is
  // transcribed.” No turn of this story carries intake, so an outgoing call gets only gists from
  // it.
  const kept = recorded ? 'transcribed and recorded' : 'transcribed';
  return {
    reason: 'They can do it, and would like to hear from you which day suits.',
    opening: [
      remote('Hello?'),
      assistant(`Hello, I’m an AI assistant calling for ${name}. This call is ${kept}.`),
      assistant(`${name} asked me this: “${brief}”`),
      remote('Sure, let me have a look.'),
      remote('Yes, that’s no problem. Would Thursday or Friday suit?', {
        gist: 'They said yes, and offered Thursday or Friday.',
      }),
    ],
    alone: [
      assistant(`I’ll leave that to ${name}. Could you keep both open until tomorrow?`),
      remote('I can keep them until noon.', {
        gist: 'They said yes, and will keep Thursday and Friday open until noon tomorrow. Tell them which suits.',
      }),
      assistant(`Thank you. Is there anything else ${name} should know?`),
      remote('No, that’s all.'),
      assistant('Thursday or Friday, and an answer by noon. Thanks for your help!'),
      remote('You’re welcome. Bye!'),
    ],
    greeting: [remote('Hello?'), owner('Hi! Have you got a minute?'), remote('Sure.')],
    together: [
      owner('Would Thursday work for you?'),
      remote('Let me look. Morning or afternoon?'),
      owner('Afternoon, if you can.'),
      remote('I could do three o’clock.'),
      owner('Three is perfect.', { gist: 'You agreed on Thursday at three.' }),
      remote('It’s in the calendar. Anything else?'),
      owner('No, that’s all. Thank you!'),
      remote('See you Thursday. Bye!'),
    ],
  };
}

/** What the assistant says between the parts of a story. */
export const asides = {
  // These take the name when they are used, since it differs from call to call. They carry no
  // notes, so speaking one between two parts leaves the gist and the intake as they were.
  asking: (name: string) => assistant(`One moment, I’ll see whether ${name} is free.`),
  introducing: (name: string) => assistant(`I have ${name} for you now. I’ll leave you to it.`),
  joining: (name: string) => assistant(`Hi, ${name}’s assistant here. I’ll be taking notes.`),
};

/** What the other side answers when asked to call back. */
export const leaving = remote('Sure, I’ll call back later. Bye!');

/** How the assistant puts the owner's quick replies. */
export const quickReplies = {
  'call-back-later': (name: string) => `${name} can’t talk right now. Could you call back later?`,
  'take-message': (name: string) => `${name} can’t talk right now, but I can take a message.`,
  // Like the other replies this gives bare text, not a Turn as the asides do, so whoever uses it
  // has to add the speaker.
  wait: (name: string) => `${name} will be with you in one minute. Please stay on the line.`,
};
