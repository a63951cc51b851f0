import { createRecentMap, unknownCallerName } from '@/domain';
import {
  avatarHueIndex,
  avatarHueKey,
  avatarHues,
  avatarUnknown,
  type AvatarHue,
} from '../hues/avatarHues';

export type AvatarIdentity = Readonly<{
  key: string;
  /** The monogram; a number or an empty name has none. */
  initials: string | null;
  hue: AvatarHue;
}>;

/** By the exact name. */
const identities = createRecentMap<AvatarIdentity>(20000);

/** The initials and the hue by which a person looks the same everywhere. */
export function avatarIdentity(name: string): AvatarIdentity {
  const known = identities.get(name);
  if (known) return known;
  const identity = identify(name);
  identities.set(name, identity);
  return identity;
}

export const forgetAvatarIdentities = (): void => identities.clear();

function identify(name: string): AvatarIdentity {
  const key = avatarHueKey(name);
  const initials = monogram(key);
  return { key, initials, hue: initials ? avatarHues[avatarHueIndex(key)]! : avatarUnknown };
}

function monogram(key: string): string | null {
  if (!key || key === unknownCallerName || /^[+#(0-9]/.test(key)) return null;
  return key.split(' ', 2).map(initialOf).join('').toUpperCase();
}

/** "Sam (climbing)" is no "S(". */
const initialOf = (word: string) =>
  String.fromCodePoint(word.replace(/^[(["“](?=.)/, '').codePointAt(0)!);
