/*
 * Joins the form's store and requests to facts the form doesn't hold: the number signed in with,
 * the owner's lines, the connection and a countdown. The form is made once and keeps the state,
 * and each render derives from it what the page can offer. A read fills that state on mount, and a
 * reconnection repeats it while the step is stalled.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useAuthenticatedAccount } from '@/api';
import { keepCellSettings } from '@/data';
import type { CellularForwardingStatus } from '@/domain';
import { useSecondsLeft } from '@/presentation';
import { patchStore, useStore } from '@/state';
import { personalOf, useErrorReport, useInFront, useVizezState, useVizezStore } from '@/workspace';
import { sameNumber } from '../steps/setupNumbers';
import { createYourNumberForm } from './yourNumberForm';
import { awaitsCode, typedCell } from './yourNumberState';

export type YourNumber = ReturnType<typeof useYourNumber>;

/** Gets the owner's cell verified and saved: without a code if it is the number they signed in with. */
export function useYourNumber() {
  const signInNumber = useAuthenticatedAccount().account.vizezNumber ?? undefined;
  const inFront = useInFront();
  // The callback names `form` before it is declared below, so it must not run during the first
  // render, when reading it would throw.
  const report = useErrorReport((error = '') => patchStore(form.store, { error }));
  const tell = (error?: string) => report(error, 'Your cell number isn’t confirmed yet.');
  const phone = useVizezStore();
  // Neither awaited nor reported: `saveCell` has answered by then, and the step moves on even if
  // the device couldn't store the status.
  const keep = (status: CellularForwardingStatus) =>
    void keepCellSettings(personalOf(phone.get()).workspaceIdentity, status).catch(() => {});
  // The initializer runs once, so the form holds on to the first render's functions and never sees
  // later ones.
  const [form] = useState(() => createYourNumberForm({ inFront, tell, keep }));
  const state = useStore(form.store);
  const { adoption, asked, error, ...shown } = state;
  const { phase } = state;

  const typed = typedCell(state);
  const ownLine = useVizezState(
    ({ lines }) => typed !== undefined && lines.some(({ number }) => sameNumber(number, typed)),
  );
  // Once an adoption has set `needsCode`, the same number stops being adoptable and `send` asks
  // for a code instead.
  const adoptable = typed !== undefined && typed === signInNumber && !adoption.needsCode;
  // The last code that was asked for holds back the next, for whichever number it was.
  const askedWait = useSecondsLeft(asked?.retryAt ?? 0);
  // With a usable code out for one number and 30 seconds to go, typing another gives a `codeWait`
  // of 30. Typing the first again gives 0, since `requestCode` then reopens its code field without
  // a new request.
  const entering = phase.kind === 'entry' && typed !== undefined && !adoptable;

  useEffect(() => void form.read(signInNumber), [form, signInNumber]);
  const connected = useReconnection(() => {
    // Any other entry is left alone, because applying a read could overwrite what the owner typed.
    const stalled = phase.kind === 'unread' || (phase.kind === 'entry' && adoptable);
    if (stalled) void form.read(signInNumber);
  });

  return {
    ...shown,
    error: ownLine ? 'That’s your Zandle line. Enter the number people call you on.' : error,
    connected,
    typed,
    adoptable,
    sendable: typed !== undefined && !ownLine,
    resendWait: phase.kind === 'code' ? askedWait : 0,
    /** Seconds until this number can get a code, after another one was asked for. */
    codeWait: entering && !(asked && awaitsCode(asked, typed)) ? askedWait : 0,
    edit: form.edit,
    chooseCountry: form.chooseCountry,
    setCode: form.setCode,
    verify: form.verify,
    save: form.save,
    retry: () => form.retry(signInNumber),
    async send() {
      if (adoptable) await form.adopt(typed);
      else if (typed && !ownLine) await form.requestCode(typed);
    },
  };
}

function useReconnection(onReconnected: () => void): boolean {
  const connected = useVizezState((vizez) => vizez.connected);
  const before = useRef(connected);
  const reconnected = useEffectEvent(onReconnected);
  // Only a change from disconnected to connected calls back, so mounting while connected does
  // nothing. The ref must be updated after the comparison, or the change would never show.
  useEffect(() => {
    if (connected && !before.current) reconnected();
    before.current = connected;
  }, [connected]);
  return connected;
}
