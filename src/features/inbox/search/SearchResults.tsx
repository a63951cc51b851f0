/*
 * Lists the found sections with their titles, rows and a button for the hits held back, above
 * which stand suggested Home filters. The outer component publishes its props and the inner one
 * draws from what was published, so sections and callbacks reach the list as one record. Clock and
 * connection are read once here and handed down to the rows. Presses go back up through the
 * callbacks, and this code changes no search state itself.
 */
import { memo } from 'react';
import { SectionList, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ListCell } from '@/platform/listCell';
import { Pressable } from '@/platform/pressable';
import {
  inboxEmptyStates,
  shortFilterName,
  useLocalDayClock,
  type HomeFilter,
  type SearchHit,
  type SearchSectionId,
} from '@/presentation';
import { useStore } from '@/state';
import { AssistChip, ContentGlyph, Enter, Glyph, T, useFromTop, useTokens } from '@/ui';
import { usePublished, useVizezState } from '@/workspace';
import { HomeEmptyState } from '../rows/HomeEmptyState';
import { HomeSectionTitle } from '../rows/HomeSectionTitle';
import { ResultRow, type ResultActions } from './ResultRow';
import { hitKey, type ShownSection } from './shownSections';
import { dragClosesKeyboard } from '@/platform/dragClosesKeyboard';
import { KeyboardRoom } from '@/platform/keyboardRoom';

type Props = ResultActions & {
  /** What was asked for: other results of the same are no other list. */
  asked: string;
  sections: readonly ShownSection[];
  filterTokens: readonly HomeFilter[];
  onFilter: (filter: HomeFilter) => void;
  onExpand: (id: SearchSectionId) => void;
};

/**
 * Results are drawn when there is time, and that drawing may be given up halfway. The list would
 * then mix its rows with sections that never came, so it gets only what has been drawn to the end.
 */
export const SearchResults = memo(function SearchResults(props: Props) {
  return <ResultList {...useStore(usePublished(props))} />;
});

const ResultList = memo(function ResultList(props: Props) {
  // What remains in actions is entryOf, onOpen and onCall, just what a row expects besides its own
  // values.
  const { asked, sections, filterTokens, onFilter, onExpand, ...actions } = props;
  const { space } = useTokens();
  const { bottom } = useSafeAreaInsets();
  const online = useVizezState((vizez) => vizez.connected);
  const today = useLocalDayClock();
  const list = useFromTop<SearchHit, ShownSection>(asked);
  // First and last are counted within a section, so a lone hit is both. The batch numbers count
  // cells, and titles and footers are cells too: five contacts with theirs take 7 of the first 12,
  // leaving the next title and four rows. After that, up to 5 cells are added at a time, 25 ms
  // apart. Taps persist as "handled" so that a row answers the first press while the keyboard is
  // up.
  return (
    <Enter style={{ flex: 1 }}>
      <SectionList
        ref={list}
        sections={sections}
        CellRendererComponent={ListCell}
        keyExtractor={hitKey}
        renderSectionHeader={({ section }) => <HomeSectionTitle title={section.title} />}
        renderItem={({ item, index, section }) => (
          <ResultRow
            {...actions}
            hit={item}
            first={index === 0}
            last={index === section.data.length - 1}
            now={today}
            online={online}
          />
        )}
        renderSectionFooter={({ section }) => <ShowAll section={section} onExpand={onExpand} />}
        ListHeaderComponent={<FilterSuggestions filters={filterTokens} onFilter={onFilter} />}
        ListEmptyComponent={<HomeEmptyState state={inboxEmptyStates.noMatch} />}
        ListFooterComponent={KeyboardRoom}
        style={{ marginTop: space.sm }}
        contentContainerStyle={{ paddingBottom: bottom + space.xxl }}
        stickySectionHeadersEnabled={false}
        keyboardShouldPersistTaps="handled"
        {...dragClosesKeyboard}
        initialNumToRender={12}
        windowSize={7}
        maxToRenderPerBatch={5}
        updateCellsBatchingPeriod={25}
      />
    </Enter>
  );
});

function FilterSuggestions({
  filters,
  onFilter,
}: Pick<Props, 'onFilter'> & { filters: readonly HomeFilter[] }) {
  const { space } = useTokens();
  // Returns after the hook, since hooks must run in the same order on each render.
  if (filters.length === 0) return null;
  // The chip shows a short filter name but speaks the full one.
  return (
    <View
      style={{
        flexDirection: 'row',
        flexWrap: 'wrap',
        gap: space.sm,
        paddingHorizontal: space.lg,
        paddingVertical: space.sm,
      }}
    >
      {filters.map((filter) => (
        <AssistChip
          key={filter}
          label={`Show ${shortFilterName(filter)} on Home`}
          accessibilityLabel={`Show ${filter} on Home`}
          trailing={<ContentGlyph name="arrow_forward" size={18} />}
          onPress={() => onFilter(filter)}
        />
      ))}
    </View>
  );
}

function ShowAll({ section, onExpand }: Pick<Props, 'onExpand'> & { section: ShownSection }) {
  const { colors, ripple, space, touchTarget } = useTokens();
  // Nothing is held back when more is 0, as in an expanded section whose hits all came within the
  // limit.
  if (section.more <= 0) return null;
  // Adding the rows in sight to those held back gives the total: 5 shown and 7 more read "Show all
  // 12". Larger numbers are grouped as the locale does.
  const label = `Show all ${(section.data.length + section.more).toLocaleString()}`;
  // The spoken label adds the section title, because two sections may offer the same count.
  return (
    <Pressable
      role="button"
      aria-label={`${label}, ${section.title}`}
      onPress={() => onExpand(section.id)}
      android_ripple={{ color: ripple }}
      style={{
        minHeight: touchTarget,
        flexDirection: 'row',
        alignItems: 'center',
        gap: space.xs,
        paddingHorizontal: space.xxxl,
      }}
    >
      <T variant="labelLarge" color="tintText" tabular>
        {label}
      </T>
      <Glyph name="arrow_forward" size={18} color={colors.tintText} />
    </Pressable>
  );
}
