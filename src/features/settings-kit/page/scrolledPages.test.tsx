/*
 * Checks that the header changes colour once a page has left its top, and changes back on its
 * return. The settings list and the plain column go through the same steps inside a router stack,
 * because the colour travels from the page to the header through `Stack.Screen` options.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { ScrollView, Text } from 'react-native';
import { ThemeProvider } from '@/ui';
import { MaterialSettingsPage } from './MaterialSettingsPage';
import { PageColumn } from './PageColumn';

const sections = [{ id: 'one', items: [{ id: 'a', kind: 'info', title: 'Row' } as const] }];

test.each([
  ['a list', () => <MaterialSettingsPage frame={false} sections={sections} />],
  [
    'a column',
    () => (
      <PageColumn>
        <Text>Row</Text>
      </PageColumn>
    ),
  ],
])('the bar sets itself off from %s that has left its top', (_, Page) => {
  renderRouter({
    _layout: () => (
      <ThemeProvider>
        <Stack />
      </ThemeProvider>
    ),
    index: Page,
  });
  const color = () => {
    // The colour is read from the native header's own props, so the whole way through the
    // navigator is covered.
    const [bar] = screen.UNSAFE_root.findAll(
      ({ type }) => String(type) === 'RNSScreenStackHeaderConfig',
    );
    return bar?.props.backgroundColor;
  };
  const size = { width: 400, height: 800 };
  const scrollTo = (y: number) =>
    fireEvent.scroll(screen.UNSAFE_getByType(ScrollView), {
      nativeEvent: { contentOffset: { x: 0, y }, contentSize: size, layoutMeasurement: size },
    });
  const atRest = color();
  expect(atRest).toBeDefined();
  // One point is enough: the column counts as scrolled at any offset above 0.
  scrollTo(1);
  expect(color()).not.toEqual(atRest);
  scrollTo(0);
  expect(color()).toEqual(atRest);
});
