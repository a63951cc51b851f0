import { Modal as PlainModal, type ModalProps } from 'react-native';
import { WindowCover } from './seenFirst';

/** A window over all others. */
export function Modal({ children, ...modal }: ModalProps) {
  return (
    <PlainModal {...modal}>
      <WindowCover slides={modal.animationType === 'slide'}>{children}</WindowCover>
    </PlainModal>
  );
}
