/*
 * Builds a long history that comes out the same for the same number of years, only shifted with
 * now. It first makes the acquaintances and saves the named ones, then walks from the oldest story
 * to the newest, meeting people along the way, and tells all of it at once. Every choice draws
 * from one run of dice, so an added, dropped or moved draw changes all that follows it.
 */
import type { Account } from '../../account';
import { type Character, contacts } from '../cast';
import { daysAgo, type Story } from '../story';
import { introduce, tell } from '../tell';
import { acquaintance, mostAcquaintances } from './acquaintances';
import { createDice, type Dice } from './dice';
import { chat, messageTaken, talk } from './smallTalk';

/** An exchange of texts is three records, so that a year comes to about a thousand. */
const storiesPerYear = 590;
const acquaintancesPerYear = 150;

const { elena, jonas, papa, tom, nils } = contacts;
/**
 * Repeats are weights: Elena is picked three times in eight, Jonas twice, the others once.
 */
const closest = [elena, elena, elena, jonas, jonas, papa, tom, nils];

/** What came before the week: a few people all the time, many for a while, most only once. */
export function fillYears(account: Account, years: number, now: number): void {
  const dice = createDice();
  // Two years give 300 people. From about ten years and eight months on, the numbers run out and
  // the count stays at 1600.
  const known = Array.from(
    { length: Math.min(Math.ceil(years * acquaintancesPerYear), mostAcquaintances) },
    (_, index) => acquaintance(index),
  );
  // The index is kept from before the filtering, so ids have gaps: contact-0, contact-1,
  // contact-3.
  const named = [...known.entries()].filter(([, { name }]) => name !== undefined);
  introduce(account, Object.fromEntries(named), now);

  const length = Math.ceil(years * storiesPerYear);
  let met = 0;
  const stories = Array.from({ length }, (_, index) => {
    // Never 0, and exactly 1 for the last story, which therefore falls eight days ago and stays
    // clear of the week.
    const progress = (index + 1) / length;
    // Spreads first meetings evenly: over two years, 300 people in 1180 stories make about every
    // fourth story a newcomer's. The first story always brings one, so lately isn't empty when the
    // dice pick from it; pick would throw otherwise.
    const newcomer = met < progress * known.length ? known[met++] : undefined;
    // The forty people met last, so that someone turns up for a while and then drops out of the
    // history.
    const lately = known.slice(Math.max(0, met - 40), met);
    return storyOf(dice, {
      id: `past-${index}`,
      with: newcomer ?? dice.pick<Character>(dice.roll() < 0.4 ? closest : lately),
      at: daysAgo(
        8 + Math.floor((1 - progress) * years * 365),
        dice.between(8, 20),
        dice.between(0, 59),
      ),
    });
  });
  tell(account, stories, now);
}

/**
 * Shares by kind: 35% texts, 20% talks, 15% messages taken, 10% unanswered, and 20% calls with a
 * length but no words. Kind and direction are drawn for every story, even where the direction goes
 * unused.
 */
function storyOf(dice: Dice, scene: Pick<Story, 'id' | 'with' | 'at'>): Story {
  const kind = dice.roll();
  const direction = dice.pick(['incoming', 'outgoing'] as const);
  if (kind < 0.35) return { ...scene, texts: chat(dice) };
  if (kind < 0.55) return { ...scene, direction, ...talk(dice) };
  if (kind < 0.7) {
    const record = { messageOutcome: 'left' } as const;
    // The drawn direction is set aside, because only someone who calls in can leave a message.
    return { ...scene, direction: 'incoming', record, ...messageTaken(dice) };
  }
  if (kind < 0.8) return { ...scene, direction, status: 'no-answer' };
  return { ...scene, direction, seconds: dice.between(15, 1500) };
}
