import { knownName } from '@/domain';
import { firstName } from '../contacts/savedNames';

const NAMELESS = 'Caller';

/** What the other side is called in a few letters. */
export function speakerName(name: string): string {
  return firstName(knownName(name)) || NAMELESS;
}

export function speakerInSentence(name: string): string {
  const short = speakerName(name);
  return short === NAMELESS ? 'the caller' : short;
}
