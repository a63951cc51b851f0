import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SnackbarNotice } from './SnackbarNotice';
import { useHostedSnackbar } from './useHostedSnackbar';
import { useSnackbarClearsBar } from './useSnackbarClearsBar';

const margin = 4;
const bar = 80;

/** A place where queued snackbars show, over everything beside it. */
export function SnackbarHost({ inModal = false }: { inModal?: boolean }) {
  const { bottom } = useSafeAreaInsets();
  const clearsBar = useSnackbarClearsBar('android') && !inModal;
  const entry = useHostedSnackbar(inModal);
  return (
    <View
      // Stays on screen without a notice too, or a screen reader would miss the first.
      aria-live="polite"
      style={{
        position: 'absolute',
        left: margin,
        right: margin,
        bottom: bottom + (clearsBar ? bar : margin),
        alignItems: 'center',
        pointerEvents: 'box-none',
      }}
    >
      {entry && <SnackbarNotice key={entry.id} entry={entry} />}
    </View>
  );
}
