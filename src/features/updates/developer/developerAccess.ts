/*
 * Asks the native module whether developer tools may be used here, and turns a missing module, an
 * empty answer, a refusal or an exception into the same plain refusal. The throwing variant stands
 * in front of the crash test, which therefore asks for access afresh before it touches the module.
 */
import { nativeModule } from '@/platform/nativeModules';
import { restoreNativeUpdateChannel } from './releaseChannel';

export type DeveloperAccess = {
  allowed: boolean;
  localHttp: boolean;
  version?: string;
  build?: string;
};

type DeveloperModule = { access(): Promise<DeveloperAccess | null>; crashNative(): Promise<void> };

const developerModule = () => nativeModule<DeveloperModule>('VizezDeveloper');

/** Never fails. Every refusal also takes the installation back to the main release. */
export async function developerAccess(): Promise<DeveloperAccess> {
  try {
    const access = await developerModule()?.access();
    // Only a literal `true` counts; an absent or merely truthy value goes on to the reset below.
    if (access?.allowed === true) return access;
  } catch {
    // A module that can't answer has not allowed anything.
  }
  // Awaited so that the reset has settled before the refusal is given, and caught because a
  // storage failure must not turn a refusal into an exception.
  await restoreNativeUpdateChannel().catch(() => {});
  return { allowed: false, localHttp: false };
}

export async function requireDeveloperAccess(): Promise<DeveloperAccess> {
  const access = await developerAccess();
  if (!access.allowed) throw new Error('Developer tools are unavailable in this installation.');
  return access;
}

export async function crashNative(): Promise<void> {
  await requireDeveloperAccess();
  const module = developerModule();
  if (!module) throw new Error('Native test crashes require an installed app.');
  await module.crashNative();
}
