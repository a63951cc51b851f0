import { useRef } from 'react';
import { useForAccount } from '@/data';
import type { TileFieldHandle } from '@/features/settings-kit';
import { createStore, patchStore, useStore } from '@/state';
import type { AvailabilityView } from './useAvailabilitySettings';

export type NewBriefItem = ReturnType<typeof useNewBriefItem>;

const emptyItem = { label: '', text: '' };

export function useNewBriefItem({
  editable,
  addItem,
}: Pick<AvailabilityView, 'editable' | 'addItem'>) {
  const form = useForAccount(() => createStore(emptyItem));
  const typed = useStore(form);
  const { label, text } = typed;
  const textField = useRef<TileFieldHandle>(null);
  const ready = editable && label.trim() !== '' && text.trim() !== '';
  return {
    label,
    text,
    ready,
    textField,
    setLabel: (next: string) => patchStore(form, { label: next }),
    setText: (next: string) => patchStore(form, { text: next }),
    focusText: () => textField.current?.focus(),
    add() {
      if (!ready) return;
      void addItem(label, text, {
        submission: typed,
        isCurrent: () => form.get().label === label && form.get().text === text,
        onSaved: () => form.set(emptyItem),
      });
    },
  };
}
