/*
 * Lays out the My Card page as a list of settings sections. useMyCard gathers all data and
 * handlers once per render, and small builder functions turn parts of that card into plain section
 * objects, which MaterialSettingsPage draws. The builders call no hooks and hold no state, so what
 * a tile shows or does is decided in the hooks behind the card.
 */
import { betaAccess } from '@/domain';
import {
  MaterialSettingsPage,
  type SettingsItem,
  type SettingsSection,
} from '@/features/settings-kit';
import { T } from '@/ui';
import { aboutSection } from './aboutSection';
import { MyCardHero } from './MyCardHero';
import { signInSection } from './signInSection';
import { Working } from './tileMarks';
import { type MyCard, useMyCard } from './useMyCard';

/**
 * Kept outside the component so that each render passes the same object.
 */
const options = { title: 'My card' };

export function MyCardScreen() {
  const card = useMyCard();
  // The order here is the order on the page. The presence of card.number alone decides whether the
  // sign-in section lists a mobile number.
  const sections: SettingsSection[] = [
    { id: 'hero', items: [{ id: 'hero', kind: 'custom', content: <MyCardHero card={card} /> }] },
    { id: 'your-name', items: card.yourName ? [yourNameItem(card.yourName)] : [] },
    signInSection(card.signIn, card.number !== undefined),
    planSection,
    devicesSection(card),
    developerSection(card),
    aboutSection(card.about),
    signOutSection(card),
  ];
  // A section without items would still bring its title or footer, so it is dropped. This happens
  // to 'your-name' once a name is known, and to the sign-in section while there is neither a
  // number nor a provider to list.
  return (
    <MaterialSettingsPage
      options={options}
      sections={sections.filter(({ items }) => items.length > 0)}
    />
  );
}

const yourNameItem = ({ add, disabled }: NonNullable<MyCard['yourName']>): SettingsItem => ({
  id: 'your-name',
  kind: 'nav',
  title: 'Your name',
  detail: 'Your assistant uses it when it answers.',
  glyph: 'badge',
  tone: 'tint',
  trailing: (
    <T variant="labelLarge" color="tintText">
      Add
    </T>
  ),
  disabled,
  onPress: add,
});

/**
 * A constant, since it depends on nothing in the card.
 */
const planSection: SettingsSection = {
  id: 'plan',
  title: 'Plan',
  footer: 'No subscription, payment card or usage bill during the beta.',
  items: [
    {
      id: 'plan',
      kind: 'info',
      title: betaAccess.name,
      detail: `$${betaAccess.monthlyAmount} / month`,
      glyph: 'verified_user',
      tone: 'success',
    },
  ],
};

/**
 * session.disabled covers both ways of signing out, so either one blocks this tile and the one in
 * signOutSection. Only the tile whose own flag is set shows the Working mark. During a call the
 * footnote under both says why they are disabled.
 */
const devicesSection = ({ session, callFootnote }: MyCard): SettingsSection => ({
  id: 'devices',
  title: 'Devices',
  footer: callFootnote,
  items: [
    {
      id: 'sign-out-others',
      kind: 'nav',
      title: 'Sign out other devices',
      glyph: 'devices',
      tone: 'tint',
      disabled: session.disabled,
      trailing: session.signingOutOthers ? <Working /> : undefined,
      onPress: session.signOutOthers,
    },
  ],
});

const developerSection = ({ openApiKeys }: MyCard): SettingsSection => ({
  id: 'developer',
  title: 'Developer',
  items: [
    {
      id: 'api-keys',
      kind: 'nav',
      title: 'API keys',
      detail: 'Let your own agents use this account without the app.',
      glyph: 'key',
      tone: 'tonal',
      onPress: openApiKeys,
    },
  ],
});

const signOutSection = ({ session, callFootnote }: MyCard): SettingsSection => ({
  id: 'sign-out',
  footer: callFootnote,
  items: [
    {
      id: 'sign-out',
      kind: 'nav',
      title: 'Sign out',
      glyph: 'logout',
      tone: 'destructive',
      destructive: true,
      disabled: session.disabled,
      trailing: session.signingOut ? <Working /> : undefined,
      onPress: session.signOut,
    },
  ],
});
