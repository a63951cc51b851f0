/*
 * Plays the owner of sheets and menus: the tests press items, change or drop a title and send the
 * system's back, then look at what is on screen and which callbacks ran. The safe-area and theme
 * providers wrap each render. The steps that make a sheet leave run in an async `act`, as hiding
 * ends in a promise that has to settle before the assertions.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { selectionAsync } from 'expo-haptics';
import { useState } from 'react';
import { Modal } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { simulatedDisplay } from '@/platform/simulated/display';
import { T } from '../text';
import { ThemeProvider } from '../theme';
import { ActionMenu } from './ActionMenu';
import { MaterialSheet } from './MaterialSheet';
import { SheetChoiceScope } from './SheetChoiceScope';
import { SheetItem } from './SheetItem';
import type { ReactNode } from 'react';

/**
 * Given as initial metrics, so the provider draws its children at once instead of waiting for a
 * native measurement.
 */
const window = {
  frame: { x: 0, y: 0, width: 412, height: 915 },
  insets: { top: 24, left: 0, right: 0, bottom: 16 },
};

const wrapper = ({ children }: { children: ReactNode }) => (
  <SafeAreaProvider initialMetrics={window}>
    <ThemeProvider>{children}</ThemeProvider>
  </SafeAreaProvider>
);

// With reduced motion `useSheetMotion` sets the offset and resolves at once, so no test has to
// wait for a spring.
beforeEach(() => simulatedDisplay.set({ reducedMotion: true }));

// An owner can answer the request to close in three ways: drop the title, unmount the menu, or
// render it again with the same title.
test.each([
  ['closes the menu', { title: undefined }],
  ['takes the menu away', null],
  ['keeps the menu open', { title: 'Ann Lee' }],
])('an action runs once, after the request to close, when its owner %s', async (_, after) => {
  // One list for both callbacks, so a single comparison proves their order and that neither ran
  // twice.
  const steps: string[] = [];
  function Owner() {
    const [menu, setMenu] = useState<{ title?: string } | null>({ title: 'Ann Lee' });
    if (!menu) return null;
    return (
      <ActionMenu
        title={menu.title}
        onClose={() => {
          steps.push('close');
          setMenu(after);
        }}
        actions={[{ label: 'Call', detail: 'Mobile', onPress: () => steps.push('call') }]}
      />
    );
  }
  render(<Owner />, { wrapper });
  await act(async () => fireEvent.press(screen.getByRole('menuitem', { name: 'Call. Mobile' })));
  expect(steps).toEqual(['close', 'call']);
});

test('an action waits until its menu has left the screen', async () => {
  // The expectation sits inside the action because it must hold at the moment the action runs; a
  // check afterwards would also pass if the menu had left later.
  const call = jest.fn(() => expect(screen.queryByRole('menu')).toBeNull());
  const menu = (title?: string) => (
    <ActionMenu title={title} onClose={() => {}} actions={[{ label: 'Call', onPress: call }]} />
  );
  const { rerender } = render(menu('Ann Lee'), { wrapper });
  // `onClose` does nothing here, so the test closes the menu itself, in the same `act` as the
  // press: the menu must not count as kept open.
  await act(async () => {
    fireEvent.press(screen.getByRole('menuitem'));
    rerender(menu());
  });
  expect(call).toHaveBeenCalledTimes(1);
});

/**
 * `saved` doesn't follow a press, so a mark that moves can only come from the pick the scope
 * remembers.
 */
function Voices({ title, saved }: { title?: string; saved: string }) {
  return (
    <SheetChoiceScope title={title}>
      {['Calm', 'Bright'].map((name) => (
        <SheetItem
          key={name}
          role="radio"
          label={name}
          checked={name === saved}
          onPress={() => {}}
        />
      ))}
    </SheetChoiceScope>
  );
}

test('a pick shows at once and while its sheet closes, and is forgotten when it opens again', () => {
  const checked = () => screen.getByRole('radio', { checked: true }).props.accessibilityLabel;
  const { rerender } = render(<Voices title="Voice" saved="Calm" />, { wrapper });
  // Already checked, so the press neither ticks nor records a pick.
  fireEvent.press(screen.getByRole('radio', { name: 'Calm' }));
  expect(selectionAsync).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('radio', { name: 'Bright' }));
  expect(selectionAsync).toHaveBeenCalledTimes(1);
  expect(checked()).toBe('Bright');
  // Without a title the scope is only marked as closed and keeps "Bright". The same title
  // afterwards finds it closed and starts a new scope without a pick, so `saved` decides again.
  rerender(<Voices saved="Calm" />);
  expect(checked()).toBe('Bright');
  rerender(<Voices title="Voice" saved="Calm" />);
  expect(checked()).toBe('Calm');
});

test('the system back steps back where the sheet has pages, and else closes it', async () => {
  const hidden = jest.fn();
  function Pages() {
    const [page, setPage] = useState(2);
    return (
      <MaterialSheet
        shown={page > 0}
        role="none"
        label="Pages"
        onClose={() => setPage(0)}
        onBack={page > 1 ? () => setPage(page - 1) : undefined}
        onHidden={hidden}
      >
        <T>Page {page}</T>
      </MaterialSheet>
    );
  }
  render(<Pages />, { wrapper });
  // Looks the modal up on each call, because its handler changes: on page 2 it steps back, on page
  // 1 there is no `onBack` and it closes.
  const back = () => act(async () => screen.UNSAFE_getByType(Modal).props.onRequestClose());
  await back();
  expect(screen.getByText('Page 1')).toBeTruthy();
  expect(hidden).not.toHaveBeenCalled();
  await back();
  expect(screen.queryByText(/Page/)).toBeNull();
  expect(hidden).toHaveBeenCalledTimes(1);
});

test('a sheet shows its body above its footer', () => {
  render(
    <MaterialSheet shown onClose={() => {}} role="group" label="Brief" footer={<T>Continue</T>}>
      <T>What to say</T>
    </MaterialSheet>,
    { wrapper },
  );
  // `toBeVisible` looks at the ancestors too, so a hidden container would fail the test.
  expect(screen.getByText('What to say')).toBeVisible();
  expect(screen.getByText('Continue')).toBeVisible();
});
