import { useEffect, useRef } from 'react';
import { joinPresent } from '@/presentation';
import { useLatestHandler } from '@/state';
import { trackField } from '@/workspace';
import { type SavedText, useSavedTextDraft } from './useSavedTextDraft';

/**
 * Binds a field to a text setting. Leaving the field, its page or the app saves what was typed, and
 * once more what the connection has lost. What was refused, or stands against another device's words,
 * is only sent again when it is typed on or submitted.
 */
export function useNativeSavedText(setting: SavedText) {
  const draft = useSavedTextDraft(setting);
  const typed = useRef(false);
  const commit = useLatestHandler(() => {
    if (typed.current || (draft.failed === 'lost' && !draft.news)) submit();
  });
  function submit() {
    typed.current = false;
    draft.commit();
  }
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
    submit,
  };
}
