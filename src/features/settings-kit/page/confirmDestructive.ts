import { showAlert } from '@/platform/alert';

export type Confirmation = {
  title: string;
  detail?: string;
  /** The label of the button that goes on. */
  action: string;
  cancel?: string;
  /** What had better be done first. It ends the question with a no. */
  first?: { label: string; onPress: () => void };
};

/** Asks before a step that can't be taken back. Dismissing the question is a no. */
export function confirmDestructive({
  title,
  detail,
  action,
  cancel = 'Cancel',
  first,
}: Confirmation) {
  return new Promise<boolean>((answer) =>
    showAlert({
      title,
      message: detail,
      buttons: [
        { text: cancel, style: 'cancel', onPress: () => answer(false) },
        ...(first
          ? [
              {
                text: first.label,
                onPress() {
                  answer(false);
                  first.onPress();
                },
              },
            ]
          : []),
        { text: action, style: 'destructive', onPress: () => answer(true) },
      ],
    }),
  );
}
