/*
 * Keeps each account's owner hotline settings, with a revision that forms must name to change
 * them. Saving and removing the PIN share `change`, which checks the request before it writes
 * anything. The verified cell is read from the cell number module each time, so `statusOf` always
 * judges the PIN by the cell as it is now. The switch counts wrong PINs from other phones, and a
 * settings change can clear that count.
 */
import { refused } from '@/domain/calls/liveError';
import type { OwnerHotlinePinBinding } from '@/domain/numbers/hotline/ownerHotlineCall';
import {
  type OtherVizezPinFailures,
  recordOtherVizezPinFailure,
} from '@/domain/numbers/hotline/ownerHotlinePinFailures';
import {
  defaultOwnerHotlineSettings,
  type OwnerHotlineSettings,
  ownerHotlineSettingsChange,
  type OwnerHotlineSettingsStatus,
} from '@/domain/numbers/hotline/ownerHotlineSettings';
import { type Account, perAccount } from '../../account';
import { post } from '../../endpoint';
import { savedCellOf } from './cellNumber';
import { requireRevision } from '../settingRevision';

type Hotline = {
  settings: OwnerHotlineSettings;
  revision: number;
  /** The cell that a PIN was set for. Nothing here takes calls, so the digits aren't kept. */
  pin?: OwnerHotlinePinBinding;
  /**
   * Undefined until the first wrong PIN, and again once the owner lets other phones back in.
   */
  otherPhones?: OtherVizezPinFailures;
};

/**
 * Accounts start from the same default object, so settings must be replaced as a whole, as
 * `change` does, and not edited in place.
 */
const hotlineOf = perAccount((): Hotline => ({
  settings: defaultOwnerHotlineSettings,
  revision: 0,
}));

export const ownerHotlineEndpoints = [
  post('/v1/owner-hotline/settings', ({ account, body }) => {
    requireSameOwner(account, body);
    return statusOf(account);
  }),
  post('/v1/owner-hotline/save', ({ account, body }) => change(account, body, false)),
  post('/v1/owner-hotline/remove-pin', ({ account, body }) => change(account, body, true)),
];

export const ownerHotlineSwitches = [
  /** A wrong PIN from a phone that isn't the owner's cell. */
  post('/hotline/wrong-pin', ({ account }) => {
    const hotline = hotlineOf(account);
    hotline.otherPhones = recordOtherVizezPinFailure(hotline.otherPhones, Date.now());
    return statusOf(account);
  }),
];

function statusOf(account: Account): OwnerHotlineSettingsStatus {
  const { settings, revision, pin, otherPhones } = hotlineOf(account);
  const cell = savedCellOf(account);
  return {
    value: settings,
    revision,
    pinSet: cell !== null && pin?.verificationId === cell.id && pin.number === cell.number,
    cellVerified: cell !== null,
    cellVerificationId: cell?.id ?? null,
    otherVizezPinDisabled: otherPhones?.disabled,
  };
}

function change(account: Account, body: unknown, removePin: boolean): OwnerHotlineSettingsStatus {
  const hotline = hotlineOf(account);
  const cell = savedCellOf(account);
  const wanted = ownerHotlineSettingsChange(body, removePin, hotline.settings);
  requireRevision(wanted.expectedRevision, hotline.revision);
  requireSameOwner(account, body);
  if (wanted.pin !== undefined) {
    // This is the last refusal, and it comes before the first write, so a refused change leaves
    // the hotline as it was.
    if (!cell) throw refused(409, 'Verify your cell before setting a PIN.');
    hotline.pin = { verificationId: cell.id, number: cell.number };
  }
  if (wanted.removePin) hotline.pin = undefined;
  if (wanted.reenableOtherPhones) hotline.otherPhones = undefined;
  hotline.settings = wanted.settings;
  // Goes up with removals as well as saves. A form opened at revision 0 is out of date after one
  // change, which makes it 1.
  hotline.revision += 1;
  return statusOf(account);
}

/** A form may outlive the account or the cell that it was opened for. */
function requireSameOwner(account: Account, body: unknown): void {
  const { expectedOwnerAccountId = account.id, expectedCellVerificationId } = Object(body) as {
    expectedOwnerAccountId?: string;
    expectedCellVerificationId?: string;
  };
  const cellId = savedCellOf(account)?.id;
  // What a form leaves out isn't checked: the account falls back to the current one, and a missing
  // or null cell id to the current cell's. A form that names a cell is refused once no cell is
  // saved.
  if (expectedOwnerAccountId !== account.id || (expectedCellVerificationId ?? cellId) !== cellId) {
    throw refused(409, 'This hotline belongs to another account or cell. Open it again.');
  }
}
