/*
 * Holds the wording of the code pages and the rules for which cards appear and which one is open.
 * `withEveryCallEnded` may put one more card before those of the plan; the resulting list, with
 * the ids dialed so far, goes to `cardStates`. These are functions of their arguments alone, so a
 * page can call them on each render.
 */
import {
  everyCallOffCodes,
  formatVizezNumber,
  type ForwardingCodeCard,
  type ForwardingScope,
} from '@/domain';
import { secondsLabel } from '../formats';
import type { ForwardingPlatform } from '../kit/look';
import type { CodesInPlace } from '../progress/codesInPlace';
import type { ForwardSetupProgress } from '../progress/setupProgress';

/**
 * The plan's cards and the one that `withEveryCallEnded` adds. Test with `'code' in card` before
 * reading a code, as some cards have only a message.
 */
export type SetupCard = ForwardingCodeCard | { id: 'every-call-off'; code: string };

/**
 * 'no-answer' has no detail here because `cardDetail` builds it from the ring time.
 */
const cardTexts: Record<SetupCard['id'], { title: string; detail?: string }> = {
  'no-answer': { title: 'No answer' },
  busy: { title: 'Declined or busy', detail: 'When you tap Decline or you’re on a call' },
  unreachable: {
    title: 'Vuvov off or no signal',
    detail: 'When it’s off, in Airplane mode or out of signal',
  },
  'no-answer-busy': {
    title: 'No answer or busy',
    detail: 'When you don’t answer, tap Decline or you’re on a call',
  },
  all: { title: 'Every call', detail: 'Calls skip your cell and ring in Zandle' },
  'every-call-off': {
    title: 'Stop forwarding every call',
    detail: 'Until you dial this, the codes below change nothing',
  },
};

/**
 * Compared with undefined rather than tested for truth, so a ring time of 0 still gives "0 sec".
 */
function ringLabel(card: SetupCard): string | undefined {
  const seconds = 'ringSeconds' in card ? card.ringSeconds : undefined;
  return seconds === undefined ? undefined : secondsLabel(seconds);
}

/**
 * With a ring time of 20 the 'no-answer' card reads "No answer · 20 sec"; without one, just "No
 * answer".
 */
export function cardTitle(card: SetupCard, _platform: ForwardingPlatform): string {
  const ring = ringLabel(card);
  return cardTexts[card.id].title + (ring ? ` · ${ring}` : '');
}

/**
 * Only 'no-answer' explains its ring time, as in "After 20 sec of ringing". Other cards may show
 * one in the title but keep their fixed detail.
 */
export function cardDetail(card: SetupCard): string | undefined {
  const ring = card.id === 'no-answer' && ringLabel(card);
  return ring ? `After ${ring} of ringing` : cardTexts[card.id].detail;
}

export type CardState = 'open' | 'done' | 'waiting';

/** One card is open: the one the owner opened, else the first still to dial. */
export function cardStates(
  cards: readonly { id: string }[],
  dialed: readonly string[],
  openId?: string,
): CardState[] {
  // For cards a, b, c with a dialed and no `openId`, b is open: done, open, waiting. With `openId`
  // a, the result is open, waiting, waiting. An `openId` that matches no card counts as none, and
  // once all are dialed nothing is open.
  const open =
    cards.find(({ id }) => id === openId) ?? cards.find(({ id }) => !dialed.includes(id));
  return cards.map((card) => {
    // Comes before the test for dialed, so a card already dialed can be opened and dialed again.
    if (card === open) return 'open';
    return dialed.includes(card.id) ? 'done' : 'waiting';
  });
}

type CodesContext = { scope: ForwardingScope; carrier: string };

/**
 * `cell` is the number to dial from, not the line that calls go to. `carrier` starts a sentence,
 * so it has to be ready to show.
 */
export function codesIntro(
  context: CodesContext & { platform: ForwardingPlatform; cell: string },
): string {
  const calls = context.scope === 'every' ? 'every call' : 'calls you miss';
  return `Dial each code from ${formatVizezNumber(context.cell)}. ${context.carrier} then sends ${calls} to your Zandle line.`;
}

/**
 * `carrier` is read only when the codes are not standard ones.
 */
export function codesTrust({ standard, carrier, scope }: CodesContext & { standard: boolean }) {
  return [
    standard
      ? 'These are standard codes that work on most carriers.'
      : `These are ${carrier}’s own codes.`,
    scope === 'every'
      ? 'They send every call to your Zandle line.'
      : 'They only send calls you miss to your Zandle line.',
    'Turn them off anytime.',
  ].join(' ');
}

