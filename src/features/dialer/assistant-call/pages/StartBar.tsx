import { View } from 'react-native';
import { Button, T, useTokens } from '@/ui';
import { useRecipient } from '../task/recipient';
import { useCallReadiness, type CallReadiness } from '../task/taskState';

export function StartBar({ onStart }: { onStart(): void }) {
  const { ready, busy, reason, formError } = useCallReadiness(useRecipient());
  return (
    <View>
      <StatusLine reason={reason} formError={formError} />
      <StartButton ready={ready} busy={busy} onStart={onStart} />
    </View>
  );
}

type StartButtonProps = Pick<CallReadiness, 'ready' | 'busy'> & { onStart(): void };

export function StartButton({ ready, busy, onStart }: StartButtonProps) {
  return (
    <Button
      fill
      size="m"
      glyph="call"
      label={busy ? 'Preparing…' : 'Start call'}
      disabled={!ready}
      onPress={onStart}
    />
  );
}

function StatusLine({ reason, formError }: Pick<CallReadiness, 'reason' | 'formError'>) {
  const { space } = useTokens();
  const text = formError ?? reason;
  return (
    // There also without a text, or a screen reader would miss the first.
    <View aria-live="polite">
      {text && (
        <T
          role={formError ? 'alert' : undefined}
          variant="bodySmall"
          color={formError ? 'destructive' : 'labelSecondary'}
          align="center"
          style={{ marginBottom: space.sm }}
        >
          {text}
        </T>
      )}
    </View>
  );
}
