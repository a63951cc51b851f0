/*
 * Shows the kit's buttons side by side: tones, their disabled and loading forms, sizes, the button
 * that screens use, shared rows, groups and icon buttons. Lists at the top are mapped into the
 * examples, so one entry there can change several of them. The handlers do nothing, since the page
 * is about looks and touch alone.
 */
import {
  Button,
  ButtonGroup,
  IconButton,
  MaterialAction,
  NativeAction,
  type ActionSize,
  type ActionTone,
} from '@/ui';
import { View } from 'react-native';
import { column } from '../column';
import { Example, KitPage } from '../KitPage';

/**
 * Each tone is drawn three times, as enabled, disabled and loading, with its own name as label and
 * key. The type rejects a wrong name but doesn't notice a missing one, so a new tone has to be
 * added by hand.
 */
const tones: ActionTone[] = ['primary', 'tonal', 'tertiary', 'outlined', 'text'];
/**
 * Each size gives a pair, one with an icon and one square, so these four make eight buttons.
 */
const sizes: ActionSize[] = ['xs', 's', 'm', 'l'];
/**
 * Used whole in the standard group, and cut to its first entry to show a connected group of one.
 * `as const` keeps the tones as exact words instead of plain strings. "Message" names no tone and
 * so shows what the group does by itself.
 */
const contactActions = [
  { key: 'call', label: 'Call', icon: 'call', tone: 'primary', onPress: ignore },
  { key: 'text', label: 'Message', icon: 'chat', onPress: ignore },
  { key: 'ask', label: 'Ask', icon: 'graphic_eq', tone: 'tertiary', onPress: ignore },
] as const;

/**
 * Places matter here: the group marks index 1, "20 s", as primary and disables index 3, "30 s",
 * while the others are tonal. The labels are also the keys, so they must differ.
 */
const ringTimes = ['15 s', '20 s', '25 s', '30 s'];

/**
 * Has to stay a function declaration: `contactActions` reads it further up while the module loads,
 * where a `const` would not be set yet and would throw.
 */
function ignore() {}

export default function Buttons() {
  return (
    <KitPage title="Buttons">
      <Example title="Tones">
        {tones.map((tone) => (
          <NativeAction key={tone} label={tone} tone={tone} onPress={ignore} />
        ))}
        <NativeAction label="destructive" destructive onPress={ignore} />
      </Example>
      <Example title="Disabled">
        {tones.map((tone) => (
          <NativeAction key={tone} label={tone} tone={tone} disabled onPress={ignore} />
        ))}
      </Example>
      <Example title="Loading">
        {tones.map((tone) => (
          <NativeAction key={tone} label={tone} tone={tone} loading onPress={ignore} />
        ))}
        <NativeAction label="destructive" destructive loading onPress={ignore} />
      </Example>
      <Example title="Sizes, round and square">
        {sizes.map((size) => (
          <View key={size} style={{ flexDirection: 'row', gap: 8 }}>
            <NativeAction label="Call" icon="call" size={size} onPress={ignore} />
            <NativeAction label="Call" size={size} shape="square" secondary onPress={ignore} />
          </View>
        ))}
      </Example>
      <Example title="The screens' button">
        <Button label="Save" onPress={ignore} />
        <Button label="Edit" glyph="edit" secondary onPress={ignore} />
        <Button label="Not now" quiet onPress={ignore} />
        <Button label="Delete" destructive onPress={ignore} />
      </Example>
      <Example title="Full width, and shares of a row" style={column}>
        <Button label="Add a number" glyph="add" fill onPress={ignore} />
        <View style={{ flexDirection: 'row', gap: 8 }}>
          <MaterialAction label="Decline" weighted secondary onPress={ignore} />
          <MaterialAction label="Accept the invitation" weighted onPress={ignore} />
        </View>
      </Example>
      <Example title="Groups, connected and standard" style={column}>
        <ButtonGroup
          items={ringTimes.map((label, index) => ({
            key: label,
            label,
            tone: index === 1 ? 'primary' : 'tonal',
            disabled: index === 3,
            onPress: ignore,
          }))}
        />
        <ButtonGroup items={contactActions} variant="standard" size="m" />
        <ButtonGroup items={contactActions.slice(0, 1)} />
      </Example>
      <Example title="Icon buttons">
        <IconButton label="Back" icon="chevron-back" onPress={ignore} />
        <IconButton label="Keypad" icon="keypad-outline" onPress={ignore} />
        <IconButton label="Settings" icon="settings-outline" onPress={ignore} />
        <IconButton label="Close" icon="close" onPress={ignore} />
      </Example>
    </KitPage>
  );
}
