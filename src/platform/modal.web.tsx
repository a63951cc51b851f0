import { useEffect, useEffectEvent } from 'react';
import { Modal as PlainModal } from 'react-native';
import type * as Phone from './modal';
import { noteOwnersDoing } from './secondTap';
import { WindowCover } from './seenFirst';
import { simulatedPhone } from './simulated/phone';

/**
 * A browser's modal gives the focus back to where it was before, even when a field that opened as
 * the modal went has already taken it. Such a field keeps it here, as it does on a phone.
 */
export function Modal({ children, leaving, ...modal }: Phone.WindowProps) {
  useEffect(
    () => () => {
      const focused = document.activeElement as HTMLElement | null;
      queueMicrotask(() => focused?.focus());
    },
    [],
  );

  const { visible = true, onRequestClose } = modal;
  const onBack = useEffectEvent(() => {
    noteOwnersDoing();
    // The browser's own modal hands over no event either.
    onRequestClose?.(undefined as never);
    return true;
  });
  useEffect(
    () => (visible ? simulatedPhone.onBack(() => onBack(), 'modal') : undefined),
    [visible],
  );

  return (
    <PlainModal {...modal} ref={modalOnlyOnTop}>
      {/* A browser's modal has slid away by the time its content goes. */}
      <WindowCover slides={false} leaving={leaving}>
        {children}
      </WindowCover>
    </PlainModal>
  );
}

/** A covered modal loses its role of dialog, and only a dialog may say that it is modal. */
function modalOnlyOnTop(element: unknown) {
  if (!(element instanceof HTMLElement)) return undefined;
  const follow = () => (element.ariaModal = element.hasAttribute('role') ? 'true' : null);
  const observer = new MutationObserver(follow);
  observer.observe(element, { attributeFilter: ['role'] });
  follow();
  return () => observer.disconnect();
}
