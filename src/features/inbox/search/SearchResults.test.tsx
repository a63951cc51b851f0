/*
 * Renders the result list with made-up hits to check two things: that a drawing given up halfway
 * does not disturb the rows in sight, and that a highlight stays on its digits when direction
 * marks are inserted.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Suspense, useDeferredValue, useMemo } from 'react';
import { ScrollView } from 'react-native';
import type { ContactHit, Highlight } from '@/presentation';
import { ThemeProvider } from '@/ui';
import { VizezStateProvider } from '@/workspace';
import { SearchResults } from './SearchResults';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

/**
 * One promise that never settles, thrown at each attempt, keeps the Suspense boundary from
 * finishing.
 */
const never = new Promise(() => {});
function Waiting(): never {
  throw never;
}

const noFilters = [] as const;
const actions = {
  asked: 'ana',
  entryOf: () => undefined,
  onOpen() {},
  onCall() {},
  onFilter() {},
  onExpand() {},
};

/**
 * The name doubles as contactId, from which the row key is made, so names within a list must
 * differ.
 */
const hit = (name: string): ContactHit => ({
  contactId: name,
  favourite: false,
  name: { text: name, ranges: [] },
  detail: { text: '', ranges: [] },
});

type Names = readonly string[];

/** What is found after `drawn` is never drawn to the end, as when the next key always comes first. */
function Search({ found, drawn }: { found: Names; drawn: Names }) {
  // On a rerender the first pass still holds the old names and finishes. The deferred pass then
  // gets the new ones, differs from drawn and suspends, so it is never committed.
  const deferred = useDeferredValue(found);
  const sections = useMemo(
    () => [
      {
        key: 'contacts',
        id: 'contacts',
        title: 'Contacts',
        data: deferred.map(hit),
        more: 0,
      } as const,
      { key: 'people', id: 'people', title: 'People', data: [hit('Ben')], more: 0 } as const,
    ],
    [deferred],
  );
  return (
    <VizezStateProvider vizez={{ account: { id: 'maya' }, connected: true } as never}>
      <Suspense>
        <SearchResults sections={sections} filterTokens={noFilters} {...actions} />
        {deferred !== drawn && <Waiting />}
      </Suspense>
    </VizezStateProvider>
  );
}

test('rows that follow after an interrupted drawing are those of the results in sight', async () => {
  // The list first draws 12 cells, headers and footers included. With 12 names Ben is at index 15,
  // after a header, 12 rows, a footer and another header, so he appears only if later batches
  // work.
  const names = Array.from({ length: 15 }, (_, place) => `Ana ${place}`);
  const drawn = names.slice(0, 12);
  render(<Search found={drawn} drawn={drawn} />, { wrapper: ThemeProvider });
  screen.rerender(<Search found={names} drawn={drawn} />);

  // The list then draws its next rows by itself.
  const list = screen.UNSAFE_getByType(ScrollView);
  // No native layout happens in a test, so the sizes the list needs to draw further are sent by
  // hand.
  fireEvent(screen.getByText('Contacts'), 'layout', {
    nativeEvent: { layout: { x: 0, y: 0, width: 400, height: 60 } },
  });
  fireEvent(list, 'contentSizeChange', 400, 1200);
  fireEvent.scroll(list, {
    nativeEvent: {
      contentOffset: { y: 10 },
      contentSize: { height: 1200, width: 400 },
      layoutMeasurement: { height: 800, width: 400 },
    },
  });
  expect(await screen.findByText('Ben')).toBeOnTheScreen();
});

test('a number beside Arabic keeps its order in what was found, and the mark its place', () => {
  // Index 11 is the first digit of 555 and 14 is one past its last. The mark inserted before the
  // bracket shifts the range to [12, 15]; left unmoved, it would cut a space and two fives.
  const detail: Highlight = { text: 'رقمي (202) 555-0143 شكرا', ranges: [[11, 14]] };
  const data = [{ ...hit('Ana'), detail }];
  const section = { key: 'contacts', id: 'contacts', title: 'Contacts', data, more: 0 } as const;
  render(
    <VizezStateProvider vizez={{ account: { id: 'maya' }, connected: true } as never}>
      <SearchResults sections={[section]} filterTokens={noFilters} {...actions} />
    </VizezStateProvider>,
    { wrapper: ThemeProvider },
  );
  expect(screen.getByText('555')).toBeOnTheScreen();
  expect(screen.getByText('رقمي \u2066(202) 555-0143\u2069 شكرا')).toBeOnTheScreen();
});
