import { useEffect, useRef, useState } from 'react';
import { haptics } from '@/platform/haptics';
import { useLatest } from '@/state';
import { type SettingSaveScope, useSettingSaveScope } from '@/workspace';
import type { SettingSaveOptions } from './settingSaveRules';
import { useSettingSaveFeedback } from './useSettingSaveFeedback';

type Choice<Value> = {
  value: Value;
  /** What was stored when the owner chose. */
  basis: Value;
  token: number;
  phase: 'saving' | 'saved' | 'failed';
  submission: object;
  scope: SettingSaveScope;
};

/** A control that shows a choice at once and saves it behind. Values are compared by identity. */
export function useOptimisticSetting<Value>(
  basis: Value,
  saveValue: (value: Value) => unknown,
  onSaved: ((value: Value) => void) | undefined,
  failure: string,
  options?: SettingSaveOptions,
) {
  const scope = useSettingSaveScope();
  const { save, saving, withdrawNotice } = useSettingSaveFeedback(failure);
  const latest = useLatest({ saveValue, onSaved });
  const tokens = useRef(0);
  const [held, hold] = useState<Choice<Value>>();
  // Dropped for good, or it would come back when another device restores the earlier value.
  const choice = held?.scope === scope && !hasCaughtUp(held, basis) ? held : undefined;
  if (held && !choice) hold(undefined);

  // Of a save that failed, only the answer may be lost.
  const storedAfterAll =
    choice?.phase === 'failed' && choice.basis !== choice.value && basis === choice.value;
  useEffect(() => {
    if (storedAfterAll) withdrawNotice();
  }, [storedAfterAll, withdrawNotice]);

  function choose(value: Value, submission: object): void {
    const token = (tokens.current += 1);
    if (typeof value === 'boolean') haptics.toggle(value);
    hold({ value, basis, token, phase: 'saving', submission, scope });
    const enter = (phase: Choice<Value>['phase']) =>
      hold((now) => (now?.token === token ? { ...now, phase } : now));
    void save(() => latest.current.saveValue(value), {
      ...options,
      submission,
      isCurrent: () => tokens.current === token,
      onSaved() {
        enter('saved');
        latest.current.onSaved?.(value);
      },
      onFailed: () => enter('failed'),
      onNoticeDismiss: () =>
        hold((now) => (now?.token === token && now.phase === 'failed' ? undefined : now)),
    });
  }

  return {
    value: choice ? choice.value : basis,
    saving,
    failed: choice?.phase === 'failed' && choice.value !== basis,
    set: (value: Value) => choose(value, {}),
    /** Takes a failed save up where it stopped, or else makes it anew. */
    retry() {
      if (choice?.phase === 'failed') choose(choice.value, choice.submission);
    },
  };
}

function hasCaughtUp<Value>(choice: Choice<Value>, basis: Value): boolean {
  return choice.phase === 'saved' && (basis === choice.value || basis !== choice.basis);
}
