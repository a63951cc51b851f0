import { Share } from 'react-native';

/** Opens the system's share sheet. Android doesn't tell what became of the text. */
export async function shareText(message: string): Promise<void> {
  await Share.share({ message });
}
