import {
  avatarHueIndex,
  avatarHueKey,
  avatarHues,
  avatarUnknown,
  type AvatarHue,
} from './avatarHues';

export type AvatarIdentity = Readonly<{
  key: string;
  /** The monogram; a number or an empty name has none. */
  initials: string | null;
  hue: AvatarHue;
}>;

const CACHED_NAMES = 20000;

/** By the exact name, the least recently used first. */
const identities = new Map<string, AvatarIdentity>();

/** The initials and the hue by which a person looks the same everywhere. */
export function avatarIdentity(name: string): AvatarIdentity {
  const identity = identities.get(name) ?? identify(name);
  identities.delete(name);
  if (identities.size >= CACHED_NAMES) identities.delete(identities.keys().next().value!);
  identities.set(name, identity);
  return identity;
}

export function forgetAvatarIdentities(): void {
  identities.clear();
}

function identify(name: string): AvatarIdentity {
  const key = avatarHueKey(name);
  const initials = monogram(key);
  return { key, initials, hue: initials ? avatarHues[avatarHueIndex(key)]! : avatarUnknown };
}

function monogram(key: string): string | null {
  if (!key || /^[+#(0-9]/.test(key)) return null;
  const letters = key.split(' ', 2).map((word) => String.fromCodePoint(word.codePointAt(0)!));
  return letters.join('').toUpperCase();
}
