/*
 * Turns a shared account's overview, actions and numbers into the list of sections its settings
 * page draws. `accountSections` hands the same page object to one builder per section, and a
 * builder that doesn't apply to this person returns nothing. What appears depends on the person's
 * role, on whether they are found among the members, and on whether an action such as `leave`
 * exists. Changes go out through the actions, while the other rows open a route or the number
 * menu.
 */
import { router } from 'expo-router';
import type { WorkspaceOverview } from '@/domain';
import {
  listGlyph,
  SavedTextTile,
  type SettingsItem,
  type SettingsSection,
} from '@/features/settings-kit';
import {
  type AccountNumberRow,
  availabilityChoices,
  availabilityOf,
  lineGlyph,
} from '@/presentation';
import {
  type AccountSettingsActions,
  longestName,
  type ProfileField,
  profileFields,
} from './accountSettingsActions';
import { settingGlyphs } from '../../assistant/summaries/settingGlyphs';
import { numbersFootnote } from './numberMenu';

export const openRules = (line: string) => router.push({ pathname: '/rules', params: { line } });

type AccountPage = {
  overview: WorkspaceOverview;
  actions: AccountSettingsActions;
  numbers: readonly AccountNumberRow[];
  /** The assistant's voice and tone, in a line. */
  voice: string;
  /** Which calls are recorded, in a line. */
  recording: string;
  openMenu: (entry: AccountNumberRow) => void;
};

export function accountSections(page: AccountPage): SettingsSection[] {
  // The order of this array is the order on the page. `flatMap` drops an undefined section, since
  // an empty array adds nothing.
  return [you, members, numbers, assistant, accountName, leaving].flatMap(
    (section) => section(page) ?? [],
  );
}

/**
 * Any role but 'member' counts as managing, so a role added later would get the number menu and
 * the name field unless it is excluded here.
 */
const manages = ({ workspace }: WorkspaceOverview) => workspace.role !== 'member';

function you({ actions }: AccountPage): SettingsSection | undefined {
  const { me } = actions;
  if (!me) return undefined;
  const availability: SettingsItem = {
    id: 'availability',
    kind: 'choice',
    title: 'My availability',
    glyph: 'schedule',
    tone: 'tint',
    options: availabilityChoices,
    selected: availabilityOf(me),
    onSelect: actions.setAvailability,
  };
  // `id`, `glyph` and `tone` belong to the row, and `example` and `words` are renamed for the
  // tile. The rest, such as `keptAs`, `tidy` and `save`, passes straight through, so a property
  // added to `profileFields` reaches `SavedTextTile` unless it is taken out here.
  const fields = profileFields(me, actions).map(
    ({ id, glyph, tone, example, words, ...field }: ProfileField): SettingsItem => ({
      id,
      kind: 'tile',
      glyph,
      tone,
      content: (
        <SavedTextTile
          {...field}
          placeholder={example}
          capitalization={words ? 'words' : undefined}
        />
      ),
    }),
  );
  return { id: 'you', title: 'You', footer: actions.youNote, items: [availability, ...fields] };
}

function members({ overview, actions }: AccountPage): SettingsSection {
  const item: SettingsItem = {
    id: 'members',
    kind: 'nav',
    title: 'Members',
    glyph: 'group',
    tone: 'tint',
    value: String(overview.members.length),
    // The footer below holds `leaveNote`, which is set for the last owner alone. It explains here
    // why the page has no row for leaving.
    onPress: () => router.push('/accounts/members'),
  };
  return { id: 'members', footer: actions.leaveNote, items: [item] };
}

function numbers(page: AccountPage): SettingsSection | undefined {
  if (page.numbers.length === 0) return undefined;
  const items = page.numbers.map((entry): SettingsItem => {
    const { glyph, tone } = lineGlyph(entry.line);
    return {
      id: `number:${entry.id}`,
      kind: 'nav',
      title: entry.title,
      detail: entry.detail,
      glyph: listGlyph(glyph),
      tone,
      inactive: entry.reach === 'unused',
      // A manager gets the menu for any number. A member goes to the rules of one that answers,
      // and for others the tap does nothing.
      onPress() {
        if (manages(page.overview)) page.openMenu(entry);
        else if (entry.answers) openRules(entry.id);
      },
    };
  });
  return { id: 'numbers', title: 'Numbers', footer: numbersFootnote, items };
}

function assistant(page: AccountPage): SettingsSection {
  const rules: SettingsItem = {
    id: 'answers',
    kind: 'nav',
    title: 'Who it answers for',
    glyph: 'graphic_eq',
    tone: 'assistant',
    onPress: () => router.push('/rules'),
  };
  const voice: SettingsItem = {
    id: 'voice',
    kind: 'nav',
    title: 'Voice',
    detail: page.voice,
    glyph: 'record_voice_over',
    tone: 'tonal',
    onPress: () => router.push('/assistant/voice'),
  };
  const recording: SettingsItem = {
    id: 'recording',
    kind: 'nav',
    title: 'Recording',
    detail: page.recording,
    ...settingGlyphs.recording,
    onPress: () => router.push('/assistant/recording'),
  };
  // A number in use leads to its own rules.
  const anyAnswers = page.numbers.some(({ answers }) => answers);
  // With one answering number among three, the general rules row is dropped. With none, it is the
  // way in to the rules.
  const items = anyAnswers ? [voice, recording] : [rules, voice, recording];
  return { id: 'assistant', title: 'Assistant', items };
}

function accountName({ overview, actions }: AccountPage): SettingsSection | undefined {
  if (!manages(overview)) return undefined;
  const { name } = overview.workspace;
  const content = (
    <SavedTextTile
      keptAs="Account name"
      label="Account name"
      capitalization="words"
      value={name}
      placeholder={name}
      maxLength={longestName}
      save={actions.rename}
    />
  );
  return {
    id: 'name',
    title: 'Name',
    footer: 'Everyone in it sees the new name.',
    items: [{ id: 'account-name', kind: 'tile', glyph: 'edit_note', tone: 'tonal', content }],
  };
}

function leaving({ overview, actions: { leave } }: AccountPage): SettingsSection | undefined {
  // The action is missing for the last owner and for someone not found among the members.
  if (!leave) return undefined;
  const item: SettingsItem = {
    id: 'leave',
    kind: 'nav',
    title: `Leave ${overview.workspace.name}`,
    glyph: 'logout',
    tone: 'destructive',
    destructive: true,
    // The promise is dropped on purpose: the row has no use for the answer to the question.
    onPress: () => void leave(),
  };
  return { id: 'leave', items: [item] };
}