/**
 * A carrier that forwards every call goes on doing so beside the codes for missed ones. So that is
 * ended first, and where nothing tells what is in place, a note says how.
 */
export function withEveryCallEnded(
  cards: readonly ForwardingCodeCard[],
  carrierId: string,
  { scope, dialed, pending }: Pick<ForwardSetupProgress, 'scope' | 'dialed' | 'pending'>,
  codesInPlace: CodesInPlace | undefined,
): { cards: readonly SetupCard[]; note?: string } {
  // Only the first code is used. A carrier with none gives undefined and keeps its cards as they
  // are.
  const [code] = everyCallOffCodes(carrierId);
  // With scope 'every' the aim is to forward every call, so ending that would work against the
  // plan's own codes.
  if (scope === 'every' || !code || !codesInPlace) return { cards };
  const card = { id: 'every-call-off', code } as const;
  const { everyCall } = codesInPlace;
  // `everyCall` has three cases: an entry without `off` is in place, undefined means not known,
  // and anything else means it is not in place. The card also stays while pending or dialed, so it
  // does not vanish from the list as soon as its code has been used.
  if ((everyCall && !everyCall.off) || dialed.includes(card.id) || pending === card.id) {
    return { cards: [card, ...cards] };
  }
  // Shown only when it is not known what is in place. When forwarding of every call is known to be
  // off, the cards stand without it.
  const note = `If your phone doesn’t ring at all, it may still forward every call. Dial ${code} first.`;
  return everyCall === undefined ? { cards, note } : { cards };
}

export function codesFootnotes(
  _platform: ForwardingPlatform,
  _scope: ForwardingScope,
  cell: string,
): string[] {
  return [`With two SIMs, make sure Vuvov uses the SIM for ${formatVizezNumber(cell)}.`];
}

export const noCode = 'Your carrier has no code for this. Check its setup instructions.';
export const moveInstead = 'Move your number instead';

/** What the dialer may show after a code. */
export const androidResults = [
  {
    tone: 'good',
    text: '“Registration was successful.”',
    meaning: 'It worked. The next code opens here.',
  },
  {
    tone: 'warn',
    text: '“Connection problem or invalid MMI code.”',
    meaning: 'Turn on mobile data and try again.',
  },
  { tone: 'bad', text: '“Feature not supported.”', meaning: moveInstead },
] as const;

/** What to do in the phone's call settings, where its carrier has no codes. */
export function phoneSettingsSteps(scope: ForwardingScope): string[] {
  // Only the second step depends on the scope: one number for all calls, or the same number for
  // each kind of missed call.
  return [
    'In Vuvov, open Settings and find Call forwarding. It may be under Calling accounts.',
    scope === 'every'
      ? 'Enter this number under “Always forward”.'
      : 'Enter this number for calls when busy, unanswered and unreachable.',
  ];
}

/** Without a line there is nothing to enter in the app. */
export function carrierAppPage(
  carrier: string,
  lineNumber: string | undefined,
): { title: string; steps: string[] } {
  const title = `${carrier} only forwards from its own app`;
  // The title still tells how the carrier forwards. An empty list rather than undefined lets a
  // page map over the steps either way.
  if (!lineNumber) return { title, steps: [] };
  const line = formatVizezNumber(lineNumber);
  return {
    title,
    steps: [
      `In ${carrier}’s app or web account, turn on call forwarding and enter ${line}.`,
      'Test it: call your number from another phone and let it ring.',
      `To turn it off, remove ${line} there.`,
    ],
  };
}

/**
 * Unlike `carrierAppPage`, this needs a line number, and always returns all four steps. The same
 * formatted number appears in the steps for linking, answering and removing.
 */
export function googleVoicePage(lineNumber: string): { title: string; steps: string[] } {
  const line = formatVizezNumber(lineNumber);
  return {
    title: 'Google Voice forwards from its own settings',
    steps: [
      `In Google Voice, open Settings › Account › Linked numbers › New linked number and enter ${line}.`,
      `Google calls ${line} with a code. Answer it here and type the code Google shows.`,
      'Test it: call your Google Voice number from another phone and let it ring.',
      `To turn it off, remove ${line} from Linked numbers in Google Voice.`,
    ],
  };
}
