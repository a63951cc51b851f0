/*
 * Reads a member's call profile, puts it into words, and makes a list of expertise from typed
 * text. `availabilityOf` goes through `callProfileOf`, so a member without a profile gets the
 * default and counts as available.
 */
import { cutText, type WorkspaceCallProfile } from '@/domain';
import type { ColorRole } from '@/ui';
import { capitalized } from '../words/phrases';

type Member = { callProfile?: WorkspaceCallProfile };

export type MemberAvailability = 'available' | 'away';

export const availabilityLabel: Record<MemberAvailability, string> = {
  available: 'Available',
  away: 'Away',
};

export const availabilityChoices: readonly {
  id: MemberAvailability;
  label: string;
  detail: string;
  dot: ColorRole;
}[] = [
  {
    id: 'available',
    label: availabilityLabel.available,
    detail: 'The assistant can bring you into calls',
    dot: 'success',
  },
  {
    id: 'away',
    label: availabilityLabel.away,
    detail: 'The assistant asks someone else',
    dot: 'labelTertiary',
  },
];

/**
 * All members without a profile are given this same object, so nobody may change what
 * `callProfileOf` returns.
 */
const defaultCallProfile: WorkspaceCallProfile = { name: '', expertise: [], acceptingCalls: true };

export function roleLabel(role: string): string {
  return capitalized(role);
}

export function callProfileOf(member: Member): WorkspaceCallProfile {
  return member.callProfile ?? defaultCallProfile;
}

export function availabilityOf(member: Member): MemberAvailability {
  return callProfileOf(member).acceptingCalls ? 'available' : 'away';
}

/** What was typed with commas between, within the limits of a call profile. */
export function expertiseList(text: string): string[] {
  // Trimming comes before the cut, so spaces around a part don't use up its 50.
  const parts = text.split(',').map((part) => cutText(part.trim(), 50));
  // Empty parts go before the eight are counted: 'a, ,b,,c' takes three places, not five.
  return parts.filter(Boolean).slice(0, 8);
}

export function meIn<Listed extends { isYou: boolean }>(overview: {
  members: readonly Listed[];
}): Listed | undefined {
  return overview.members.find(({ isYou }) => isYou);
}
