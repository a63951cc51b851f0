import { wordsOf } from '../../base/words';

/** A person the assistant could invite into a call. */
export type CallCandidate = {
  /** "owner", or the membership id of a member of a shared account. */
  actor: string;
  name: string;
  /** What the person knows about. */
  expertise: readonly string[];
  /** Accepts calls and has a reachable device. */
  available: boolean;
  deviceIds: readonly string[];
  reachableDeviceIds: readonly string[];
};

/** The person who fits the reason best, by name before expertise; nobody is asked twice. */
export function selectCallCandidate(choice: {
  candidates: readonly CallCandidate[];
  previous: readonly { actor: string }[];
  reason: string;
  preferred: string;
}): CallCandidate | undefined {
  const asked = new Set(choice.previous.map(({ actor }) => actor));
  const sought = distinctWords(choice.reason);
  const score = ({ name, expertise, actor }: CallCandidate) =>
    100 * shared(distinctWords(name), sought) +
    10 * expertise.reduce((hits, subject) => hits + shared(distinctWords(subject), sought), 0) +
    (actor === choice.preferred ? 1 : 0);

  return choice.candidates
    .filter(
      ({ available, deviceIds, actor }) => available && deviceIds.length > 0 && !asked.has(actor),
    )
    .map((candidate) => ({ candidate, score: score(candidate) }))
    .sort(
      (one, other) =>
        other.score - one.score || one.candidate.actor.localeCompare(other.candidate.actor),
    )[0]?.candidate;
}

function distinctWords(text: string): Set<string> {
  return new Set(wordsOf(text.toLocaleLowerCase()));
}

function shared(words: Set<string>, sought: Set<string>): number {
  return [...words].filter((word) => sought.has(word)).length;
}
