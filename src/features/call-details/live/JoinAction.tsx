import { failureMessage, type LiveCallRecord } from '@/domain';
import { microphoneFix } from '@/features/call';
import { haptics } from '@/platform/haptics';
import { ownerJoinPending } from '@/presentation';
import { createStore, useStore } from '@/state';
import { offerRetry, showSnackbar } from '@/ui';
import { useSettingSaveScope, useVizezActions } from '@/workspace';
import { CardAction } from '../kit/sheetActions';

type JoinActionProps = {
  call: Pick<LiveCallRecord, 'id' | 'participation'>;
  /** Is handed the join, to run it when it has done its own work. */
  beforeJoin?: (join: () => void) => void;
};

/** The calls being taken over. Both the details and the conversation beneath them offer that. */
const joins = createStore<readonly string[]>([]);

/** Takes a call over from the assistant. */
export function JoinAction({ call, beforeJoin }: JoinActionProps) {
  const { requestOwnerTakeover } = useVizezActions();
  const account = useSettingSaveScope();
  const joining = useStore(joins, (ids) => ids.includes(call.id));
  const disabled = joining || ownerJoinPending(call);

  function setJoining(now: boolean) {
    joins.set((ids) => [...ids.filter((id) => id !== call.id), ...(now ? [call.id] : [])]);
  }

  async function join() {
    haptics.select();
    setJoining(true);
    try {
      await requestOwnerTakeover(call.id);
    } catch (error) {
      const message = failureMessage(error, 'Could not join this call.');
      const fix = microphoneFix(error);
      if (fix) showSnackbar({ message, action: fix });
      // Named by its reason, so that it goes with the call that was in the way.
      else offerRetry(message, join, message, { account });
    } finally {
      setJoining(false);
    }
  }

  function press() {
    if (!beforeJoin) return void join();
    setJoining(true);
    beforeJoin(join);
  }

  return (
    <CardAction
      glyph="call"
      onceSeen
      label={disabled ? 'Taking over…' : 'Take over'}
      accessibilityLabel={disabled ? 'Taking over call' : 'Take over call'}
      disabled={disabled}
      onPress={press}
    />
  );
}
