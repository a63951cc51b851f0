/*
 * Offers a call that goes through the user's own cell. Three nested components narrow the
 * conditions: a personal account with a connected line, then a cell destination that covers this
 * line, then the button itself. Each later one mounts only when the one before lets it, so its
 * hooks don't run for users who can't have the button.
 */
import { useSelectedAccount } from '@/data';
import { Button } from '@/ui';
import { useCellNumber, useWorkspaceSelector } from '@/workspace';
import { useDialActions } from '../dial/DialPadScope';
import {
  useDialAvailability,
  useDialNumber,
  useIsEmergency,
  useRemoteCallState,
} from '../dial/dialState';

/** Offered in Personal, on a line that may ring the owner's verified cell. */
export function CellularCallbackButton() {
  const personal = useSelectedAccount()?.kind === 'personal';
  const lineId = useWorkspaceSelector(({ vizez, activeLine }) =>
    vizez.connected ? activeLine?.id : undefined,
  );
  return personal && lineId ? <ConnectedCellularCallbackButton lineId={lineId} /> : null;
}

function ConnectedCellularCallbackButton({ lineId }: { lineId: string }) {
  const cell = useCellNumber().status?.value;
  // Both are needed: a destination to ring, and the active line among those the cell is set up
  // for.
  return cell?.destination && cell.lineIds.includes(lineId) ? <CallThroughCell /> : null;
}

function CallThroughCell() {
  const { callThroughCell } = useDialActions();
  const { busy, unavailable } = useDialAvailability();
  const { number } = useDialNumber();
  // Any state at all for this number blocks a second request, while the label changes for
  // 'checking' alone.
  const underWay = useRemoteCallState(number);
  const inNeed = useIsEmergency();
  return (
    <Button
      secondary
      fill
      onceSeen
      label={underWay === 'checking' ? 'Checking your call…' : 'Call through my cell'}
      accessibilityHint="Zandle calls your verified cell first, then the person you entered."
      disabled={inNeed || busy || underWay !== undefined || unavailable !== '' || !number}
      onPress={callThroughCell}
    />
  );
}
