import { accountNames } from '@/presentation';
import { activeCallOwner } from '@/voice';
import type { SharedPhoneContext } from '../sharedPhoneContext';
import type { CallSeat } from './sharedActiveCall';

/** This member in the selected account, on one of its lines. Only once `assertSelected` has passed. */
export function selectedSeat({ groups, data }: SharedPhoneContext, lineId: string): CallSeat {
  const { selected, membershipId = '' } = groups;
  const owner = activeCallOwner(
    selected.name,
    lineId,
    { ...data, names: accountNames(data) },
    selected.id,
  );
  return { workspaceId: selected.id, membershipId, owner };
}
