/*
 * Drives a whole `MenuView` by presses and by its ref, and compares one log of events. Openings,
 * choices and closings all go into the same array, so each expectation checks their order as well
 * as their number.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { T } from '../text';
import { ThemeProvider } from '../theme';
import { MenuView, type MenuViewAction, type MenuViewHandle } from './MenuView';

/**
 * One action for each way of drawing: a checked one with an empty submenu, a plain, a hidden and a
 * disabled one, a real submenu and an inline group.
 */
const actions: MenuViewAction[] = [
  { id: 'work', title: 'Work', state: 'on', subactions: [] },
  { title: 'Home' },
  { title: 'Secret', attributes: { hidden: true } },
  { title: 'Old', attributes: { disabled: true } },
  { title: 'Ring for', subactions: [{ title: '20 seconds' }] },
  { title: 'Line', displayInline: true, subactions: [{ title: 'Rename' }] },
];

function open(props: { shouldOpenOnLongPress?: boolean } = {}) {
  const events: string[] = [];
  const ref = createRef<MenuViewHandle>();
  render(
    <MenuView
      ref={ref}
      actions={actions}
      onPressAction={({ nativeEvent }) => events.push(nativeEvent.event)}
      onOpenMenu={() => events.push('open')}
      onCloseMenu={() => events.push('close')}
      {...props}
    >
      <T>Line</T>
    </MenuView>,
    { wrapper: ThemeProvider },
  );
  return { events, ref };
}

const items = () => screen.queryAllByRole('menuitem').length;
const choose = (name: string) => fireEvent.press(screen.getByRole('menuitem', { name }));

test.each([
  ['Home', 'Home'],
  ['Rename', 'Rename'],
])('choosing %s is reported, and then closes the menu', (name, event) => {
  const { events } = open();
  fireEvent.press(screen.getByText('Line'));
  // Work, Home, Old, Ring for and Rename. Secret is hidden, Line gives way to its inline child,
  // and "20 seconds" waits in a closed submenu.
  expect(items()).toBe(5);
  choose(name);
  expect(events).toEqual(['open', event, 'close']);
  expect(items()).toBe(0);
});

test('an item is reported by its id; a disabled one not at all', () => {
  const { events, ref } = open();
  // Both calls run before the menu renders again, yet only one "open" may be logged.
  act(() => {
    ref.current?.show();
    ref.current?.show();
  });
  // A press on the disabled item must leave no event and keep the menu open, or the next press
  // would find nothing.
  choose('Old');
  fireEvent.press(screen.getByText('Work'));
  expect(events).toEqual(['open', 'work', 'close']);
});

test('a choice in a submenu closes every menu', () => {
  const { events } = open();
  fireEvent.press(screen.getByText('Line'));
  choose('Ring for');
  // Opening a submenu is neither a choice nor a second opening.
  expect(events).toEqual(['open']);
  choose('20 seconds');
  expect(events).toEqual(['open', '20 seconds', 'close']);
  expect(items()).toBe(0);
});

test('a menu for a long press ignores a short one', () => {
  const { events } = open({ shouldOpenOnLongPress: true });
  fireEvent.press(screen.getByText('Line'));
  expect(events).toEqual([]);
  fireEvent(screen.getByText('Line'), 'longPress');
  expect(events).toEqual(['open']);
});
