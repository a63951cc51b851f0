import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppAway } from '@/platform/foreground';
import { SnackbarNotice } from './SnackbarNotice';
import { useHostedSnackbar } from './useHostedSnackbar';
import { useSnackbarClearsBar } from './useSnackbarClearsBar';

const margin = 4;
const bar = 80;

type SnackbarHostProps = {
  inModal?: boolean;
  /** Hears how much is covered, for a screen whose foot must stay readable. */
  onHeight?: (height: number) => void;
};

/** A place where queued snackbars show, over everything beside it. */
export function SnackbarHost({ inModal = false, onHeight }: SnackbarHostProps) {
  const { bottom } = useSafeAreaInsets();
  const clearsBar = useSnackbarClearsBar('android') && !inModal;
  const entry = useHostedSnackbar(inModal);
  // What is told to a phone in a pocket would be over, unseen and unheard, before it is taken out.
  const away = useAppAway();
  return (
    <View
      // Stays on screen without a notice too, or a screen reader would miss the first.
      aria-live="polite"
      onLayout={onHeight && (({ nativeEvent }) => onHeight(nativeEvent.layout.height))}
      style={{
        position: 'absolute',
        left: margin,
        right: margin,
        bottom: bottom + (clearsBar ? bar : margin),
        alignItems: 'center',
        pointerEvents: 'box-none',
      }}
    >
      {!away && entry && <SnackbarNotice key={entry.id} entry={entry} />}
    </View>
  );
}
