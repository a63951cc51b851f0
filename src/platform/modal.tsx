import { Modal as PlainModal, type ModalProps } from 'react-native';
import { noteOwnersDoing } from './secondTap';
import { WindowCover } from './seenFirst';

export type WindowProps = ModalProps & {
  /** What it shows is on its way out, and what lies beneath in sight again. */
  leaving?: boolean;
};

/** A window over all others. */
export function Modal({ children, leaving, onRequestClose, ...modal }: WindowProps) {
  return (
    <PlainModal
      {...modal}
      onRequestClose={(event) => {
        noteOwnersDoing();
        onRequestClose?.(event);
      }}
    >
      <WindowCover slides={modal.animationType === 'slide'} leaving={leaving}>
        {children}
      </WindowCover>
    </PlainModal>
  );
}
