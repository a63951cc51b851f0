/*
 * Lists possible duplicates a page at a time, each as a section with the shared value, its
 * contacts and a row that declares them different people. The sheet reads matches and contacts
 * together, indexes the contacts by id and hands that index to the sections, which look up their
 * own pair. Sections report back with ids alone; the sheet's handlers turn those into opening a
 * contact or separating a match.
 */
import { memo, useMemo, useState } from 'react';
import { markMatchReviewed } from '@/data';
import { formatVizezNumber, type OwnerContactReplica } from '@/domain';
import { haptics } from '@/platform/haptics';
import { joinPresent } from '@/presentation';
import { useLatestHandler } from '@/state';
import {
  Avatar,
  avatarSize,
  EmptyState,
  GroupedRow,
  GroupedSection,
  SegmentedSurface,
  T,
  useTokens,
} from '@/ui';
import {
  useVizezActions,
  useVizezShallow,
  useWorkspaceActions,
  type ContactDuplicate,
} from '@/workspace';
import { contactProvenance } from '../card/cardWording';
import { markAsDifferentPeople } from '../card/contactChanges';

/**
 * Both the number of matches shown at first and the step by which more are added.
 */
const PAGE_SIZE = 20;

/** Pairs of contacts that share a detail. Nothing is merged here. */
export function MatchesSheet() {
  const { duplicates, contacts, workspaceIdentity } = useVizezShallow((vizez) => ({
    duplicates: vizez.duplicates,
    contacts: vizez.contacts,
    workspaceIdentity: vizez.workspaceIdentity,
  }));
  const { separateContactSources } = useVizezActions();
  const { close, showContactById } = useWorkspaceActions();
  const { colors } = useTokens();
  const [shownCount, setShownCount] = useState(PAGE_SIZE);
  // Kept until `contacts` changes: a new map on each render would make every memoized section draw
  // again.
  const people = useMemo(() => new Map(contacts.map((one) => [one.id, one])), [contacts]);

  const open = useLatestHandler((id: string) => {
    close();
    showContactById(id);
  });
  const separate = useLatestHandler((id: string) => {
    haptics.select();
    // The section passes the match's id alone, so the pair is looked up among the current
    // duplicates. One that has left them meanwhile ends here, with nothing separated or marked.
    const match = duplicates.find((one) => one.id === id);
    if (!match) return;
    // The first callback separates the sources of the match's contacts. The second records the
    // review under the workspace and match ids, with the `different` value it is called with.
    void markAsDifferentPeople(
      () => separateContactSources({ _tag: 'Pair', contactIds: match.contactIds }),
      (different) => markMatchReviewed(workspaceIdentity, id, different),
    );
  });

  if (duplicates.length === 0) {
    return (
      <EmptyState
        glyph="group"
        title="No possible duplicates"
        detail="Contacts that share a number or an email show here."
      />
    );
  }
  // With 45 matches, 20 shown leave min(25, 20) = 20 more, and 40 shown leave 5. The next press
  // raises the count to 60, `more` becomes -15 and the row goes away; `slice` takes the excess
  // without harm.
  const more = Math.min(duplicates.length - shownCount, PAGE_SIZE);
  return (
    // The sheet has the colour that rows usually have.
    <SegmentedSurface value={colors.groupedBackground}>
      <T variant="bodyMedium" color="labelSecondary">
        These contacts share a detail. They may be one person, or people who share a number. Both
        records are kept as they are.
      </T>
      {duplicates.slice(0, shownCount).map((match) => (
        <MatchSection
          key={match.id}
          match={match}
          people={people}
          onOpen={open}
          onSeparate={separate}
        />
      ))}
      {more > 0 && (
        <GroupedRow
          first
          last
          title={`Show ${more} more`}
          onPress={() => setShownCount(shownCount + PAGE_SIZE)}
        />
      )}
    </SegmentedSurface>
  );
}

/**
 * Looked up by a match's `kind` for the section's title and the glyph of its first row, so a new
 * kind needs an entry here.
 */
const kinds = {
  same_vizez: { title: 'Same phone number', glyph: 'call' },
  same_email: { title: 'Same email', glyph: 'mail' },
  same_external_identity: { title: 'Same contact record', glyph: 'person' },
} as const;

type SectionProps = {
  match: ContactDuplicate;
  people: ReadonlyMap<string, OwnerContactReplica>;
  onOpen: (contactId: string) => void;
  onSeparate: (matchId: string) => void;
};

const MatchSection = memo(function MatchSection(props: SectionProps) {
  const { match, people, onOpen, onSeparate } = props;
  const { kind, matchedValue } = match;
  // An empty array vanishes in `flatMap`, so a contact that is no longer in `people`, or whose
  // name is blank, drops out of the pair.
  const pair = match.contactIds.flatMap((id) => {
    const { name = '', source = '' } = people.get(id) ?? {};
    return name.trim() ? { id, name: name.trim(), provenance: contactProvenance(source) } : [];
  });
  // A single remaining contact has nobody to be compared with, so the whole section is left out.
  if (pair.length < 2) return null;
  return (
    <GroupedSection title={kinds[kind].title}>
      <GroupedRow
        first
        title={kind === 'same_vizez' ? formatVizezNumber(matchedValue) : matchedValue}
        glyph={{ glyph: kinds[kind].glyph, tone: 'tint' }}
      />
      {pair.map(({ id, name, provenance }) => (
        <GroupedRow
          key={id}
          title={name}
          detail={provenance}
          label={`${joinPresent([name, provenance], ', ')}. Open contact`}
          leading={<Avatar name={name} size={avatarSize.list} />}
          onPress={() => onOpen(id)}
        />
      ))}
      <GroupedRow
        last
        variant="add"
        title="Not the same person"
        glyph={{ glyph: 'person_check', tone: 'tint' }}
        onPress={() => onSeparate(match.id)}
      />
    </GroupedSection>
  );
});
