/*
 * Offers a button for each of a set of system services and writes what came of the last one that
 * settled. A press runs the service through `use`, which turns its result or its error into text.
 * Below the buttons stands a picture that is requested with a cookie header, and its caption
 * changes once loading fails. The first caption also tells whether the app is active.
 */
import { Asset } from 'expo-asset';
import { useState } from 'react';
import { showAlert } from '@/platform/alert';
import { announce } from '@/platform/announce';
import { readClipboard, writeClipboard } from '@/platform/clipboard';
import { pickFile, preparePackagedFiles, previewFile, readPackagedFile } from '@/platform/files';
import { useAppActive } from '@/platform/foreground';
import { haptics } from '@/platform/haptics';
import { openAddress, openAppSettings, openSystemPage } from '@/platform/links';
import { phoneManufacturer } from '@/platform/manufacturer';
import { requestMicrophonePermission } from '@/platform/microphone';
import { readNetwork } from '@/platform/network';
import { RemoteImage } from '@/platform/remoteImage';
import { shareText } from '@/platform/share';
import { Button, T } from '@/ui';
import { Example } from '../KitPage';

const portrait: number = require('../portrait.png');

// Runs as the module loads, so the preparation has begun before a press can ask for the file's
// contents.
preparePackagedFiles([portrait]);

/**
 * The names are the buttons' labels and React keys at once. A service may return a value or a
 * promise, as `use` awaits either.
 */
const services: Record<string, () => unknown> = {
  // The alert answers through its buttons' callbacks, so a promise carries the choice to `use`:
  // "Cancel" gives "stayed", "Sign out" gives "left".
  Alert: () =>
    new Promise((answer) =>
      showAlert({
        title: 'Sign out of Zandle?',
        message: 'You can sign in again at any time.',
        buttons: [
          { text: 'Cancel', style: 'cancel', onPress: () => answer('stayed') },
          { text: 'Sign out', style: 'destructive', onPress: () => answer('left') },
        ],
      }),
    ),
  Share: () => shareText('+1 202 555 0143'),
  Address: () => openAddress('https://zandle.example/help'),
  'App settings': openAppSettings,
  'Call settings': () => openSystemPage('android.telecom.action.SHOW_CALL_SETTINGS'),
  'Copy and paste': () => writeClipboard('0143', false).then(readClipboard),
  Announce: () => announce('Call ended'),
  Haptic: haptics.longPress,
  Microphone: requestMicrophonePermission,
  Network: async () => (await readNetwork()).type,
  Maker: phoneManufacturer,
  'Pick a file': async () => {
    const file = await pickFile();
    // Without a file the empty result is passed on as it is and nothing is read. A text file
    // holding "hello" would show its name, 5 and "aGVsbG8=".
    return file && [file.name, file.size, await file.readBase64()];
  },
  'Show a file': () =>
    previewFile({ name: 'form.pdf', type: 'application/pdf', base64: 'JVBERg==' }),
  'Packaged file': async () => (await readPackagedFile(portrait)).slice(0, 11),
};

export function SystemServices() {
  const [outcome, setOutcome] = useState('none yet');
  const [broken, setBroken] = useState(false);
  async function use(service: () => unknown) {
    try {
      // `JSON.stringify` gives undefined for undefined, which then reads "done". A null shows as
      // "null", and a text keeps its quotes, so the three can be told apart.
      setOutcome(JSON.stringify(await service()) ?? 'done');
    } catch (error) {
      // The service is called inside the `try`, so an error thrown at once and a rejected promise
      // both end here.
      setOutcome(String(error));
    }
  }
  return (
    <>
      <Example title={useAppActive() ? 'The system' : 'The system, in front of the app'}>
        {Object.entries(services).map(([name, service]) => (
          <Button key={name} label={name} secondary onPress={() => void use(service)} />
        ))}
      </Example>
      <T testID="outcome">{outcome}</T>
      <Example title={broken ? 'A picture that could not be loaded' : 'A picture behind a session'}>
        <RemoteImage
          uri={`${Asset.fromModule(portrait).uri}?private`}
          headers={{ Cookie: 'session=kit' }}
          fit="cover"
          label="Portrait"
          style={{ width: 120, height: 90, borderRadius: 16 }}
          onError={() => setBroken(true)}
        />
      </Example>
    </>
  );
}
