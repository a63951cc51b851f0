import { createTurns } from '@/domain';
import { haptics } from '@/platform/haptics';
import { createStore } from '@/state';
import { showOwnedSnackbar } from '@/ui';
import { type SettingSaveScope, trackSave } from '@/workspace';
import {
  saveUntilHeard,
  type SettingSave,
  settingSaveFix,
  settingSaveMessage,
  type SettingSaveOptions,
  settingSaveRetry,
} from './settingSaveRules';

type Job = { save: SettingSave; options: SettingSaveOptions & { failure: string } };

/** The saves of one control in one account, one after another. They outlive the control. */
export function createSaveQueue(scope: SettingSaveScope) {
  const inTurn = createTurns();
  const pending = createStore(0);
  const retries = new WeakMap<object, SettingSave>();
  let latest: Job | undefined;
  let dismissNotice: (() => void) | undefined;
  let mounted = true;

  const isNewest = ({ options }: Job) => options.isCurrent?.() !== false;
  const isWanted = (job: Job) => scope.takesSaves() && isNewest(job);
  // That typed words aren't saved is told also to whom a call has led to another account.
  const isTold = (job: Job) => isWanted(job) || (job.options.typed === true && isNewest(job));
  const tell = (callback?: () => void) => mounted && callback?.();

  /** True when the save ran, succeeded and was still wanted. Never fails. */
  function enqueue(save: SettingSave, options: Job['options']): Promise<boolean> {
    const job = { save, options };
    latest = job;
    dismissNotice?.();
    if (isWanted(job)) tell(options.onSaving);
    pending.set((count) => count + 1);
    const settle = () => {
      if (scope.isCurrent()) tell(options.onSettled);
      pending.set((count) => count - 1);
    };
    return trackSave(inTurn(() => run(job).finally(settle)));
  }

  async function run(job: Job): Promise<boolean> {
    if (!isWanted(job)) {
      if (isTold(job)) report(job);
      return false;
    }
    const { submission, onSaved } = job.options;
    const save = (submission && retries.get(submission)) ?? job.save;
    try {
      await saveUntilHeard(save, () => isWanted(job));
    } catch (error) {
      if (isTold(job)) report(job, error, settingSaveRetry(error, save, job.options));
      return false;
    }
    if (!isWanted(job)) return false;
    if (submission) retries.delete(submission);
    // Also to whom has left the page by then: its notice may offer to take the change back.
    onSaved?.();
    return true;
  }

  function report(job: Job, error?: unknown, retry?: SettingSave): void {
    const { options } = job;
    if (options.submission) {
      if (retry) retries.set(options.submission, retry);
      else retries.delete(options.submission);
    }
    tell(() => options.onFailed?.(error));
    haptics.reject();
    const stands = () => job === latest && isWanted(job);
    const action =
      settingSaveFix(error) ??
      (retry && { label: 'Try again', onPress: () => void enqueue(retry, options) });
    dismissNotice = showOwnedSnackbar({
      message: settingSaveMessage(error, options.failure),
      action: action && {
        label: action.label,
        onPress: () => stands() && action.onPress(),
        account: scope,
      },
      onDismiss: () => stands() && tell(options.onNoticeDismiss),
    });
  }

  return {
    enqueue,
    pending,
    withdrawNotice: () => dismissNotice?.(),
    /** The function that comes back says that the control has left the screen. */
    mount() {
      mounted = true;
      return () => {
        mounted = false;
        // Whom a call has taken to another account still has to hear what wasn't saved.
        if (scope.isCurrent()) dismissNotice?.();
      };
    },
  };
}
