/*
 * Turns whatever native module is installed into one whose required methods can be called without
 * checking for them first. A complete module passes through untouched. One with gaps is rebuilt:
 * legacy answers first, its own methods over them, and a rejecting method for what is still
 * lacking. The accessors at the end share one binding, made on first use.
 */
import { nativeModule } from '@/platform/nativeModules';
import { VizezNativeError } from '../contract/errors';
import {
  nativeMethods,
  type AndroidModule,
  type CommonModule,
  type NativeMethod,
} from '../contract/nativeModule';
import { reportContractViolation } from '../contract/violations';
import { legacyAnswers } from './legacyAnswers';
import { createUnavailableModule } from './unavailableModule';

export type VizezNativeBinding = { missing: NativeMethod[] } & (
  | { platform: 'android'; module: AndroidModule }
  | { platform: 'unavailable'; module: CommonModule }
);

const required = [...nativeMethods.common, ...nativeMethods.android];
const carriedOver = [
  ...required,
  'reconcileIncomingVoice',
  'getContactsPage',
  'addListener',
] as const;

/** Makes of whatever is installed a module on which every method can be called. */
export function bindVizezNative(found: Partial<AndroidModule> | null): VizezNativeBinding {
  if (!found) return { platform: 'unavailable', module: createUnavailableModule(), missing: [] };
  // Includes the methods that legacyAnswers covers, so this list can be longer than what gets
  // reported.
  const missing = required.filter((name) => typeof found[name] !== 'function');
  // addListener is not among the required names: a module that lacks only this one is still filled
  // in, while `missing` stays empty.
  const complete = missing.length === 0 && typeof found.addListener === 'function';
  const module = (complete ? found : filledIn(found, missing)) as AndroidModule;
  return { platform: 'android', module, missing };
}

function filledIn(found: Partial<AndroidModule>, missing: NativeMethod[]): Partial<AndroidModule> {
  const module: Record<string, unknown> = { ...legacyAnswers.common, ...legacyAnswers.android };
  // Must come after the legacy answers, so that the module's own method wins. Each is applied to
  // `found`, because a method may depend on its `this`.
  for (const name of carriedOver) {
    const method = found[name];
    if (typeof method === 'function')
      module[name] = (...given: unknown[]) => Reflect.apply(method, found, given);
  }
  for (const name of missing.filter((lacking) => !module[lacking])) {
    reportContractViolation({ kind: 'missing_method', value: name });
    module[name] = outdated;
  }
  return module;
}

/**
 * Async, so that the caller gets a rejected promise and not a synchronous throw.
 */
async function outdated(): Promise<never> {
  throw new VizezNativeError('NATIVE_OUTDATED', 'Install the latest native Vuvov build.');
}

let binding: VizezNativeBinding | undefined;

/** The app's one binding. It is made when first needed, by which time its reports have an observer. */
export function vizezNativeBinding(): VizezNativeBinding {
  // The binding for an absent module is kept as well, so the lookup is not repeated.
  return (binding ??= bindVizezNative(nativeModule<Partial<AndroidModule>>('VizezNative')));
}

/** The module with its Android methods; nothing in a build without native code. */
export function androidModule(): AndroidModule | undefined {
  const { platform, module } = vizezNativeBinding();
  return platform === 'android' ? module : undefined;
}
