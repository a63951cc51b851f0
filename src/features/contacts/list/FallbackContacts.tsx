/*
 * Joins the filtered contacts with the directory's rows and the favorites into lettered or
 * filtered sections, and draws them with a footer and a button for a new contact. The filter comes
 * either from the native search field or from the chips drawn here, depending on `inputOwned`. One
 * list of actions serves both the native field and the footer, and presses from either end in
 * `act`. A row reports its id, which is looked up among the filtered contacts before anything
 * opens.
 */
import { useMemo, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { dragClosesKeyboard } from '@/platform/dragClosesKeyboard';
import { KeyboardRoom } from '@/platform/keyboardRoom';
import { ListCell } from '@/platform/listCell';
import { steadyScroll } from '@/platform/steadyScroll';
import { useLatestHandler } from '@/state';
import { EmptyState, ExtendedFloatingButton, Foot, T, useFromTop } from '@/ui';
import {
  useContactsInputState,
  useDirectoryControls,
  useDirectoryCreateContact,
  useDirectoryRows,
  useWorkspaceActions,
  useWorkspaceSelector,
} from '@/workspace';
import { fallbackMenuAvailable, useFallbackInput } from '../native/input/useFallbackInput';
import { ContactRow } from './ContactRow';
import {
  fallbackSections,
  type FallbackRow,
  type FallbackSection,
  type RowCache,
} from './fallbackSections';
import { ListControls } from './ListControls';
import { ListFooter } from './ListFooter';
import { emptyList, IMPORT_TITLE, listActions, type ListAction } from './listWording';
import { useListScroll } from './useListScroll';

/** The app's own list of contacts. `inputOwned`: a native search field stands above it. */
export function FallbackContacts({ inputOwned }: { inputOwned: boolean }) {
  const controls = useDirectoryControls();
  const { filters, importAvailable, importing, duplicateCount } = controls;
  const { bottom } = useSafeAreaInsets();
  const { getFilteredContacts, importContacts, open, showContact } = useWorkspaceActions();
  const query = useWorkspaceSelector((workspace) => workspace.query.trim());

  const [chosenFilter, chooseFilter] = useState('all');
  // A chosen filter can disappear from `filters`, as a group may. The list then falls back to
  // 'all', while the choice itself is kept and applies again should the filter return.
  const ownFilter = filters.some(({ id }) => id === chosenFilter) ? chosenFilter : 'all';
  const inputFilter = useContactsInputState().filter;
  // Both filters are read on each render, since hooks can't be called conditionally; the one not
  // in use is ignored.
  const filter = inputOwned ? inputFilter : ownFilter;
  const sections = useSections(filter);

  // The key changes with the scope, the filter or the trimmed query, so contacts that change under
  // the same three don't count as another list, nor does a space typed at the end of the query.
  const list = useFromTop<FallbackRow, FallbackSection>(`${controls.scope} ${filter} ${query}`);
  const { scrolled, expanded, onScroll } = useListScroll();

  // The contact may have left the filtered list since the row was drawn; the press then does
  // nothing.
  const openRow = useLatestHandler((id: string) => {
    const contact = getFilteredContacts().find((one) => one.id === id);
    if (contact) showContact(contact);
  });
  // Anything other than 'import' opens the matches, so a further kind of action would need a
  // branch of its own here.
  const act = (id: ListAction['id']) => (id === 'import' ? void importContacts() : open('matches'));
  const actions = useMemo(
    () => listActions({ importAvailable, importing, duplicateCount }),
    [duplicateCount, importAvailable, importing],
  );
  useFallbackInput(inputOwned, actions, scrolled, act);

  // The empty list offers an import only when nothing else explains its emptiness: no query, no
  // filter and no import under way.
  const offersImport =
    sections.length === 0 && !query && filter === 'all' && importAvailable && !importing;
  // The footer has no actions where the native field has a menu for them. Elsewhere 'import' is
  // left out during a search, and also when the empty list already offers it, so that the same
  // button doesn't appear twice. Other actions stay in both cases.
  const footerActions =
    inputOwned && fallbackMenuAvailable()
      ? []
      : actions.filter(({ id }) => id !== 'import' || !(query || offersImport));

  // The bottom padding of 88 above the inset lets the last content scroll clear of the floating
  // button, which stands 16 above it. `first` is found by comparing section objects, so just the
  // topmost title gets the smaller padding.
  return (
    <View style={styles.page}>
      {!inputOwned && (
        <ListControls
          filters={filters}
          filter={filter}
          onFilter={chooseFilter}
          scrolled={scrolled}
        />
      )}
      <SectionList
        ref={list}
        sections={sections}
        CellRendererComponent={ListCell}
        keyExtractor={idOf}
        renderSectionHeader={({ section }) => (
          <SectionTitle title={section.title} first={section === sections[0]} />
        )}
        renderItem={({ item, index, section }) => (
          <ContactRow
            row={item}
            first={index === 0}
            last={index === section.data.length - 1}
            onOpen={openRow}
          />
        )}
        ListEmptyComponent={
          <View style={styles.empty}>
            <EmptyState
              {...emptyList(query !== '', filter, controls.emptyMessage)}
              action={
                offersImport ? { label: IMPORT_TITLE, onPress: () => act('import') } : undefined
              }
            />
          </View>
        }
        ListFooterComponent={
          <>
            <ListFooter actions={footerActions} onAction={act} consentText={controls.consentText} />
            <KeyboardRoom />
          </>
        }
        stickySectionHeadersEnabled={false}
        initialNumToRender={24}
        windowSize={7}
        maxToRenderPerBatch={5}
        updateCellsBatchingPeriod={25}
        keyboardShouldPersistTaps="handled"
        {...dragClosesKeyboard}
        scrollEventThrottle={32}
        onScroll={onScroll}
        style={steadyScroll}
        contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: bottom + 88 }}
      />
      <NewContactButton expanded={expanded} bottom={bottom + 16} />
    </View>
  );
}

