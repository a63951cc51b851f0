/*
 * Plays the phone's keyboard events to a page and reads the bottom padding it takes.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, Keyboard, StyleSheet, Text } from 'react-native';
import { AboveKeyboard } from './keyboard';

/**
 * The screen counts as 915 high, so a keyboard that begins at 600 is 315 high.
 */
const emit = (name: string, screenY: number) =>
  act(() => DeviceEventEmitter.emit(name, { endCoordinates: { screenY, height: 915 - screenY } }));

const room = () => StyleSheet.flatten(screen.root.props.style)?.paddingBottom ?? 0;

test('a page makes room for a keyboard that was open before it, and takes it back', () => {
  expect(Keyboard.isVisible()).toBe(false);
  emit('keyboardDidShow', 600);
  render(
    <AboveKeyboard>
      <Text>Name</Text>
    </AboveKeyboard>,
  );
  // Until its layout is known, the page takes its bottom for 0 and makes no room.
  fireEvent(screen.root, 'layout', { nativeEvent: { layout: { x: 0, y: 0, height: 915 } } });
  expect(room()).toBe(315);
  emit('keyboardDidHide', 915);
  expect(room()).toBe(0);
});
