import { useEffect, useMemo, useState } from 'react';
import type { ActiveCall } from '@/native';
import { fieldSetter, useStore, type Update } from '@/state';
import { giveVoiceTo } from '../device/deviceVoice';
import { useAndroidCallEvents } from './androidCallEvents';
import { followVoiceStates, type VoiceFeed } from './followVoiceStates';
import {
  createCallTracking,
  type SetError,
  type TrackedCall,
  type VoiceCallTracker,
} from './voiceCallTracker';

/** What voice needs of the phone's session. Its setters never change. */
export type VoicePhoneSession = {
  account: { id: string };
  accountHydrated: boolean;
  serverAuthorized: boolean;
  setError: SetError;
  setNativeStatus(text: string): void;
};

export type VoiceCallState = TrackedCall & {
  tracker: VoiceCallTracker;
  /** A record with the same content stays the same object. */
  setActiveCall(update: Update<ActiveCall | null>): void;
  setSpeaker(on: boolean): void;
  setCallNotificationsReady(ready: boolean | undefined): void;
};

/** The personal phone's one current call, made of the device's leg and the synced calls. */
export function useVoiceCall(session: VoicePhoneSession, feed: VoiceFeed): VoiceCallState {
  const { setError, setNativeStatus } = session;
  const accountId = session.account.id;
  const [tracking] = useState(() => createCallTracking(setError));

  // First, or the phone would no longer be heard once the last account's session is closed.
  useEffect(() => giveVoiceTo(accountId), [accountId]);
  // A remembered account that is shown while its session is checked must not touch the leg.
  const ready = session.accountHydrated && session.serverAuthorized;
  useEffect(
    () => (ready ? followVoiceStates(tracking, { accountId, feed, setNativeStatus }) : undefined),
    [ready, tracking, accountId, feed, setNativeStatus],
  );
  useAndroidCallEvents();

  const handles = useMemo(
    () => ({
      tracker: tracking.tracker,
      setActiveCall: tracking.setActiveCall,
      setSpeaker: fieldSetter(tracking.store, 'speaker'),
      setCallNotificationsReady: fieldSetter(tracking.store, 'callNotificationsReady'),
    }),
    [tracking],
  );
  const tracked = useStore(tracking.store);
  return useMemo(() => ({ ...tracked, ...handles }), [tracked, handles]);
}
