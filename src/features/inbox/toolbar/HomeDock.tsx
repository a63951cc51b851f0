/*
 * Wires the home toolbar to the rest of the app. Workspace state decides what the message button
 * may do, and the buttons call workspace actions or the router. The only state held here is
 * whether the keypad sheet is up: the toolbar's keypad button sets it and the sheet's close
 * callback clears it.
 */
import { router } from 'expo-router';
import { memo, useState } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { MinimizedCallSlot } from '@/features/call';
import { AndroidKeypadSheet } from '@/features/dialer';
import { useInboxActions, useInboxFilter, useVizezState, useWorkspaceActions } from '@/workspace';
import { AndroidHomeToolbar } from './AndroidHomeToolbar';

type Props = { offset: SharedValue<number>; onAccessoryLayout: (height: number) => void };

/** The toolbar, the banner of a call that goes on above it, and the keypad that it opens. */
export const HomeDock = memo(function HomeDock(dock: Props) {
  const [keypadShown, setKeypadShown] = useState(false);
  const connected = useVizezState((vizez) => vizez.connected);
  // One line with a truthy `sms` is enough. With none, `onMessage` is undefined, while
  // `messageEnabled` still follows the connection alone.
  const canText = useVizezState(({ lines }) => lines.some(({ sms }) => sms));
  const { openFresh } = useWorkspaceActions();
  return (
    <>
      <AndroidHomeToolbar
        {...dock}
        accessory={<MinimizedCallSlot />}
        filter={useInboxFilter()}
        onFilter={useInboxActions().setFilter}
        messageEnabled={connected}
        onMessage={canText ? () => openFresh('message') : undefined}
        onContacts={() => router.navigate('/contacts')}
        onAssistant={() => openFresh('assistant')}
        onKeypad={() => setKeypadShown(true)}
      />
      <AndroidKeypadSheet visible={keypadShown} onClose={() => setKeypadShown(false)} />
    </>
  );
});
