/*
 * Shows radio buttons, checkboxes, toggles, chips, progress bars, a toolbar and floating buttons
 * in their various states. One boolean is flipped by the presses on toggles, chips, toolbar and
 * floating buttons, so a press in one example can be seen in the others that depend on it. A
 * second boolean mounts the alert dialog, and both of its buttons as well as a dismissal clear it.
 */
import { useState } from 'react';
import {
  AlertDialog,
  AssistChip,
  Checkbox,
  ContentGlyph,
  ExtendedFloatingButton,
  FloatingToolbar,
  GlyphButton,
  NativeAction,
  RadioButton,
  ToggleButton,
  useTokens,
  WavyProgressBar,
} from '@/ui';
import { column } from '../column';
import { Example, KitPage } from '../KitPage';

/**
 * The outer list is `disabled` and the inner one is `on`, which gives four states in this order:
 * on, off, disabled on, disabled off. The order never changes, so the index is good enough as a
 * key.
 */
const states = [false, true].flatMap((disabled) => [true, false].map((on) => ({ on, disabled })));

export default function Marks() {
  const { material } = useTokens();
  // The toggles are checked when their own `on` equals this one. While it is true they show on,
  // off, on, off; after a flip they show off, on, off, on, and the disabled pair changes along
  // with the rest. The two extended buttons take it and its opposite, so one is expanded whenever
  // the other is not.
  const [on, setOn] = useState(true);
  // The dialog is in the tree only while this is true, so each opening mounts a new one.
  const [asking, setAsking] = useState(false);
  const flip = () => setOn(!on);
  // Delete ends here just as Cancel does: the sample removes nothing.
  const close = () => setAsking(false);
  const arrow = <ContentGlyph name="arrow_drop_down" size={18} />;
  // For the toolbar buttons without a container colour of their own; the 'Ask' button brings its
  // own pair.
  const inToolbar = { content: material.onPrimaryContainer };
  return (
    <KitPage title="Marks, chips and bars">
      <Example title="Radio buttons and checkboxes">
        {states.map((state, index) => (
          <RadioButton key={index} selected={state.on} disabled={state.disabled} />
        ))}
        {states.map((state, index) => (
          <Checkbox key={index} checked={state.on} disabled={state.disabled} />
        ))}
      </Example>
      <Example title="Toggle buttons">
        {states.map((state, index) => (
          <ToggleButton
            key={index}
            accessibilityLabel="Mute"
            checked={state.on === on}
            disabled={state.disabled}
            minHeight={72}
            style={{ width: 72 }}
            onPress={flip}
          >
            <ContentGlyph name={state.on === on ? 'mic_off' : 'mic'} size={28} />
          </ToggleButton>
        ))}
      </Example>
      <Example title="Assist chips">
        <AssistChip
          label="United States"
          leading={<ContentGlyph name="public" size={18} />}
          trailing={arrow}
          onPress={flip}
        />
        <AssistChip
          label="Work"
          trailing={arrow}
          colors={{ container: material.tertiaryContainer, content: material.onTertiaryContainer }}
          onPress={flip}
        />
        <AssistChip label="Fixed" disabled />
      </Example>
      <Example title="Wavy progress" style={column}>
        <WavyProgressBar label="Working" color={material.tertiary} />
        <WavyProgressBar label="Time left" progress={0.6} still />
      </Example>
      <Example title="Floating toolbar">
        <FloatingToolbar action={{ label: 'Keypad', glyph: 'dialpad', onPress: flip }}>
          <GlyphButton label="Contacts" glyph="person" filled colors={inToolbar} onPress={flip} />
          <GlyphButton label="Filter" glyph="filter_list" colors={inToolbar} disabled />
          <GlyphButton
            label="Ask"
            glyph="graphic_eq"
            colors={{ container: material.tertiary, content: material.onTertiary }}
            onPress={flip}
          />
        </FloatingToolbar>
      </Example>
      <Example title="Extended floating button">
        <ExtendedFloatingButton
          label="New contact"
          glyph="person_add"
          expanded={on}
          onPress={flip}
        />
        <ExtendedFloatingButton
          label="New contact"
          glyph="person_add"
          expanded={!on}
          onPress={flip}
        />
      </Example>
      <Example title="Alert dialog">
        <NativeAction label="Delete audio" tone="tonal" onPress={() => setAsking(true)} />
      </Example>
      {asking && (
        <AlertDialog
          title="Delete this audio?"
          text="The recording is removed for good. The transcript stays."
          actions={[
            { label: 'Cancel', onPress: close },
            { label: 'Delete', destructive: true, onPress: close },
          ]}
          onDismiss={close}
        />
      )}
    </KitPage>
  );
}
