/*
 * Shows one line's page, found by the id in the route, or MissingLine when useLine finds nothing.
 * lineSections turns the line view into sections for the settings page: state and actions both
 * come from that view, so the page itself changes nothing directly. A released line gets the hero
 * alone.
 */
import { useLineAccount } from '@/features/lines';
import { leavingWithAccount } from '@/features/settings';
import {
  MaterialSettingsPage,
  type SettingsItem,
  type SettingsSection,
  useNativeSavedText,
} from '@/features/settings-kit';
import { useRouteTexts } from '@/platform/routeTexts';
import { Glyph, OutlinedTextField, useTokens } from '@/ui';
import { lineNameLimit } from '../claim/lineName';
import { LineHero } from './LineHero';
import { MissingLine } from './MissingLine';
import { useLine, type LineView } from './useLine';

export const LineDetailScreen = leavingWithAccount(LineDetailPage);

function LineDetailPage() {
  // A route without an id looks up the empty id rather than undefined.
  const { id = '' } = useRouteTexts<{ id?: string }>();
  const line = useLine(id);
  if (line) return <MaterialSettingsPage sections={lineSections(line)} />;
  return <MissingLine title="This line isn't available" />;
}

/**
 * Wraps a single item in a section of its own that borrows the item's id, so these ids have to
 * differ within the page.
 */
const section = (item: SettingsItem): SettingsSection => ({ id: item.id, items: [item] });

function lineSections(line: LineView): SettingsSection[] {
  const hero = section({ id: 'hero', kind: 'custom', content: <LineHero line={line} /> });
  // Leaving here keeps renaming, choosing and removing away from a line that is no longer active.
  if (line.released) return [hero];
  const redirects = section({
    id: 'redirected-numbers',
    kind: 'nav',
    title: 'Numbers that forward here',
    detail: line.forwardsHere,
    glyph: 'call_received',
    tone: 'tint',
    onPress: line.openRedirectedNumbers,
  });
  const capability: SettingsItem = {
    id: 'capability',
    kind: 'info',
    title: line.capability,
    detail: line.country,
    glyph: line.capabilityGlyph,
    tone: 'success',
  };
  // The key on NameField gives each line a fresh field, so text typed for one line can't carry
  // over to another. Removal is disabled while the line is busy.
  return [
    hero,
    section({ id: 'name', kind: 'custom', content: <NameField key={line.id} line={line} /> }),
    ...(line.canReceiveRedirects ? [redirects] : []),
    { id: 'use', items: [choiceItem(line), capability] },
    section({
      id: 'remove',
      kind: 'nav',
      title: 'Remove number',
      detail: line.removalNews,
      glyph: 'delete',
      tone: 'destructive',
      destructive: true,
      disabled: line.busy,
      onPress: line.remove,
    }),
  ];
}

/**
 * The selected line gets a plain row with a check mark and no press handler; any other line gets
 * an action that selects it.
 */
function choiceItem({ choice, choiceGlyph, selected, choose }: LineView): SettingsItem {
  const look = { id: 'choose', title: choice, glyph: choiceGlyph, tone: 'tint' } as const;
  return selected
    ? { ...look, kind: 'info', trailing: <ChosenMark /> }
    : { ...look, kind: 'nav', action: true, onPress: choose };
}

function ChosenMark() {
  return <Glyph name="check" color={useTokens().material.primary} />;
}

function NameField({ line: { label, busy, rename } }: { line: LineView }) {
  // Typing changes only the field's text. Submitting and leaving the field both go through the
  // hook, which saves with rename.
  const name = useNativeSavedText({ value: label, save: rename });
  const shared = useLineAccount();
  // In a shared account the name is visible to others, so the field says who sees it, unless there
  // is news about the name to show instead.
  const readers = shared ? `Everyone in ${shared.name} sees` : 'Only you see';
  return (
    <OutlinedTextField
      label={name.caption('Name')}
      placeholder="Work, Family, or Travel"
      supportingText={name.news ?? `${readers} this name.`}
      value={name.text}
      onChangeText={name.onChange}
      onSubmitEditing={name.submit}
      onBlur={name.commit}
      editable={!busy && !name.saving}
      maxLength={lineNameLimit}
      autoCapitalize="words"
      returnKeyType="done"
    />
  );
}
