import { confirmsCopies, writeClipboard } from '@/platform/clipboard';
import { haptics } from '@/platform/haptics';
import { showSnackbar } from './snackbarQueue';

export type CopyOptions = {
  /** Said where the system doesn't confirm a copy by itself. */
  confirmation?: string;
  /** Keeps the text out of the system's preview of what was copied. */
  sensitive?: boolean;
};

/** Puts a text on the clipboard and tells the owner how that went; true when it is there. */
export async function copyText(
  text: string,
  { confirmation, sensitive = false }: CopyOptions = {},
): Promise<boolean> {
  try {
    await writeClipboard(text, sensitive);
  } catch {
    haptics.reject();
    showSnackbar({ message: "Couldn't copy that." });
    return false;
  }
  haptics.confirm();
  if (confirmation && !confirmsCopies) showSnackbar({ message: confirmation });
  return true;
}
