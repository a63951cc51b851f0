import { requireOptionalNativeModule } from 'expo';

/** The app's own native modules. Each may be absent: in the browser, in tests, in an older build. */
export type NativeModuleName =
  | 'VizezNative'
  | 'VoIPConversations'
  | 'VizezBack'
  | 'VizezDeveloper'
  | 'VizezContactDirectory'
  | 'VizezContactsInput';

const standIns = new Map<NativeModuleName, object>();

/** Puts a simulated module where the phone would have its own. */
export function registerStandIn(name: NativeModuleName, module: object): void {
  standIns.set(name, module);
}

export function nativeModule<Module extends object>(name: NativeModuleName): Module | null {
  return (standIns.get(name) as Module | undefined) ?? requireOptionalNativeModule<Module>(name);
}