const idOf = ({ id }: FallbackRow) => id;

/**
 * Gives back the same sections until one of their inputs changes. Without a scope the directory's
 * rows are passed over, and the sections are built with an empty index.
 */
function useSections(filter: string): FallbackSection[] {
  const contacts = useWorkspaceSelector((workspace) => workspace.getFilteredContacts());
  const favoriteIds = useWorkspaceSelector((workspace) => workspace.favoritesState.ids);
  const { scope, rows } = useDirectoryRows();
  // Held in state so that one cache lasts as long as the list does; the initializer runs once.
  // Being weak, it doesn't keep objects alive that nothing else uses.
  const [cache] = useState<RowCache>(() => new WeakMap());
  // Indexed apart, so that a keystroke costs only as much as it finds.
  const byId = useMemo(() => new Map(scope ? rows.map((row) => [row.id, row]) : []), [rows, scope]);
  // A new query changes `contacts` but leaves `byId` alone. The cache hands back the same row
  // objects for unchanged people, which is what lets `ContactRow` skip drawing them.
  return useMemo(
    () => fallbackSections(contacts, byId, favoriteIds, filter, cache),
    [byId, cache, contacts, favoriteIds, filter],
  );
}

function SectionTitle({ title, first }: { title: string; first: boolean }) {
  return (
    <T
      variant="titleSmall"
      weight="600"
      color="tintText"
      role="heading"
      style={[styles.title, { paddingTop: first ? 16 : 18 }]}
    >
      {title}
    </T>
  );
}

/**
 * `bottom` already includes the safe-area inset. It places the button and is also what `Foot` gets
 * as its height above the edge.
 */
function NewContactButton({ expanded, bottom }: { expanded: boolean; bottom: number }) {
  const { enabled, createContact } = useDirectoryCreateContact();
  if (!enabled) return null;
  return (
    <View style={{ position: 'absolute', end: 16, bottom }}>
      <Foot raised={bottom} />
      <ExtendedFloatingButton
        label="New contact"
        glyph="person_add"
        expanded={expanded}
        onPress={createContact}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  empty: { minHeight: 360 },
  title: { paddingHorizontal: 16, paddingBottom: 8 },
});
