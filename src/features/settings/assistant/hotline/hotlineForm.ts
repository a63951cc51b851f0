import { cutText, decode, OwnerHotlinePin, type OwnerHotlineSettingsStatus } from '@/domain';
import type { HotlineRequest } from './OwnerHotlineSettingsRequests';

export type HotlineForm = {
  /** Null before the first answer, and after a failure. */
  status: OwnerHotlineSettingsStatus | null;
  pin: string;
  repeatPin: string;
  alwaysAsk: boolean;
  busy: 'loading' | HotlineRequest | null;
  error: string;
  message: string;
};

export const emptyHotlineForm: HotlineForm = {
  status: null,
  pin: '',
  repeatPin: '',
  alwaysAsk: false,
  busy: 'loading',
  error: '',
  message: '',
};

export function canSaveHotline({ status, pin, repeatPin, alwaysAsk, busy }: HotlineForm): boolean {
  if (!status?.cellVerified || busy) return false;
  if (pin || repeatPin) return decode(OwnerHotlinePin, pin) !== undefined && repeatPin === pin;
  return alwaysAsk !== status.value.alwaysAskForPin || (status.pinSet && !status.value.timeZone);
}

export const removalBody = ({ revision, value }: OwnerHotlineSettingsStatus) => ({
  expectedRevision: revision,
  alwaysAskForPin: value.alwaysAskForPin,
});

const unchangedBody = (status: OwnerHotlineSettingsStatus) => ({
  ...removalBody(status),
  expectedCellVerificationId: status.cellVerificationId,
});

export const reenablingBody = (status: OwnerHotlineSettingsStatus) => ({
  ...unchangedBody(status),
  reenableOtherPhones: true,
});

export const savingBody = (
  status: OwnerHotlineSettingsStatus,
  { pin, alwaysAsk }: HotlineForm,
  ownerName: string,
) => ({
  ...unchangedBody(status),
  alwaysAskForPin: alwaysAsk,
  timeZone: status.value.timeZone ?? new Intl.DateTimeFormat().resolvedOptions().timeZone,
  greetingName: cutText(ownerName.replace(/\s+/g, ' ').trim(), 100),
  ...(pin && { pin }),
});
