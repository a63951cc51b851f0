import { requireOptionalNativeModule } from 'expo';
import { getStringAsync, setStringAsync } from 'expo-clipboard';
import { Platform } from 'react-native';

/** The app's own module in `modules/sensitive-clipboard`: the library can't flag a text. */
const sensitiveClipboard = requireOptionalNativeModule<{
  setSensitiveStringAsync(text: string): Promise<void>;
}>('SensitiveClipboard');

/** Whether the system itself shows the owner what was copied. */
export const confirmsCopies = Number(Platform.Version) >= 33;

/** Empty when the clipboard holds no text. */
export const readClipboard = (): Promise<string> => getStringAsync();

/** Fails when the clipboard didn't take the text. */
export async function writeClipboard(text: string, sensitive: boolean): Promise<void> {
  if (sensitive && sensitiveClipboard) return sensitiveClipboard.setSensitiveStringAsync(text);
  if (!(await setStringAsync(text))) throw new Error('The clipboard took nothing.');
}
