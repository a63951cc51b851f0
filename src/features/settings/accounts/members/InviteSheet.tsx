/*
 * Draws the sheet in which someone is invited by number or email. useInviteForm holds the
 * recipient, role, suggestions, error and sending state; the components here show these and pass
 * presses and typing back to it. Choosing a suggestion or pressing send goes through the same form
 * object, so nothing is kept twice.
 */
import { View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { roleLabel } from '@/presentation';
import {
  Avatar,
  Filters,
  GlyphButton,
  MaterialSheet,
  NativeAction,
  OutlinedTextField,
  T,
  useTokens,
} from '@/ui';
import { inviteFootnote, type InviteSuggestion } from './inviteRecipients';
import type { InviteRole } from './memberRows';
import { type InviteHandlers, useInviteForm } from './useInviteForm';

/**
 * The roles decide what can be picked; the handlers go on to the form unchanged.
 */
type InviteProps = InviteHandlers & { roles: readonly InviteRole[] };

/**
 * `shown` stays with the sheet and the rest goes on to the fields. onClose serves both: the sheet
 * calls it when dismissed, and the form receives it among its handlers.
 */
export function InviteSheet({ shown, ...invite }: InviteProps & { shown: boolean }) {
  return (
    <MaterialSheet shown={shown} onClose={invite.onClose} role="form" label="Invite someone">
      <InviteFields {...invite} />
    </MaterialSheet>
  );
}

/**
 * The role filter appears only with more than one role to pick from. The keyboard's send key and
 * the button both call form.send(), but only the button is held back by form.ready. While sending,
 * the button shows its loading state instead of a disabled one.
 */
function InviteFields({ roles, ...handlers }: InviteProps) {
  const { space } = useTokens();
  // Called here and not in InviteSheet, so the entries last as long as the sheet keeps its
  // children mounted.
  const form = useInviteForm(handlers);
  return (
    <View style={{ gap: space.lg, paddingHorizontal: space.sm }}>
      <T variant="headlineSmall" role="heading">
        Invite someone
      </T>
      <View style={{ gap: space.xs }}>
        <OutlinedTextField
          label="Vuvov number or email"
          autoFocus
          maxLength={254}
          inputMode="email"
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="send"
          submitBehavior="submit"
          value={form.recipient}
          onChangeText={form.setRecipient}
          onSubmitEditing={() => void form.send()}
          invalid={form.error !== undefined}
          supportingText={form.error}
          trailing={
            form.recipient ? (
              <GlyphButton label="Clear" glyph="cancel" onPress={() => form.setRecipient('')} />
            ) : undefined
          }
        />
        {form.suggestions.map((suggestion) => (
          <Suggestion key={suggestion.key} suggestion={suggestion} choose={form.choose} />
        ))}
      </View>
      {roles.length > 1 && (
        <Filters
          variant="segmented"
          label="Role"
          options={roles.map((value) => ({ value, label: roleLabel(value) }))}
          value={form.role}
          onChange={form.setRole}
        />
      )}
      <T variant="bodySmall" color="labelSecondary">
        {inviteFootnote}
      </T>
      <NativeAction
        label="Send invitation"
        size="m"
        fill
        onceSeen
        loading={form.sending}
        disabled={!form.ready && !form.sending}
        onPress={() => void form.send()}
      />
    </View>
  );
}

type SuggestionProps = {
  suggestion: InviteSuggestion;
  /**
   * Gets the whole suggestion because the number on show is formatted for reading, while
   * `recipient` is the number as the contact holds it.
   */
  choose: (suggestion: InviteSuggestion) => void;
};

function Suggestion({ suggestion, choose }: SuggestionProps) {
  const { ripple, space } = useTokens();
  const { name, number } = suggestion;
  // The label reads name and number as one button. The height is a minimum, so larger text can
  // make the row grow.
  return (
    <Pressable
      role="button"
      aria-label={`${name}, ${number}`}
      onPress={() => choose(suggestion)}
      android_ripple={{ color: ripple }}
      style={{
        minHeight: 56,
        flexDirection: 'row',
        alignItems: 'center',
        gap: space.lg,
        paddingVertical: space.xs,
      }}
    >
      <Avatar name={name} size={40} />
      <View style={{ flex: 1 }}>
        <T numberOfLines={1}>{name}</T>
        <T variant="bodyMedium" color="labelSecondary" tabular>
          {number}
        </T>
      </View>
    </Pressable>
  );
}
