import { createListeners } from '@/state';

/** A system setting that can be asked for and tells when it changes. */
export type SystemSetting = {
  read(): Promise<boolean>;
  subscribe(listener: (on: boolean) => void): void;
};

export type SettingWatcher = {
  isOn(): boolean;
  subscribe(listener: () => void): () => void;
  /** Settles with the first answer, or when there will be none. */
  known: Promise<void>;
};

/** Follows a setting that counts as on until the system has answered. */
export function watchSetting(setting: SystemSetting): SettingWatcher {
  const listeners = createListeners();
  let on = true;
  let answered = false;
  let settle = () => {};
  const known = new Promise<void>((resolve) => (settle = resolve));

  const apply = (value: boolean) => {
    answered = true;
    settle();
    if (value === on) return;
    on = value;
    listeners.tell();
  };
  const start = async () => {
    setting.subscribe(apply);
    const value = await setting.read();
    if (!answered) apply(value);
  };
  start().catch(settle);

  return {
    isOn: () => on,
    subscribe: listeners.subscribe,
    known,
  };
}
