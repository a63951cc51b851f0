import { Alert } from 'react-native';
import { secondTapMayCome } from './secondTap';

export type AlertButton = { text: string; style?: 'cancel' | 'destructive'; onPress?: () => void };

/** Android has room for three buttons, and puts the last at the end of their row. */
export type SystemAlert = { title: string; message?: string; buttons: AlertButton[] };

/**
 * The system's own dialog. Back, or a tap beside it, counts as its cancel button, but not the second
 * tap of the double tap that opened it: then it is shown once more.
 */
export function showAlert({ title, message, buttons }: SystemAlert): void {
  const show = (onDismiss: () => void) =>
    Alert.alert(title, message, buttons, { cancelable: true, onDismiss });
  const cancel = () => buttons.find(({ style }) => style === 'cancel')?.onPress?.();
  show(() => (secondTapMayCome() ? show(cancel) : cancel()));
}
