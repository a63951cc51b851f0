/** A text setting while it is edited in place. */
export type SavedTextDraft = {
  text: string;
  /** The stored value that the draft was made from. */
  shown: string;
  editing: boolean;
  /** `shown` came from elsewhere while this was typed, and saving this replaces it. */
  replacesNews?: boolean;
  /** The field opens with the stored value, not empty. */
  prefilled: boolean;
};

export type SavedTextRequest = { value: string; shown: string };

export function savedTextDraft(shown: string, prefilled = true): SavedTextDraft {
  return { text: prefilled ? shown : '', shown, editing: false, prefilled };
}

/** Starts anew once the save has landed, or when the value changed elsewhere and nothing is typed. */
export function syncSavedTextDraft(draft: SavedTextDraft, stored: string): SavedTextDraft {
  const isOver = draft.editing ? draft.text.trim() === stored : draft.shown !== stored;
  return isOver ? savedTextDraft(stored, draft.prefilled) : draft;
}

/** Once a save has failed, the owner is shown what another device has stored and may write over it. */
export function reviewSavedTextDraft(draft: SavedTextDraft, stored: string): SavedTextDraft {
  if (!draft.editing || draft.shown === stored) return draft;
  return { ...draft, shown: stored, replacesNews: true };
}

export function savedTextNews({ editing, replacesNews, shown }: SavedTextDraft) {
  return editing && replacesNews ? `New value: ${shown || 'empty'}` : undefined;
}

export function typeSavedTextDraft(draft: SavedTextDraft, text: string): SavedTextDraft {
  const start = draft.prefilled ? draft.shown : '';
  return { ...draft, text, editing: text.trim() !== start.trim() };
}

export function commitSavedTextDraft(draft: SavedTextDraft): {
  draft: SavedTextDraft;
  save?: SavedTextRequest;
} {
  const { shown, prefilled } = draft;
  const value = draft.text.trim();
  if (value === shown || (!prefilled && !value)) return { draft: savedTextDraft(shown, prefilled) };
  return { draft: { ...draft, text: value, editing: true }, save: { value, shown } };
}
