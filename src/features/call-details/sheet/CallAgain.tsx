/*
 * Offers to call the number again or to hand the matter to the assistant, once a call has ended or
 * dropped and its number can be reached.
 */
import { isReachableNumber } from '@/domain';
import {
  callConnected,
  callDrop,
  callHasEnded,
  vizezCallbackLabel,
  type PresentedCall,
} from '@/presentation';
import { ControlGroup } from '@/ui';
import { useWorkspaceActions } from '@/workspace';
import { useCloseCallDetails } from '../presence/callDetailsNavigation';

export function CallAgain({ call }: { call: PresentedCall }) {
  const { callContact, composeFromCall } = useWorkspaceActions();
  const close = useCloseCallDetails();
  const dropped = callDrop(call) !== undefined;
  // A dropped call qualifies even where its status doesn't count as ended.
  if (!dropped && !callHasEnded(call.status)) return null;
  if (!isReachableNumber(call.destination)) return null;
  return (
    <ControlGroup
      actions={[
        {
          key: 'call',
          label: vizezCallbackLabel(call),
          icon: 'call',
          onceSeen: true,
          tone: dropped || !callConnected(call) ? 'primary' : 'tonal',
          // The new call is handed to `close` as a function instead of being started beside it.
          onPress: () => close(() => callContact(call.destination, call.lineId)),
        },
        {
          key: 'assistant',
          label: 'Ask assistant',
          icon: 'graphic_eq',
          tone: 'tertiary',
          // Unlike calling back, this doesn't close the sheet itself.
          onPress: () => composeFromCall(call.id, 'assistant'),
        },
      ]}
    />
  );
}
