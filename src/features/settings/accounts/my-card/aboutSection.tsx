/*
 * Builds the About section from the values and handlers of useAbout: the version, the update tiles
 * if this installation has them, the policy and support pages, and account deletion. The number of
 * tiles varies, because updateItems gives none, one or two. Tiles that open an outside page carry
 * the LeadsOut mark, while deletion is a page of the app and has none.
 */
import type { SettingsItem, SettingsSection } from '@/features/settings-kit';
import type { GlyphName } from '@/ui';
import { deletionNote } from './myCardIdentity';
import { LeadsOut, Working } from './tileMarks';
import type { About } from './useAbout';

export function aboutSection(about: About): SettingsSection {
  const deletion: SettingsItem = {
    id: 'delete',
    kind: 'nav',
    title: 'Delete account',
    glyph: 'delete',
    tone: 'labelSecondary',
    onPress: about.openDeletion,
  };
  const items = [
    versionItem(about),
    ...updateItems(about),
    pageItem('Privacy policy', about.openPrivacy, 'shield'),
    deletion,
    pageItem('Terms and acceptable use', about.openTerms),
    pageItem('SMS program', about.openSms),
    pageItem('Support', about.openSupport),
  ];
  return { id: 'about', title: 'About', footer: deletionNote, items };
}

function versionItem({ version, openDeveloper }: About): SettingsItem {
  const item = {
    id: 'version',
    title: 'Version',
    detail: version,
    glyph: 'info',
    tone: 'labelSecondary',
  } as const;
  // The tile can be pressed only while there is a handler; without one it is a plain line of
  // information.
  return openDeveloper
    ? { ...item, kind: 'nav', repeatedly: true, onPress: openDeveloper }
    : { ...item, kind: 'info' };
}

/**
 * No updates object means no tiles. With one, checking is always offered, and the download tile
 * joins it only if a download handler is given.
 */
function updateItems({ updates }: About): SettingsItem[] {
  if (!updates) return [];
  const look = { kind: 'nav', glyph: 'download', tone: 'tint' } as const;
  const check: SettingsItem = {
    ...look,
    id: 'check-updates',
    title: 'Check for updates',
    detail: updates.detail,
    disabled: updates.disabled,
    trailing: updates.checking ? <Working /> : undefined,
    onPress: updates.check,
  };
  if (!updates.download) return [check];
  const download: SettingsItem = {
    ...look,
    id: 'download-apk',
    title: 'Download latest APK',
    disabled: updates.downloadDisabled,
    trailing: <LeadsOut />,
    onPress: updates.download,
  };
  return [check, download];
}

/**
 * The title doubles as the id, so two pages in the section can't share a title.
 */
function pageItem(title: string, onPress: () => void, glyph: GlyphName = 'info'): SettingsItem {
  return { id: title, kind: 'nav', title, glyph, tone: 'tint', trailing: <LeadsOut />, onPress };
}
