/*
 * Lets the user set the number to call, by typing it or by choosing a suggestion. The number
 * itself lives in the task state, read through `useRecipient` and changed through the actions. The
 * picker only remembers whether it is being edited, which the field reports on focus and blur.
 * Pressing the summary row starts the editing again.
 */
import { useState } from 'react';
import { View, type ViewStyle } from 'react-native';
import { Avatar, avatarSize, DynamicTextInput, PressScale, T, useTokens } from '@/ui';
import type { AssistantCallActions } from '../task/assistantCallActions';
import { useRecipient, type CallRecipient } from '../task/recipient';
import { Suggestions } from './Suggestions';

/** Who is called: a field while the number is being typed, and then a row that sums it up. */
export function RecipientPicker({ actions }: { actions: AssistantCallActions }) {
  const recipient = useRecipient();
  const [editing, setEditing] = useState(false);
  // The number alone is not enough: it can be there before the typing is finished, and the row
  // would then replace the field under the user's fingers.
  if (recipient.number && !editing) {
    return <RecipientRow recipient={recipient} onEdit={() => setEditing(true)} />;
  }
  // A field shown for want of a number starts unfocused and leaves the keyboard down. One that
  // replaces the pressed row starts with `editing` true and opens it.
  return (
    <RecipientField
      recipient={recipient}
      actions={actions}
      focused={editing}
      onFocusChange={setEditing}
    />
  );
}

/**
 * Shared by the row and the field, so both keep the same surface, corners and minimum height when
 * one takes the other's place. The row then narrows the padding around its avatar.
 */
function useRowStyle(): ViewStyle {
  const { material, radius, space } = useTokens();
  return {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    borderRadius: radius.cell,
    overflow: 'hidden',
    backgroundColor: material.surfaceContainerHigh,
  };
}

function RecipientRow({ recipient, onEdit }: { recipient: CallRecipient; onEdit(): void }) {
  const { ripple, space } = useTokens();
  const row = useRowStyle();
  // Without a name the number moves up into the title and the avatar, and the second text is
  // dropped, so it is neither shown nor read twice.
  const { name, display } = recipient;
  return (
    <PressScale
      role="button"
      aria-label={name ? `${name}, ${display}` : display}
      accessibilityHint="Changes who it calls."
      onPress={onEdit}
      android_ripple={{ color: ripple, foreground: true }}
      style={() => [row, { paddingStart: space.sm, paddingVertical: space.sm }]}
    >
      <Avatar name={name ?? display} size={avatarSize.list} />
      {/* In large type the number moves beneath the name. */}
      <View
        style={{
          flex: 1,
          flexDirection: 'row',
          flexWrap: 'wrap',
          alignItems: 'center',
          justifyContent: 'space-between',
          columnGap: space.md,
        }}
      >
        <T variant="titleMedium" numberOfLines={1} style={{ maxWidth: '100%' }}>
          {name ?? display}
        </T>
        {name && (
          <T variant="bodyMedium" color="labelSecondary" tabular>
            {display}
          </T>
        )}
      </View>
    </PressScale>
  );
}

type RecipientFieldProps = {
  recipient: CallRecipient;
  actions: AssistantCallActions;
  /** When set from the start, the field takes the keyboard. */
  focused: boolean;
  /**
   * A blur with a number present brings back the summary row. Without one the field stays, and
   * shows its error if there is one.
   */
  onFocusChange(focused: boolean): void;
};

function RecipientField({ recipient, actions, focused, onFocusChange }: RecipientFieldProps) {
  const { colors, space, type } = useTokens();
  // The error waits until the field loses focus, so a half-typed number is not complained about.
  // Suggestions appear only while nothing is typed, and the first character hides them.
  const { typed, error } = recipient;

  // Ends the editing itself and does not wait for a blur. With the number set and `editing` false,
  // the picker changes to the summary row.
  function choose(number: string) {
    actions.chooseNumber(number);
    onFocusChange(false);
  }

  return (
    <View style={{ gap: space.sm }}>
      <View style={useRowStyle()}>
        <T variant="bodyLarge" color="labelSecondary">
          To
        </T>
        <DynamicTextInput
          aria-label="Destination phone number"
          placeholder="Number"
          placeholderTextColor={colors.labelTertiary}
          value={typed}
          onChangeText={actions.setDestination}
          inputMode="tel"
          autoComplete="tel"
          autoFocus={focused}
          onFocus={() => onFocusChange(true)}
          onBlur={() => onFocusChange(false)}
          style={[type.bodyLarge, { flex: 1, minWidth: 0, minHeight: 56, color: colors.label }]}
        />
      </View>
      {error && !focused && (
        <T
          role="alert"
          variant="bodySmall"
          color="destructive"
          style={{ marginHorizontal: space.lg }}
        >
          {error}
        </T>
      )}
      {typed === '' && <Suggestions onChoose={choose} />}
    </View>
  );
}
