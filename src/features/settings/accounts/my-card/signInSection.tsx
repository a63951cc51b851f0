/*
 * Builds the section that lists the ways to sign in: the mobile number if there is one, then a
 * tile for each way from useSignInWays. The state of a way decides whether its tile only informs,
 * checks again or starts linking.
 */
import type { SettingsItem, SettingsSection } from '@/features/settings-kit';
import { Working } from './tileMarks';
import type { SignInWay, SignInWays } from './useSignInWays';

const mobileNumber: SettingsItem = {
  id: 'mobile',
  kind: 'info',
  title: 'Mobile number',
  detail: 'Linked',
  glyph: 'mobile',
  tone: 'success',
};

export function signInSection(signIn: SignInWays, hasNumber: boolean): SettingsSection {
  const items = [
    ...(hasNumber ? [mobileNumber] : []),
    ...signIn.ways.map((way) => wayItem(way, signIn)),
  ];
  return { id: 'sign-in', title: 'Ways to sign in', footer: signIn.footer, items };
}

/**
 * 'linked' and 'checking' can't be pressed. 'unknown' calls recheck, which reads all providers
 * again, not just this one.
 */
function wayItem({ provider, title, state }: SignInWay, signIn: SignInWays): SettingsItem {
  const way = { id: provider, title, glyph: 'key', tone: 'labelSecondary' } as const;
  switch (state) {
    case 'linked':
      return { ...way, kind: 'info', detail: 'Linked', tone: 'tint' };
    case 'checking':
      return { ...way, kind: 'info', detail: 'Checking…' };
    case 'unknown':
      return {
        ...way,
        kind: 'nav',
        detail: "Couldn't check · Tap to check again",
        onPress: signIn.recheck,
      };
    // signIn.disabled blocks every unlinked tile while one is being linked, but only the provider
    // in signIn.linking shows the Working mark.
    case 'unlinked':
      return {
        id: provider,
        kind: 'nav',
        title: `Link ${title} sign-in`,
        glyph: 'add',
        tone: 'tint',
        disabled: signIn.disabled,
        trailing: signIn.linking === provider ? <Working /> : undefined,
        onPress: () => void signIn.link(provider),
      };
  }
}
