import { useEffect, type ComponentProps } from 'react';
import { Modal as PlainModal } from 'react-native';

/**
 * A browser's modal gives the focus back to where it was before, even when a field that opened as
 * the modal went has already taken it. Such a field keeps it here, as it does on a phone.
 */
export function Modal(modal: ComponentProps<typeof PlainModal>) {
  useEffect(
    () => () => {
      const focused = document.activeElement as HTMLElement | null;
      queueMicrotask(() => focused?.focus());
    },
    [],
  );
  return <PlainModal {...modal} />;
}
