/*
 * Turns every primary action after the first to `tonal`, so the order of the group decides which
 * one stands out.
 */
import { actionTone } from './actionTones';
import type { MaterialActionProps } from './MaterialAction';

type Toned = Pick<MaterialActionProps, 'tone' | 'secondary' | 'destructive'>;

/** Only the first primary action of a group stays one. */
export function withOnePrimary<Action extends Toned>(actions: readonly Action[]): Action[] {
  const isPrimary = (action: Toned) => !action.destructive && actionTone(action) === 'primary';
  // This is -1 when nothing is primary; then `isPrimary` fails for each action below and all pass
  // through unchanged.
  const first = actions.findIndex(isPrimary);
  return actions.map((action, index) =>
    index > first && isPrimary(action) ? { ...action, tone: 'tonal' } : action,
  );
}
