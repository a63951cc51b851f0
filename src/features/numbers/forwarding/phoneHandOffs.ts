import { vizezNative } from '@/native';
import { openSystemPage } from '@/platform/links';
import { phoneManufacturer } from '@/platform/manufacturer';
import { openSystemDialer } from '@/platform/systemDialer';

/** These phones can answer a call themselves, before the carrier forwards it. */
export const pixel = phoneManufacturer().toLowerCase() === 'google';

export const callSettingsPath =
  'In Vuvov, open Settings › Call Screen and turn off Take a message.';

/** Whether the dialer opened. It may tell only on the return from there. */
export async function handOffCode(code: string): Promise<boolean> {
  if (await vizezNative.openForwardingDialer(code).catch(() => false)) return true;
  return openSystemDialer(code).then(
    () => true,
    () => false,
  );
}

/** Whether the line may count as saved: some editors don't tell more than that they closed. */
export async function saveLineContact(number: string): Promise<boolean> {
  try {
    const { status } = await vizezNative.openContactEditor({ name: 'Zandle', number });
    return status === 'saved' || status === 'closed';
  } catch {
    return false;
  }
}

/** Tells what opened: the call settings, the dial pad from which they are reached, or nothing. */
export async function openCallSettings(
  launch: (action: string) => Promise<unknown>,
): Promise<'settings' | 'vizez' | undefined> {
  const opens = (action: string) =>
    launch(action).then(
      () => true,
      () => false,
    );
  if (await opens('android.telecom.action.SHOW_CALL_SETTINGS')) return 'settings';
  return (await opens('android.intent.action.DIAL')) ? 'vizez' : undefined;
}

export const openVizezSettings = () => openCallSettings(openSystemPage);
