import { askedAgainWhenLost, request } from '@/api';
import type { SourcePhase } from '../../session/personalWorkspaceSource';
import { applyScreeningAcknowledgement } from './screeningAcknowledgement';
import { intentCurrent, skippedScreening, type ScreeningContext } from './screeningContext';
import { screeningReads } from './screeningReads';
import { uploadKey, type ScreeningIntent } from './screeningSession';
import { noUploadFailure } from './useScreeningState';

/** The upload was stopped before anything was sent. */
export class ScreeningNotSubmitted extends Error {
  override name = 'ScreeningNotSubmitted';

  constructor() {
    super('Caller screening changed before dispatch.');
  }
}

export type ScreeningList = {
  phase: SourcePhase;
  intent: ScreeningIntent | null;
  deviceId: string;
  /** An empty list turns sharing off for the device. */
  numbers: readonly string[];
};

/** The only way by which contacts' numbers leave the device. To be run in the session's queue. */
export async function sendScreeningList(
  context: ScreeningContext,
  { phase, intent, deviceId, numbers }: ScreeningList,
) {
  const { session, show } = context.screening;
  const shares = numbers.length > 0;
  const key = uploadKey(context.accountId, deviceId, numbers);
  const isCurrent = () =>
    intentCurrent(context, phase, intent) && !(shares && session.desired === false);

  function guardDispatch() {
    if (!isCurrent()) throw new ScreeningNotSubmitted();
  }

  if (!isCurrent()) return skippedScreening;
  context.workspace().requireConnection();
  session.startUpload(key);
  try {
    return await applyScreeningAcknowledgement({
      isCurrent,
      // The whole list is replaced, so sending it twice is as good as once.
      update: () =>
        askedAgainWhenLost(() =>
          request('/v1/contacts/screening', { deviceId, numbers }, undefined, guardDispatch),
        ),
      onAcknowledged() {
        if (shares) session.lastUpload = key;
        show(noUploadFailure);
      },
      ...screeningReads(context, phase, intent),
    });
  } catch (failure) {
    if (failure instanceof ScreeningNotSubmitted) return skippedScreening;
    throw failure;
  } finally {
    session.finishUpload(key);
  }
}
