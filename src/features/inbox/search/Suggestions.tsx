/*
 * Fills the search screen while there is no query to run, with recent queries first and a strip of
 * people below. The strip is worked out from conversations, favourites and names, and again only
 * when one of these changes. Pressing a recent query hands its text to onSearch, and its close
 * button hands the same text to onForget. When there is neither a query nor a person to offer, an
 * empty state takes their place.
 */
import { useMemo } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { OwnerContactReplica } from '@/domain';
import { contactsStrip, inboxEmptyStates, type PersonThread } from '@/presentation';
import { Enter, Glyph, RoundButton, SegmentedRow, T, useTokens } from '@/ui';
import { useVizezState } from '@/workspace';
import { HomeContactsStrip } from '../rows/HomeContactsStrip';
import { HomeEmptyState } from '../rows/HomeEmptyState';
import { HomeSectionTitle } from '../rows/HomeSectionTitle';
import { tileStyles } from '../rows/PersonTile';
import { rowStyles } from '../rows/rowParts';
import { dragClosesKeyboard } from '@/platform/dragClosesKeyboard';
import { KeyboardRoom } from '@/platform/keyboardRoom';

/**
 * A query is known by its text alone, so the exact string shown must be passed back for the right
 * one to be removed.
 */
type RecentActions = { onSearch: (query: string) => void; onForget: (query: string) => void };
export type RecentSearches = RecentActions & { recent: readonly string[] };

type Props = RecentSearches & {
  people: readonly PersonThread[];
  favourites: readonly OwnerContactReplica[];
  onOpenPerson: (contactId: string) => void;
};

/** What the search offers before anything is typed. */
export function Suggestions({ people, favourites, recent, onOpenPerson, ...actions }: Props) {
  const { space } = useTokens();
  const { bottom } = useSafeAreaInsets();
  const names = useVizezState((vizez) => vizez.names);
  // Each person is reduced to key, name and contact id; the id is undefined for someone who is not
  // a contact.
  const offered = useMemo(
    () =>
      contactsStrip(
        people.map(({ key, name, contact }) => ({ key, name, contactId: contact?.id })),
        favourites,
        names,
      ),
    [favourites, names, people],
  );
  // The query can serve as the row key because the list holds none twice. Titles and strip are
  // left out when they would stand over nothing, and the empty state needs both lists to be empty.
  // Taps persist as "handled" so that a suggestion answers the first press with the keyboard still
  // up.
  return (
    <ScrollView
      contentContainerStyle={{ paddingBottom: bottom + space.xxl }}
      keyboardShouldPersistTaps="handled"
      {...dragClosesKeyboard}
    >
      <Enter>
        {recent.length > 0 && <HomeSectionTitle title="Recent" />}
        {recent.map((query, place) => (
          <RecentRow
            key={query}
            query={query}
            first={place === 0}
            last={place === recent.length - 1}
            {...actions}
          />
        ))}
        {offered.length > 0 && (
          <HomeContactsStrip people={offered} heading="section" onOpenPerson={onOpenPerson} />
        )}
        {recent.length + offered.length === 0 && (
          <HomeEmptyState state={inboxEmptyStates.emptySearch} />
        )}
      </Enter>
      <KeyboardRoom />
    </ScrollView>
  );
}

function RecentRow(props: RecentActions & { query: string; first: boolean; last: boolean }) {
  // What is left in place is first and last, which go straight to the segmented row.
  const { query, onSearch, onForget, ...place } = props;
  const { colors, space } = useTokens();
  // Both spoken labels contain the query, so the remove buttons of several rows can be told apart
  // by ear.
  return (
    <View style={tileStyles.place}>
      <SegmentedRow
        {...place}
        role="button"
        aria-label={`Search ${query}`}
        onPress={() => onSearch(query)}
        contentStyle={{ minHeight: 56, paddingRight: space.xs }}
        trailing={
          <View style={{ marginEnd: space.sm }}>
            <RoundButton
              label={`Remove ${query} from recent searches`}
              onPress={() => onForget(query)}
            >
              <Glyph name="close" size={20} color={colors.labelSecondary} />
            </RoundButton>
          </View>
        }
      >
        <Glyph name="schedule" color={colors.labelSecondary} />
        <T variant="bodyLarge" numberOfLines={1} style={rowStyles.rest}>
          {query}
        </T>
      </SegmentedRow>
    </View>
  );
}
