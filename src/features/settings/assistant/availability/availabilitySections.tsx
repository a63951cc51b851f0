/*
 * Turns the availability view into the sections of a settings page, each a plain description of
 * items with their values and handlers. The functions keep no state: what they show comes from the
 * view or the form for a new item, and what the user does goes back there. What can be changed is
 * disabled unless the view is editable, while the button that adds an item waits for the form to
 * be ready. Brief and groups meet in the grant sections, where a group's disclosure list holds the
 * keys of brief items.
 */
import { type BriefItem, defaultPublicLine } from '@/domain';
import {
  SavedTextTile,
  type SettingsItem,
  type SettingsSection,
  TileTextField,
  withReadOnlyNote,
} from '@/features/settings-kit';
import { awayHandlingChoices } from '../groups/groupWording';
import { settingGlyphs } from '../summaries/settingGlyphs';
import { nameFootnote, publicLineFootnote } from './availabilityWording';
import type { AvailabilityView } from './useAvailabilitySettings';
import type { NewBriefItem } from './useNewBriefItem';

const briefItemGlyph = { glyph: 'edit_note', tone: 'labelSecondary' } as const;

/**
 * The end is offered only while the status is busy or away. `view.state` is the state in effect,
 * so a status whose end has passed counts as available and loses the row too.
 */
export function statusSection(view: AvailabilityView): SettingsSection {
  const disabled = !view.editable;
  // The spread brings `selected` and `options` from untilChoice, so a stored end shows up as an
  // extra option at the top of the list.
  const until: SettingsItem = {
    id: 'until',
    kind: 'choice',
    title: 'Until',
    glyph: 'event',
    tone: 'tint',
    ...view.until,
    disabled,
    onSelect: view.chooseUntil,
  };
  return {
    id: 'status',
    title: 'Your status',
    footer: withReadOnlyNote(view.summary, view),
    items: [
      {
        id: 'state',
        kind: 'choice',
        title: 'Status',
        ...settingGlyphs.availability,
        options: view.statusChoices,
        selected: view.state,
        disabled,
        onSelect: view.chooseState,
      },
      ...(view.state === 'available' ? [] : [until]),
      {
        id: 'do-not-disturb',
        kind: 'toggle',
        title: 'Do Not Disturb in Zandle',
        detail: 'Save messages instead of ringing this app',
        glyph: 'do_not_disturb_on',
        tone: 'labelSecondary',
        value: view.doNotDisturb,
        retry: 'idempotent',
        disabled,
        onChange: view.setDoNotDisturb,
      },
    ],
  };
}

/**
 * The placeholder is the line callers hear when nothing is stored, so an empty field still shows
 * the owner what is said.
 */
export const publicLineSection = (view: AvailabilityView): SettingsSection => ({
  id: 'hear',
  title: 'What callers hear',
  footer: publicLineFootnote,
  items: [
    {
      id: 'public-line',
      kind: 'tile',
      ...settingGlyphs.whatCallersHear,
      content: (
        <SavedTextTile
          keptAs="What any caller hears"
          accessibilityLabel="What any caller hears"
          value={view.availability.publicLine}
          placeholder={defaultPublicLine}
          multiline
          maxLength={200}
          enabled={view.editable}
          save={view.savePublicLine}
        />
      ),
    },
  ],
});

/**
 * An empty field means that the name is kept private, hence the placeholder. The field saves
 * through `view.saveName`, which also receives the text the owner saw, to notice a change made
 * elsewhere.
 */
export const nameSection = (view: AvailabilityView): SettingsSection => ({
  id: 'name',
  title: 'Name callers hear',
  footer: nameFootnote,
  items: [
    {
      id: 'name',
      kind: 'tile',
      ...settingGlyphs.nameCallersHear,
      content: (
        <SavedTextTile
          keptAs="Name callers hear for the account"
          accessibilityLabel="Name callers hear"
          value={view.availability.nameForCallers}
          placeholder="Not shared"
          capitalization="words"
          maxLength={60}
          enabled={view.editable}
          save={view.saveName}
        />
      ),
    },
  ],
});

/**
 * Lists the stored items first, then the two fields and the button for a new one. The ids of
 * stored items carry a prefix, so that an item with the key `new-text` can't clash with the field
 * of that id.
 */
export const briefSection = (
  { availability, briefFootnote, editable }: AvailabilityView,
  form: NewBriefItem,
  openMenu: (item: BriefItem) => void,
): SettingsSection => ({
  id: 'brief',
  title: 'Away brief',
  footer: briefFootnote,
  items: [
    ...availability.briefItems.map((item): SettingsItem => ({
      id: `item:${item.key}`,
      kind: 'nav',
      title: item.label,
      detail: item.text,
      ...briefItemGlyph,
      disabled: !editable,
      // Opens the menu for this item and changes nothing by itself; removal happens from the menu.
      onPress: () => openMenu(item),
    })),
    {
      id: 'new-label',
      kind: 'tile',
      content: (
        <TileTextField
          label="Label"
          placeholder="Such as Back on"
          value={form.label}
          maxLength={60}
          imeAction="next"
          enabled={editable}
          onChange={form.setLabel}
          onImeAction={form.focusText}
        />
      ),
    },
    {
      id: 'new-text',
      kind: 'tile',
      content: (
        <TileTextField
          fieldRef={form.textField}
          label="What your assistant may say"
          placeholder="Such as Back on Monday"
          value={form.text}
          multiline
          maxLength={500}
          enabled={editable}
          onChange={form.setText}
        />
      ),
    },
    {
      id: 'add-item',
      kind: 'nav',
      title: 'Add to brief',
      glyph: 'add',
      tone: 'tint',
      disabled: !form.ready,
      inactive: !form.ready,
      onPress: form.add,
    },
  ],
});

/**
 * One choice for each group in `view.groups`. It decides which grant sections exist: a group set
 * to `handle` gets one below, and a group set to `intake` has none.
 */
export const awaySection = (view: AvailabilityView): SettingsSection => ({
  id: 'away',
  title: "While you're away",
  footer: "How the assistant answers each group while you're busy or away.",
  items: view.groups.map((group) => ({
    id: `away:${group.id}`,
    kind: 'choice',
    title: group.name,
    glyph: group.name === 'Clients' ? 'work' : 'group',
    tone: 'tonal',
    options: awayHandlingChoices,
    selected: group.rule.whenAway,
    disabled: !view.editable,
    // Passes the whole group, of which the view uses only the id. The change is then made to the
    // stored group, not to the copy shown here.
    onSelect: (handling: 'handle' | 'intake') => view.chooseHandling(group, handling),
  })),
});

/**
 * Gives each group on `handle` a section with one toggle per brief item: two such groups and three
 * items make two sections of three toggles. The same key occurs in several sections, so a toggle's
 * id needs the group's id as well.
 */
export const grantSections = (view: AvailabilityView): SettingsSection[] =>
  view.groups
    .filter(({ rule }) => rule.whenAway === 'handle')
    .map((group) => ({
      id: `grants:${group.id}`,
      title: `${group.name} may hear`,
      items: view.availability.briefItems.map(({ key, label }) => ({
        id: `grant:${group.id}:${key}`,
        kind: 'toggle',
        title: label,
        ...briefItemGlyph,
        value: group.rule.disclosure.includes(key),
        disabled: !view.editable,
        // `allowed` is the value the toggle should get, not a request to flip it.
        onChange: (allowed: boolean) => view.allowItem(group, key, allowed),
      })),
    }));
