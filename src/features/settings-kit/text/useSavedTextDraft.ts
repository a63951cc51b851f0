import { useEffect, useLayoutEffect, useMemo } from 'react';
import { dropUnsavedText, keepUnsavedText, readUnsavedText, type UnsavedText } from '@/data';
import { createStore, patchStore, useLatest, useStore } from '@/state';
import { type SettingSaveScope, trackSave, useSettingSaveScope } from '@/workspace';
import { type SettingSaveOptions, wasLost, wasRefused } from '../saves/settingSaveRules';
import {
  commitSavedTextDraft,
  reviewSavedTextDraft,
  type SavedTextDraft,
  savedTextDraft,
  savedTextNews,
  type SavedTextRequest,
  syncSavedTextDraft,
  typeSavedTextDraft,
} from './savedTextDraft';

/** True when the save was acknowledged; false lets the same text be saved again. */
export type SaveText = (
  value: string,
  shown: string,
  options: SettingSaveOptions,
) => Promise<boolean>;

export type SavedText = {
  value: string;
  prefilled?: boolean;
  save: SaveText;
  /** Gives a text as it will be stored: by that its save is known when the answer was lost. */
  tidy?: (text: string) => string;
  /**
   * The field's own name among all of its account, whatever its label says: what the app is ended
   * upon stands in it the next time.
   */
  keptAs?: string;
};

type Submission = SavedTextRequest & { pending: boolean };

/** Keeps a text setting editable in place, and saves it when `commit` says the field was left. */
export function useSavedTextDraft(setting: SavedText) {
  const { value, prefilled } = setting;
  const scope = useSettingSaveScope();
  const latest = useLatest(setting);
  const editor = useMemo(() => createTextEditor(scope, latest), [scope, latest]);
  const state = useStore(editor.store);
  const draft = syncSavedTextDraft(state.draft ?? savedTextDraft(value, prefilled), value);
  // For good: a draft whose save has landed mustn't come back when the value changes again.
  useLayoutEffect(() => editor.sync(), [editor, state, value]);
  useEffect(
    () => resumeKept(scope, setting.keptAs, editor.resume),
    [scope, setting.keptAs, editor],
  );
  const { type, commit, replace } = editor;
  const { saving, failed } = state;
  return {
    text: draft.text,
    news: savedTextNews(draft),
    saving,
    failed: draft.editing && failed,
    type,
    commit,
    replace,
  };
}

/** Gives what calls it off. */
function resumeKept(
  { workspaceIdentity }: SettingSaveScope,
  field: string | undefined,
  resume: (kept: UnsavedText) => void,
) {
  let isAwaited = true;
  if (workspaceIdentity && field) {
    readUnsavedText(workspaceIdentity, field).then(
      (kept) => kept && isAwaited && resume(kept),
      () => {},
    );
  }
  return () => {
    isAwaited = false;
  };
}

type EditorState = {
  draft?: SavedTextDraft;
  saving: boolean;
  /** The text that is shown was to be saved, and wasn't. */
  failed: false | 'refused' | 'lost';
};

function createTextEditor(scope: SettingSaveScope, setting: { readonly current: SavedText }) {
  const store = createStore<EditorState>({ saving: false, failed: false });
  let last: Submission | undefined;
  let isKept = false;

  /** Storage that fails costs only the copy. */
  function keep(text: UnsavedText | undefined): void {
    const { keptAs } = setting.current;
    if (!scope.workspaceIdentity || !keptAs || (!text && !isKept)) return;
    isKept = text !== undefined;
    const kept = text
      ? keepUnsavedText(scope.workspaceIdentity, keptAs, text)
      : dropUnsavedText(scope.workspaceIdentity, keptAs);
    kept.catch(() => {});
  }

  const tidied = (text: string) => setting.current.tidy?.(text) ?? text;
  const fresh = () => savedTextDraft(setting.current.value, setting.current.prefilled);
  const draft = () => syncSavedTextDraft(store.get().draft ?? fresh(), setting.current.value);
  const adopt = (next: SavedTextDraft) => patchStore(store, { draft: next });
  const setSaving = (saving: boolean) => patchStore(store, { saving });

  function submit({ value, shown }: SavedTextRequest): void {
    const repeated = last?.value === value && last.shown === shown ? last : undefined;
    if (repeated?.pending) return;
    const submission = (last = repeated ?? { value, shown, pending: true });
    submission.pending = true;
    keep({ value, shown });
    let failure: EditorState['failed'] = 'refused';
    let mayPass = false;
    patchStore(store, { saving: true, failed: false });
    const isCurrent = () => {
      const now = draft();
      const isSame = now.shown === shown || now.replacesNews === true;
      return now.text.trim() === value && isSame;
    };
    const settle = (acknowledged: boolean) => {
      submission.pending = false;
      // What was stored may be a tidied form of the text, which the draft would wait for in vain.
      if (acknowledged) adopt(fresh());
      // What was refused would be refused anew whenever the field is seen.
      if (acknowledged || (scope.isCurrent() && !mayPass)) keep(undefined);
      patchStore(store, { saving: false, failed: !acknowledged && failure });
    };
    const options: SettingSaveOptions = {
      typed: true,
      submission,
      isCurrent,
      onSaving: () => setSaving(true),
      // Also by the "Try again" of its notice, which nothing here waits for.
      onSaved: () => settle(true),
      onFailed(error: unknown) {
        failure = wasLost(error) ? 'lost' : 'refused';
        mayPass = !wasRefused(error);
      },
      onSettled: () => setSaving(false),
    };
    // After the current step: a field may commit while its page is being taken down.
    const saved = Promise.resolve().then(
      () => scope.takesSaves() && setting.current.save(value, shown, options),
    );
    const end = (acknowledged: boolean) => {
      if (submission.pending) settle(acknowledged);
    };
    void trackSave(saved.then(end, () => end(false)));
  }

  function commit(): void {
    if (store.get().saving) return;
    const typed = draft();
    const committed = commitSavedTextDraft({ ...typed, text: tidied(typed.text) });
    adopt(committed.draft);
    if (committed.save) submit(committed.save);
    else keep(undefined);
  }

  return {
    store,
    commit,
    /** Goes on with a save that the app was ended upon, unless another device has written since. */
    resume({ value, shown }: UnsavedText): void {
      isKept = true;
      if (draft().editing || store.get().saving) return;
      const typed = { ...fresh(), text: tidied(value), shown, editing: true };
      patchStore(store, {
        draft: reviewSavedTextDraft(typed, setting.current.value),
        failed: 'lost',
      });
      if (!savedTextNews(draft())) commit();
    },
    sync: () =>
      adopt(store.get().failed ? reviewSavedTextDraft(draft(), setting.current.value) : draft()),
    /** Gives what the field has to show: nothing can be typed during a save. */
    type(text: string): string {
      if (store.get().saving) return draft().text;
      last = undefined;
      patchStore(store, { draft: typeSavedTextDraft(draft(), text), failed: false });
      return text;
    },
    replace(text: string): void {
      if (store.get().saving) return;
      adopt(typeSavedTextDraft(fresh(), text));
      commit();
    },
  };
}
