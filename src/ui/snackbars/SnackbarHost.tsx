import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppAway } from '@/platform/foreground';
import { useKeyboardHeight } from '@/platform/keyboard';
import { LiveView } from '@/platform/liveView';
import { useCoveredByWindow } from '@/platform/windows';
import { useFootHeight } from './Foot';
import { SnackbarNotice } from './SnackbarNotice';
import { useHostedSnackbar } from './useHostedSnackbar';

const margin = 4;
/** Where less than this is left above the foot, a notice stands at the top. */
const leastRoom = 96;

type SnackbarHostProps = {
  inModal?: boolean;
  /** Hears how much is covered, for a screen whose foot must stay readable. */
  onHeight?: (height: number) => void;
};

/** A place where queued snackbars show, over everything beside it. */
export function SnackbarHost({ inModal = false, onHeight }: SnackbarHostProps) {
  const { top, bottom } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const keyboard = useKeyboardHeight();
  // The keyboard's height begins above the system's bar.
  const keyboardTop = keyboard && keyboard + bottom;
  const foot = Math.max(keyboardTop + useFootHeight(), keyboard + bottom + margin);
  const atTop = height - top - foot < leastRoom;
  // A turned phone's keypad has its keys in the other half, up to the top.
  const end = atTop && width > height ? width / 2 : margin;
  const entry = useHostedSnackbar(inModal);
  // What is told to a phone in a pocket, or behind a call, would be over before anybody sees it.
  const away = useAppAway();
  const covered = useCoveredByWindow();
  return (
    <LiveView
      // Stays on screen without a notice too, or a screen reader would miss the first.
      aria-live="polite"
      onLayout={onHeight && (({ nativeEvent }) => onHeight(nativeEvent.layout.height))}
      style={{
        position: 'absolute',
        start: margin,
        end,
        ...(atTop ? { top: top + margin } : { bottom: foot }),
        alignItems: 'center',
        pointerEvents: 'box-none',
      }}
    >
      {!away && !covered && entry && <SnackbarNotice key={entry.id} entry={entry} />}
    </LiveView>
  );
}
