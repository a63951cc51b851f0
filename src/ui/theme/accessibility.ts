import { useSyncExternalStore } from 'react';
import {
  readAccessibility,
  subscribeAccessibility,
  type AccessibilitySetting,
} from '@/platform/display';
import { watchSetting, type SettingWatcher } from './settingWatcher';

const watch = (setting: AccessibilitySetting) =>
  watchSetting({
    read: () => readAccessibility(setting),
    subscribe: (listener) => subscribeAccessibility(setting, listener),
  });

const reducedMotion = watch('reducedMotion');
const reducedTransparency = watch('reducedTransparency');

const useSetting = ({ subscribe, isOn }: SettingWatcher) => useSyncExternalStore(subscribe, isOn);

/** Whether to leave out motion: also while the system hasn't said yet. */
export const useReducedMotion = () => useSetting(reducedMotion);

export const useReducedTransparency = () => useSetting(reducedTransparency);

/** Settles once the system has answered, or failed to, for both settings. It never fails. */
export const accessibilityKnown: Promise<void> = Promise.all([
  reducedMotion.known,
  reducedTransparency.known,
]).then(() => {});
