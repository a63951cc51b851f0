/*
 * Joins the start button to a line of text that tells why a call can't start or what went wrong.
 * `StartBar` reads the readiness once and hands it to both, so that they agree. The two parts are
 * exported as well, for a page that places them itself.
 */
import { View } from 'react-native';
import { LiveView } from '@/platform/liveView';
import { Button, T, useFontScale, useTokens } from '@/ui';
import { useRecipient } from '../task/recipient';
import { useCallReadiness, type CallReadiness } from '../task/taskState';

export function StartBar({ onStart }: { onStart(): void }) {
  const { ready, busy, reason, formError } = useCallReadiness(useRecipient());
  return (
    <View>
      <StatusLine docked reason={reason} formError={formError} />
      <StartButton ready={ready} busy={busy} onStart={onStart} />
    </View>
  );
}

type StartButtonProps = Pick<CallReadiness, 'ready' | 'busy'> & { onStart(): void };

/**
 * `busy` changes the label alone and `ready` decides whether it can be pressed. `useCallReadiness`
 * never gives both as true.
 */
export function StartButton({ ready, busy, onStart }: StartButtonProps) {
  return (
    <Button
      fill
      onceSeen
      size="m"
      glyph="call"
      label={busy ? 'Preparing…' : 'Start call'}
      disabled={!ready}
      onPress={onStart}
    />
  );
}

type StatusLineProps = Pick<CallReadiness, 'reason' | 'formError'> & { docked?: boolean };

/** Within a page it keeps the room of one line, so that its first text moves nothing. */
export function StatusLine({ reason, formError, docked = false }: StatusLineProps) {
  const { space, type } = useTokens();
  // One line of small text, with 16 where the type names no line height: at a font scale of 1.5
  // that keeps 24. Docked, no room is kept.
  const room = {
    marginTop: space.xs,
    minHeight: (type.bodySmall.lineHeight ?? 16) * useFontScale(),
  };
  // The form error goes before the reason, and it alone is announced as an alert and drawn in the
  // destructive colour.
  const text = formError ?? reason;
  return (
    // There also without a text, or a screen reader would miss the first.
    <LiveView aria-live="polite" style={!docked && room}>
      {text && (
        <T
          role={formError ? 'alert' : undefined}
          variant="bodySmall"
          color={formError ? 'destructive' : 'labelSecondary'}
          align="center"
          style={docked && { marginBottom: space.sm }}
        >
          {text}
        </T>
      )}
    </LiveView>
  );
}
