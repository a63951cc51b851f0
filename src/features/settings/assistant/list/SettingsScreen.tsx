import type { ReactNode } from 'react';
import { useFullScreenCalling } from '@/features/sections';
import {
  listGlyph,
  MaterialAccountTile,
  MaterialIdentityRow,
  MaterialSettingsPage,
  type SettingsItem,
  type SettingsSection,
} from '@/features/settings-kit';
import { EmptyState } from '@/ui';
import { filterSettings, matchesSearch } from './filterSettings';
import { SettingsSearchField, useSettingsSearch } from './SettingsSearch';
import type { RowSection, SettingsRow } from './settingsSections';
import { useSettings } from './useSettings';

type Settings = ReturnType<typeof useSettings>;

export function SettingsScreen() {
  const settings = useSettings();
  const search = useSettingsSearch();
  const fullScreen = useFullScreenCalling();
  const { query } = search;
  const warns = fullScreen.off && matchesSearch('full-screen calls are off turn on', query);
  const found = [
    ...(warns ? [healthSection(fullScreen.turnOn)] : []),
    ...filterSettings(settings.sections, query).flatMap((section) => drawn(section, settings)),
  ];
  const field = customSection('search', <SettingsSearchField search={search} />);
  const results = found.length > 0 ? found : [noResults(query)];
  return (
    <MaterialSettingsPage
      options={search.options}
      contentTopInset={0}
      sections={search.isOpen ? [field, ...results] : found}
    />
  );
}

const customSection = (id: string, content: ReactNode): SettingsSection => ({
  id,
  items: [{ id, kind: 'custom', content }],
});

const noResults = (query: string) =>
  customSection(
    'no-results',
    <EmptyState
      glyph="search"
      title={`No results for “${query.trim()}”`}
      detail="Try another word, such as Voice or a line's name."
    />,
  );

const healthSection = (turnOn: () => void): SettingsSection => ({
  id: 'calling-health',
  title: 'Calling health',
  items: [
    {
      id: 'full-screen-calls',
      kind: 'nav',
      title: 'Full-screen calls are off',
      glyph: 'call',
      tone: 'warning',
      value: 'Turn on',
      onPress: turnOn,
    },
  ],
});

/** The owner's card stands by itself, above the other rows of its section. */
function drawn({ rows, ...section }: RowSection, { run, personName }: Settings): SettingsSection[] {
  const card = rows.find(({ id }) => id === 'my-card');
  const items = rows.filter((row) => row !== card).map((row) => rowTile(row, () => run(row)));
  if (!card) return [{ ...section, items }];
  const identity = customSection(
    card.id,
    <MaterialIdentityRow
      name={personName || 'Me'}
      title={card.title}
      detail={card.supporting?.replace(/^My Card/, 'My card')}
      onPress={() => run(card)}
    />,
  );
  return items.length > 0 ? [identity, { ...section, gapBefore: 10, items }] : [identity];
}

function rowTile(row: SettingsRow, onPress: () => void): SettingsItem {
  const { id, title, supporting, glyph, inactive, disabled, account } = row;
  const tile = {
    id,
    title,
    detail: supporting,
    glyph: listGlyph(glyph.glyph),
    tone: glyph.tone,
    inactive,
    disabled,
    leading: account && <MaterialAccountTile account={account} />,
  };
  return row.action ? { ...tile, kind: 'nav', onPress } : { ...tile, kind: 'info' };
}
