import { useEffect, useRef } from 'react';
import { joinPresent } from '@/presentation';
import { useLatestHandler } from '@/state';
import { trackField } from '../saves/unfinishedSaves';
import { type SavedText, useSavedTextDraft } from './useSavedTextDraft';

/** Binds a field to a text setting. What is typed is saved on leaving the field, or its page; what failed, once more. */
export function useNativeSavedText(setting: SavedText) {
  const draft = useSavedTextDraft(setting);
  const typed = useRef(false);
  const commit = useLatestHandler(() => {
    if (!typed.current && !draft.failed) return;
    typed.current = false;
    draft.commit();
  });
  useEffect(() => {
    const forget = trackField(commit);
    return () => {
      forget();
      commit();
    };
  }, [commit]);
  return {
    text: draft.text,
    news: draft.news,
    saving: draft.saving,
    caption(label?: string) {
      const progress = draft.saving ? 'Saving…' : draft.failed && 'Not saved';
      return joinPresent([label, progress]) || undefined;
    },
    onChange(text: string) {
      if (draft.type(text) === text) typed.current = true;
    },
    commit,
  };
}
