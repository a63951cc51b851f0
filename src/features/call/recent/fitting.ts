import { clamp, textTail } from '@/domain';
import { perObject, rightNow, type TranscriptTurn } from '@/presentation';

/** Heights that differ by less are the same height, rounded in another way. */
export const ROUNDING = 0.5;

const LONGEST_TURN = 220;
const shorterTurns = [120, 60, 30];
const shorterLeads = [90, 45, 30];

/** Measured heights, by the key of what was measured. */
export type Heights = ReadonlyMap<string, number>;

export type TurnForm = { key: string; turn: TranscriptTurn; alone: readonly TranscriptTurn[] };
export type RecentCandidate = { whole: TurnForm; shorter: TurnForm[] };

/** The turn with only its last words, which begin at a whole word where there is one. */
export function shortenedTo(turn: TranscriptTurn, length: number): TranscriptTurn {
  const tail = textTail(turn.text, length);
  const beginsInWord = /\S/.test(turn.text.at(-tail.length - 1) ?? '');
  return { ...turn, text: `…${(beginsInWord ? tail.replace(/^\S*\s+/, '') : tail).trimStart()}` };
}

/** An unchanged turn keeps its forms, so that a new word measures only the turn it belongs to. */
export const recentCandidate = perObject((turn: TranscriptTurn): RecentCandidate => {
  const form = (key: string, shown: TranscriptTurn) => ({ key, turn: shown, alone: [shown] });
  const { length } = turn.text;
  return {
    whole: form(turn.id, length > LONGEST_TURN ? shortenedTo(turn, LONGEST_TURN) : turn),
    shorter: shorterTurns
      .filter((limit) => limit < length)
      .map((limit) => form(`${turn.id}#${limit}`, shortenedTo(turn, limit))),
  };
});

/** The newest turns that fit, oldest first. Only the oldest of them may be a shorter form. */
export function fitTurns(
  candidates: readonly RecentCandidate[],
  heights: Heights,
  room: number,
  gap: number,
): TranscriptTurn[] {
  const taken: TranscriptTurn[] = [];
  let left = room;
  const cost = ({ key }: TurnForm) => (heights.get(key) ?? Infinity) + (taken.length ? gap : 0);
  const fits = (form: TurnForm) => cost(form) <= left + ROUNDING;

  for (const { whole, shorter } of [...candidates].reverse()) {
    if (!heights.has(whole.key)) break;
    const form = [whole, ...shorter].find(fits);
    if (!form) break;
    left -= cost(form);
    taken.unshift(form.turn);
    if (form !== whole) break;
  }
  return taken;
}

/** The same table where nothing has changed, so that measuring comes to rest. */
export function withHeight(
  heights: Heights,
  key: string,
  height: number,
  keys: readonly string[],
): Heights {
  if (Math.abs((heights.get(key) ?? Infinity) - height) < ROUNDING) return heights;
  return new Map([...heights].filter(([known]) => keys.includes(known))).set(key, height);
}

export type RightNowPair = { assistant?: TranscriptTurn; them?: TranscriptTurn };
export type RightNowCandidate = RightNowPair & { key: string };

/** The forms of the right-now card, the fullest first. */
export function rightNowCandidates(turns: readonly TranscriptTurn[]): RightNowCandidate[] {
  const { assistant, them } = rightNow(turns) ?? {};
  const lead = assistant ?? them;
  if (!lead) return [];
  const alone = (turn: TranscriptTurn) => (assistant ? { assistant: turn } : { them: turn });
  const pairs: RightNowPair[] = [
    { assistant, them },
    ...(assistant && them ? [{ assistant }] : []),
    ...shorterLeads
      .filter((limit) => limit < lead.text.length)
      .map((limit) => alone(shortenedTo(lead, limit))),
  ];
  const words = [lead.id, lead.text.length, them?.id ?? '', them?.text.length ?? 0];
  return pairs.map((pair, place) => ({ ...pair, key: [place, ...words].join(':') }));
}

/** How many cards peek out below the right-now card: one for each earlier turn, at most two. */
export function fullPeek(count: number): number {
  return clamp(count - 1, 0, 2);
}

export function peekRoom(peek: number): number {
  return [0, 8, 14][peek] ?? 0;
}

export function peekFor(count: number, room: number): number {
  let peek = fullPeek(count);
  while (peek > 0 && peekRoom(peek) > room + ROUNDING) peek -= 1;
  return peek;
}
