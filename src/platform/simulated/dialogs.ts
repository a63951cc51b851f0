import type { SystemAlert } from '../alert';
import { watched } from './watched';

export type Dialogs = ReturnType<typeof createDialogs>;

/** The system's alert. A new one takes the place of the one that is shown. */
export function createDialogs(onBack: (listener: () => boolean, where: 'modal') => () => void) {
  const dialog = watched<SystemAlert | null>(null);
  let stopHearingBack = () => {};

  /** Presses the button with this text; without one the alert is dismissed. */
  function answerDialog(text?: string): void {
    const pressed = dialog
      .get()
      ?.buttons.find((button) => (text ? button.text === text : button.style === 'cancel'));
    if (text && !pressed) throw new Error(`No alert offers "${text}".`);
    dialog.set(null);
    pressed?.onPress?.();
  }

  dialog.subscribe((shown) => {
    stopHearingBack();
    if (!shown) return;
    stopHearingBack = onBack(() => {
      answerDialog();
      return true;
    }, 'modal');
  });

  return { dialog, answerDialog };
}
