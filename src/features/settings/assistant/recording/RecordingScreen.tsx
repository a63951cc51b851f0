/*
 * Builds the recording page: the audio switch with its retention choice, then the list of people
 * whose calls are the exception to it. Below the list come a search field and the contacts that
 * match. The hook owns the settings, the query and the saves, and the section functions map its
 * view to rows. Pressing a listed person opens a menu that offers removal, while pressing a match
 * adds that contact at once.
 */
import { useState } from 'react';
import {
  MaterialSettingsPage,
  type NavItem,
  type SettingsSection,
  TileTextField,
  withReadOnlyNote,
} from '@/features/settings-kit';
import { joinPresent } from '@/presentation';
import { ActionMenu, Glyph, ShapedAvatar, useLargeRows, useTokens } from '@/ui';
import { leavingWithAccount } from '../../accountGone';
import { useScopedOptions } from '../header/ScopedScreenOptions';
import { settingGlyphs } from '../summaries/settingGlyphs';
import { retentionChoices } from './RetentionChoices';
import type { ListedPerson } from './useListedPeople';
import { type RecordingView, useRecordingSettings } from './useRecordingSettings';

const screenOptions = { title: 'Recording' };

export const RecordingScreen = leavingWithAccount(RecordingPage);

function RecordingPage() {
  const options = useScopedOptions(screenOptions);
  const view = useRecordingSettings();
  // The person whose menu is open. Undefined means no menu: it has no title then, and `remove`
  // does nothing.
  const [chosen, choose] = useState<ListedPerson>();
  const remove = () => void (chosen && view.remove(chosen));
  return (
    <>
      <MaterialSettingsPage
        options={options}
        sections={[audioSection(view), peopleSection(view, choose)]}
      />
      <ActionMenu
        title={chosen?.name}
        actions={[{ label: `Remove from ${view.listTitle}`, destructive: true, onPress: remove }]}
        onClose={() => choose(undefined)}
      />
    </>
  );
}

const audioSection = (view: RecordingView): SettingsSection => ({
  id: 'audio',
  title: 'Call audio',
  footer: withReadOnlyNote(view.footer, view),
  items: [
    {
      id: 'mode',
      kind: 'toggle',
      title: 'Record calls',
      ...settingGlyphs.recording,
      value: view.settings.mode === 'all',
      disabled: !view.editable,
      // The switch knows two modes, so on is stored as "all" and off as "none". Changing it also
      // changes the title and texts of the list below, which follow the mode.
      onChange: (on) => view.chooseMode(on ? 'all' : 'none'),
    },
    {
      id: 'retention',
      kind: 'choice',
      title: 'Keep audio',
      glyph: 'auto_delete',
      tone: 'labelSecondary',
      options: retentionChoices,
      selected: view.settings.audioRetention,
      disabled: !view.editable,
      onSelect: view.chooseRetention,
    },
  ],
});

function peopleSection(
  view: RecordingView,
  openMenu: (person: ListedPerson) => void,
): SettingsSection {
  const { people, listTitle, editable } = view;
  // The id and the press handler are left out of the type because listed people and matches need
  // different ones. The compiler then insists that both are added where the tile is used.
  const personTile = ({ name, detail }: ListedPerson): Omit<NavItem, 'id' | 'onPress'> => ({
    kind: 'nav',
    title: name,
    detail,
    leading: <ShapedAvatar name={name} diameter={40} />,
    disabled: !editable,
  });
  // The first note appears when a search finds nobody. The second explains the list if it has
  // entries and otherwise invites a search, so the two can stand together.
  const notes = [
    view.nothingMatches && 'No contacts with a number match.',
    people.length > 0 ? view.listFooter : view.emptyList,
  ];
  // Someone with two numbers, one of them listed, can appear both as a listed person and as a
  // match. The "listed:" and "match:" prefixes keep those row ids apart.
  return {
    id: 'people',
    title: listTitle,
    footer: joinPresent(notes, '\n\n'),
    items: [
      ...people.map((person) => ({
        ...personTile(person),
        id: `listed:${person.key}`,
        onPress: () => openMenu(person),
      })),
      {
        id: 'search',
        kind: 'tile',
        glyph: 'add',
        tone: 'tint',
        content: <PeopleSearch view={view} />,
      },
      ...view.matches.map((match) => ({
        ...personTile(match),
        id: `match:${match.key}`,
        trailing: <AddMark />,
        onPress: () => void view.add(match),
      })),
    ],
  };
}

/**
 * A component of its own because it calls a hook, which `peopleSection`, a plain function, should
 * not do.
 */
function PeopleSearch({ view }: { view: RecordingView }) {
  // A field cuts off what doesn't fit, and the list stands under its title.
  const short = useLargeRows();
  return (
    <TileTextField
      accessibilityLabel="Search contacts to add"
      placeholder={short ? 'Add someone' : `Add someone to ${view.listTitle}`}
      capitalization="words"
      imeAction="search"
      value={view.query}
      enabled={view.editable}
      onChange={view.setQuery}
    />
  );
}

/**
 * Also a component for the sake of its hook, `useTokens`.
 */
function AddMark() {
  return <Glyph name="add" color={useTokens().material.primary} />;
}
