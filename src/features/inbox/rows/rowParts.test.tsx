/*
 * Checks that text with a blank line in it is shown as one flowing line, both in a row's preview
 * and in a search result. Each test renders the component inside the theme and looks for the
 * joined text.
 */
import { render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { ResultRow } from '../search/ResultRow';
import { RowPreviewLine } from './rowParts';

// Jest hoists this call above the imports, so the factory has to load the mock with its own
// `require`.
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

const text = 'Hi Maya,\n\nthe trombone is here';
/**
 * The default normalizer would collapse whitespace and hide a leftover break, so the tests pass
 * `String` to compare the text as rendered.
 */
const oneLine = 'Hi Maya, the trombone is here';

test('a row shows the words behind a blank line', () => {
  const line = { glyph: 'message', tone: 'secondary', italic: false, live: false } as const;
  render(<RowPreviewLine line={{ ...line, text }} lines={1} />, { wrapper: ThemeProvider });
  expect(screen.getByText(oneLine, { normalizer: String })).toBeOnTheScreen();
});

test('a search result shows the found words behind a blank line', () => {
  // The range covers 14 to 30, from the found word to the end, and so lies wholly behind the
  // break.
  const found = [text.indexOf('trombone'), text.length] as [number, number];
  const hit = { personKey: 'ana', conversationKey: '', lineId: '', number: '', name: 'Ana', at: 1 };
  const row = { first: true, last: true, now: 2, online: true };
  const actions = { entryOf: () => undefined, onOpen() {}, onCall() {} };
  render(<ResultRow hit={{ ...hit, snippet: { text, ranges: [found] } }} {...row} {...actions} />, {
    wrapper: ThemeProvider,
  });
  expect(screen.getByText(oneLine, { normalizer: String })).toBeOnTheScreen();
});
