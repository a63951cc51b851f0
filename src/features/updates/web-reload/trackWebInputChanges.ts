// For an app that is served as a web page. No screen of the phone uses it.

type Field = Pick<HTMLElement, 'matches' | 'closest' | 'isConnected' | 'textContent'> & {
  value?: string;
};
type Page = EventTarget & { hidden: boolean; activeElement: unknown };

const editable = 'input:not([type="hidden"]), textarea, select, [contenteditable]';

const valueOf = (field: Field) => field.value ?? field.textContent;

/** Watches a page for typed input that a reload would lose. */
export function trackWebInputChanges(page: Page) {
  const before = new Map<Field, string | null>();
  const edited = new Set<Field>();
  const note = (field: Field) => before.has(field) || before.set(field, valueOf(field));
  const mark = (field: Field) => edited.add(field);

  const watching = new AbortController();
  for (const [type, take] of Object.entries({
    focusin: note,
    beforeinput: note,
    input: mark,
    change: mark,
  })) {
    const hear = ({ target }: Event) => {
      const field = target as Partial<Field> as Field;
      if (field.matches?.(editable) && !field.closest('[data-zandle-applies-immediately]'))
        take(field);
    };
    page.addEventListener(type, hear, { capture: true, signal: watching.signal });
  }

  // A reply draft is saved when its field is left, or its page is.
  const isSaved = (field: Field) =>
    field.closest('[data-zandle-persisted-draft]') !== null &&
    (page.hidden || page.activeElement !== field);
  return {
    hasChanges: () =>
      [...edited].some(
        (field) => field.isConnected && valueOf(field) !== before.get(field) && !isSaved(field),
      ),
    stop: () => watching.abort(),
  };
}
