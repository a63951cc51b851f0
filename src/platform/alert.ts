import { Alert } from 'react-native';

export type AlertButton = { text: string; style?: 'cancel' | 'destructive'; onPress?: () => void };

/** Android has room for three buttons, and puts the last at the end of their row. */
export type SystemAlert = { title: string; message?: string; buttons: AlertButton[] };

/** The system's own dialog. Back, or a tap beside it, counts as its cancel button. */
export function showAlert({ title, message, buttons }: SystemAlert): void {
  const cancel = buttons.find(({ style }) => style === 'cancel');
  Alert.alert(title, message, buttons, { cancelable: true, onDismiss: cancel?.onPress });
}
