import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { onForeground } from '@/platform/foreground';
import { useWorkspaceActions } from '@/workspace';
import {
  canSaveHotline,
  emptyHotlineForm,
  type HotlineForm,
  reenablingBody,
  removalBody,
  savingBody,
} from './hotlineForm';
import { OwnerHotlineSettingsRequests } from './OwnerHotlineSettingsRequests';

export type OwnerHotline = ReturnType<typeof useOwnerHotlineSettings>;

const successes = {
  settings: '',
  save: 'Hotline setting saved.',
  'remove-pin':
    'Hotline PIN removed. Carrier-verified calls from your cell can still reach your assistant unless Always ask for PIN is on.',
};

const failure = 'The hotline setting could not be confirmed. Return to this screen to try again.';

const lateFailure = 'Your hotline setting could not be confirmed. Open it again to check it.';

/** The typed PIN lives in this form alone, and only until the next request has ended. */
export function useOwnerHotlineSettings(ownerId: string, ownerName: string) {
  const { setNotice } = useWorkspaceActions();
  const [form, setForm] = useState(emptyHotlineForm);
  const change = useCallback(
    (fields: Partial<HotlineForm>) => setForm((now) => ({ ...now, ...fields })),
    [],
  );
  const requests = useMemo(
    () =>
      new OwnerHotlineSettingsRequests(ownerId, {
        started: (busy) => change({ busy, error: '', message: '' }),
        received: (kind, status) =>
          change({ status, alwaysAsk: status.value.alwaysAskForPin, message: successes[kind] }),
        failed: () => change({ status: null, error: failure }),
        failedLate: () => setNotice(lateFailure),
        finished: () => change({ pin: '', repeatPin: '', busy: null }),
      }),
    [ownerId, change, setNotice],
  );
  useEffect(() => {
    requests.mount();
    return () => requests.dispose();
  }, [requests]);
  useFocusEffect(
    useCallback(() => {
      const read = () => void requests.request('settings');
      read();
      return onForeground(read);
    }, [requests]),
  );

  const { status } = form;
  const canSave = canSaveHotline(form);
  return {
    ...form,
    canSave,
    setPin: (pin: string) => change({ pin }),
    setRepeatPin: (repeatPin: string) => change({ repeatPin }),
    setAlwaysAsk: (alwaysAsk: boolean) => change({ alwaysAsk }),
    async save() {
      if (status && canSave) await requests.request('save', savingBody(status, form, ownerName));
    },
    async reenableOtherPhones() {
      if (status) await requests.request('save', reenablingBody(status));
    },
    async remove() {
      if (status) await requests.request('remove-pin', removalBody(status));
    },
  };
}
