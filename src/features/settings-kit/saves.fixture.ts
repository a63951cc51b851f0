import {
  hostedSnackbar,
  performSnackbarAction,
  registerSnackbarHost,
  settleSnackbar,
} from '@/ui/snackbars/snackbarQueue';

/** Lets promises run and React draw. */
export async function settled(): Promise<void> {
  for (let round = 0; round < 4; round += 1) await new Promise(setImmediate);
}

/** A save function whose calls the test ends, the oldest first. */
export function heldSaves<Value>() {
  const sent: Value[] = [];
  const open: { resolve(acknowledged: boolean): void; reject(error: unknown): void }[] = [];
  return {
    sent,
    save: (value: Value) =>
      new Promise<boolean>((resolve, reject) => {
        sent.push(value);
        open.push({ resolve, reject });
      }),
    succeed: (acknowledged = true) => (open.shift()!.resolve(acknowledged), settled()),
    fail: (error: unknown) => (open.shift()!.reject(error), settled()),
  };
}

/** Stands for the screen that shows snackbars. It is emptied after each test. */
export function watchSnackbars() {
  const host = { inModal: false };
  registerSnackbarHost(host);
  const shown = () => hostedSnackbar(host);
  afterEach(() => {
    for (let entry = shown(); entry; entry = shown()) settleSnackbar(entry.id);
  });
  return {
    shown,
    dismiss: () => (settleSnackbar(shown()!.id), settled()),
    press: () => (performSnackbarAction(shown()!.id), settled()),
  };
}
