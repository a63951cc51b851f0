import type { ContactIdentityTier } from '../records/identityState';
import type { Evidence } from '../records/values';
import { type Member, NAMELESS } from './member';
import { isEmailKey } from './standing';
import type { ContactIdentityCandidate } from './projection';

/** The candidates that have one source on their left. */
export interface MatchRow {
  readonly left: Member;
  readonly candidates: readonly ContactIdentityCandidate[];
  /** The matches of it that need no question. */
  readonly strong: readonly StrongMatch[];
}

export interface StrongMatch {
  readonly left: Member;
  readonly right: Member;
  readonly candidate: ContactIdentityCandidate;
}

const EMAIL = 1;
const NAME = 2;
const VIZEZ = 4;
/** People of different names stand under the number, as under the number of an office. */
const DISPUTED = 8;

/**
 * Every two members that share a number or an address, in the order of their pair keys. An office
 * number makes a pair of every two colleagues, so one pair is kept to a few steps.
 */
export function findMatches(members: readonly Member[]): MatchRow[] {
  shareKeys(members);
  return members.map(matchRow).filter((row) => row.candidates.length > 0);
}

function shareKeys(members: readonly Member[]): void {
  const holdersOf = new Map<string, Member[]>();
  for (const member of members) {
    for (const key of member.source.keys) {
      const holders = holdersOf.get(key);
      if (holders) holders.push(member);
      else holdersOf.set(key, [member]);
    }
  }
  for (const [key, holders] of holdersOf) {
    if (holders.length === 1) continue;
    const shared = { traits: keyTraits(key, holders), holders };
    for (const holder of holders) holder.shared.push(shared);
  }
}

function keyTraits(key: string, holders: readonly Member[]): number {
  if (isEmailKey(key)) return EMAIL;
  const names = new Set(holders.map((holder) => holder.name));
  names.delete(NAMELESS);
  return names.size > 1 ? VIZEZ | DISPUTED : VIZEZ;
}

function matchRow(left: Member): MatchRow {
  const candidates: ContactIdentityCandidate[] = [];
  const strong: StrongMatch[] = [];
  for (const right of sharers(left)) {
    if (right.rank <= left.rank) continue;
    const { evidence, tier } = grades[pairTraits(left, right)] as Grade;
    const candidate: ContactIdentityCandidate = {
      leftId: left.source.id,
      rightId: right.source.id,
      leftRevision: left.source.revision,
      rightRevision: right.source.revision,
      evidence,
      tier,
    };
    candidates.push(candidate);
    if (tier === 'strong') strong.push({ left, right, candidate });
  }
  return { left, candidates, strong };
}

/** The members that share a key with this one, each once and by place. */
function sharers(member: Member): readonly Member[] {
  const [only, ...others] = member.shared;
  if (!only || others.length === 0) return only?.holders ?? [];
  const found: Member[] = [];
  for (const key of member.shared) {
    for (const other of key.holders) {
      const first = member.shared.find((shared) => other.shared.includes(shared));
      if (first === key) found.push(other);
    }
  }
  return found.sort((a, b) => a.place - b.place);
}

function pairTraits(left: Member, right: Member): number {
  let traits = 0;
  if (left.shared.length === 1) traits = left.shared[0]?.traits ?? 0;
  else for (const key of left.shared) if (right.shared.includes(key)) traits |= key.traits;
  // Names count only beside a number: an address alone may serve a whole household.
  const isNamesake = left.name !== NAMELESS && left.name === right.name;
  return isNamesake && traits & VIZEZ ? traits | NAME : traits;
}

interface Grade {
  evidence: readonly Evidence[];
  tier: ContactIdentityTier;
}

/** What each combination of traits comes to. */
const grades = Array.from({ length: 16 }, (_, traits) => grade(traits));

function grade(traits: number): Grade {
  const evidence: Evidence[] = [];
  if (traits & EMAIL) evidence.push('email');
  if (traits & NAME) evidence.push('name');
  if (traits & VIZEZ) evidence.push('vizez');
  const isSure = traits & VIZEZ && traits & (NAME | EMAIL) && !(traits & DISPUTED);
  return { evidence, tier: isSure ? 'strong' : 'weak' };
}
