/*
 * Shows one remark below the number being dialed, chosen by the dial status: a message, a link to
 * act on, or the saved person. Messages and the microphone link sit in a live region laid over the
 * line, so screen readers can announce them, while the emergency, contact and add links are plain
 * children of the line. Presses go to the pad's actions, except for the microphone, which opens
 * the settings.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { microphoneSettings, useCoveredByCall } from '@/features/call';
import { LiveView } from '@/platform/liveView';
import { Pressable } from '@/platform/pressable';
import { Avatar, T, useFontScale, useTokens, type ColorRole } from '@/ui';
import type { DialActions } from '../dial/dialActions';
import { EMERGENCY_MESSAGE } from '../dial/dialRules';
import { useDialStatus } from '../dial/useDialStatus';
import { STATUS_FONT_LIMIT, statusLineHeight } from './padSizes';

/**
 * Passing false for showFormError hides form errors, the microphone refusal among them, and lets
 * the next remark that applies take their place.
 */
type ContactMatchProps = { actions: DialActions; showFormError?: boolean };

/** The line under the number. It keeps its height whatever it says. */
export function ContactMatch({ actions, showFormError = true }: ContactMatchProps) {
  // The status has a single kind, so at most one branch below draws something. The microphone's
  // kind also carries a message and is therefore tested before the general check for one;
  // otherwise it would lose its link.
  const status = useDialStatus(showFormError);
  const covered = useCoveredByCall();
  return (
    <View style={[styles.line, { height: statusLineHeight(useFontScale()) }]}>
      <LiveView
        // Behind a call it would be read out over the talk: that another call has to wait.
        aria-live={covered ? undefined : 'polite'}
        style={[styles.messages, status.kind === 'microphone' && styles.withLink]}
      >
        {status.kind === 'microphone' ? (
          <StatusLink
            text={status.message}
            hint="Opens this app's settings."
            onPress={microphoneSettings.onPress}
          />
        ) : (
          'message' in status && (
            <StatusMessage failed={status.kind === 'error'}>{status.message}</StatusMessage>
          )
        )}
      </LiveView>
      {status.kind === 'emergency' && (
        <StatusLink
          text={EMERGENCY_MESSAGE}
          hint="Opens your phone's own dialer with this number."
          onPress={() => actions.emergency(status.number)}
        />
      )}
      {status.kind === 'contact' && <SavedPerson {...status} onOpen={actions.openContact} />}
      {status.kind === 'add' && (
        <StatusLink
          text="Add contact"
          hint="Creates a contact with this number."
          onPress={() => actions.addContact(status.number)}
        />
      )}
    </View>
  );
}

/**
 * The id is missing when several people share the number, and then there is no single contact to
 * open.
 */
type SavedPersonProps = { id?: string; name: string; onOpen: (id: string) => void };

function SavedPerson({ id, name, onOpen }: SavedPersonProps) {
  const avatar = <Avatar name={name} size={22} />;
  // With an id the name is a link to that contact. Without one the same avatar and name are drawn
  // as plain grey text, with no role or press, so it doesn't look like something to tap.
  if (id !== undefined) {
    return (
      <StatusLink text={name} label={`Open ${name}`} leading={avatar} onPress={() => onOpen(id)} />
    );
  }
  return (
    <View style={[styles.link, { flex: 1 }]}>
      {avatar}
      <StatusText text={name} color="labelSecondary" />
    </View>
  );
}

/**
 * A failure is an alert in small red type, and an unavailable call a quieter label. Both may take
 * two lines, which is more than the line's height allows for and why the region around them
 * reaches beyond it.
 */
function StatusMessage({ failed, children }: { failed: boolean; children: string }) {
  return (
    <T
      role={failed ? 'alert' : undefined}
      variant={failed ? 'bodySmall' : 'labelLarge'}
      color={failed ? 'destructive' : 'labelSecondary'}
      align="center"
      numberOfLines={2}
      maxFontSizeMultiplier={STATUS_FONT_LIMIT}
    >
      {children}
    </T>
  );
}

type StatusLinkProps = {
  text: string;
  label?: string;
  hint?: string;
  leading?: ReactNode;
  onPress(): void;
};

/**
 * The spoken label falls back to the visible text, so a caller passes its own only where the text
 * doesn't say what a press does, as with a person's name.
 */
function StatusLink({ text, label = text, hint, leading, onPress }: StatusLinkProps) {
  const { space, touchTarget } = useTokens();
  const height = statusLineHeight(useFontScale());
  // The link is as low as the line, so the missing touch height is added half above and half
  // below. With a target of 48 and a line of 28 that is 10 on each side; a line taller than the
  // target gets 0, not a negative inset.
  const reach = Math.max(0, (touchTarget - height) / 2);
  return (
    <Pressable
      role="button"
      aria-label={label}
      accessibilityHint={hint}
      onPress={onPress}
      hitSlop={{ top: reach, bottom: reach, left: space.sm, right: space.sm }}
      style={({ pressed }) => [styles.link, { height, opacity: pressed ? 0.6 : 1 }]}
    >
      {leading}
      <StatusText text={text} color="tintText" />
    </Pressable>
  );
}

/**
 * Stays on one line and shrinks, so that a long name is cut short beside its avatar. The font
 * limit caps how far the system's text size can enlarge it within the fixed height.
 */
function StatusText({ text, color }: { text: string; color: ColorRole }) {
  return (
    <T
      variant="labelLarge"
      color={color}
      weight="500"
      numberOfLines={1}
      maxFontSizeMultiplier={STATUS_FONT_LIMIT}
      style={{ flexShrink: 1 }}
    >
      {text}
    </T>
  );
}

/**
 * The message layer overlaps 12 above and below the line, so it ignores touches and lets them
 * reach what lies under it. With the microphone link inside, box-none makes the link pressable
 * while the layer around it still lets touches through.
 */
const styles = StyleSheet.create({
  line: { alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  // Stands out of the line, so that a message of two lines moves nothing.
  messages: {
    position: 'absolute',
    top: -12,
    bottom: -12,
    left: 0,
    right: 0,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  withLink: { alignItems: 'center', pointerEvents: 'box-none' },
  link: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 6 },
});
