/*
 * Renders avatars and the strip inside ThemeProvider and checks what a user sees, hears or
 * presses, then checks two pure helpers against tables. Monograms are hidden from accessibility,
 * so they are found only by queries that pass `hidden`, while buttons are found by role and spoken
 * name.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { simulatedDisplay } from '@/platform/simulated/display';
import { ThemeProvider } from '../theme';
import { Avatar } from './Avatar';
import { contactCaption, ShapedAvatarRow } from './ShapedAvatarRow';
import { statusDotMetrics } from './StatusDot';

const hidden = { includeHiddenElements: true };

test('an avatar is decoration', () => {
  render(<Avatar name="Ann Lee" />, { wrapper: ThemeProvider });
  expect(screen.queryByText('AL')).toBeNull();
  expect(screen.getByText('AL', hidden)).toBeTruthy();
});

test('a photo that fails leaves the initials, and the next one gets its chance', () => {
  const { rerender } = render(<Avatar name="Ann" photo={{ uri: 'gone.png' }} />, {
    wrapper: ThemeProvider,
  });
  fireEvent(screen.UNSAFE_getByType(Image), 'error');
  expect(screen.UNSAFE_queryByType(Image)).toBeNull();
  expect(screen.getByText('A', hidden)).toBeTruthy();

  // Rerendering keeps the same Avatar mounted, so this proves that a failure remembered for one
  // photo does not hold back another.
  rerender(<Avatar name="Ann" photo={{ uri: 'new.png' }} />);
  expect(screen.UNSAFE_getByType(Image).props.source).toEqual({ uri: 'new.png' });
});

test('a strip hands back the person who was pressed', () => {
  const people = [
    { key: '1', name: 'Ann Lee', favourite: true },
    { key: '2', name: 'Dr. Jane Smith', line: 'Work' },
  ];
  const onPress = jest.fn();
  // Set before the render, so the strip is laid out for enlarged text when its minimum width is
  // checked.
  simulatedDisplay.set({ fontScale: 1.25 });
  render(<ShapedAvatarRow people={people} onPress={onPress} />, { wrapper: ThemeProvider });
  fireEvent.press(screen.getByRole('button', { name: 'Dr. Jane Smith' }));
  expect(onPress).toHaveBeenCalledWith(people[1]);
  const favourite = screen.getByRole('button', { name: 'Ann Lee, favourite' });
  expect(favourite).toHaveStyle({ minWidth: 90 });
  expect(screen.getByText('Ann')).toBeTruthy();
});

// A leading "Dr." or "dr" keeps the word after it; otherwise the first word stands alone, with
// surrounding spaces dropped.
test.each([
  ['Dr. Jane Smith', 'Dr. Jane'],
  ['dr who', 'dr who'],
  ['Dr.', 'Dr.'],
  ['  Jane  Smith ', 'Jane'],
  ['', ''],
])('"%s" is captioned "%s"', (name, caption) => {
  expect(contactCaption(name)).toBe(caption);
});

// In both rows the dot is a quarter of the avatar: 44 / 4 = 11 and 32 / 4 = 8.
test.each([
  [44, 11, 2],
  [32, 8, 1.5],
])('an avatar of %d has a status dot of %d in a ring of %d', (size, diameter, ring) => {
  expect(statusDotMetrics(size)).toEqual({ diameter, ring });
});
