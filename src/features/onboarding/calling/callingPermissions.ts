/*
 * Reads and requests the permissions that calls need, and opens the system's settings for them.
 * Answers from different sources are brought down to 'allowed', 'ask' or 'settings'. A request
 * that ends in 'settings' is remembered while the module is loaded, and later reads are corrected
 * by it until the permission is found allowed.
 */
import { vizezNative } from '@/native';
import { openAppSettings } from '@/platform/links';
import { readMicrophonePermission, requestMicrophonePermission } from '@/platform/microphone';
import { requestCallNotificationPermission } from '@/voice';

/**
 * The order counts: the setup page shows its rows and asks its prompts in it.
 */
export const permissionIds = ['notifications', 'fullScreen', 'microphone', 'contacts'] as const;
export type PermissionId = (typeof permissionIds)[number];

/** "ask": the system will show its prompt. "settings": only its settings can change it. */
export type Permission = 'allowed' | 'ask' | 'settings';
export type PermissionFacts = Partial<Record<PermissionId, Permission>>;

/** The system doesn't tell of every permission that it has stopped asking for it. A request does. */
const settingsOnly = new Set<PermissionId>();

/**
 * After notifications are refused, a read still yields 'ask', which becomes 'settings' here. Once
 * a read yields 'allowed' the id is forgotten, so a later 'ask' is taken at its word again.
 */
function remembered(id: PermissionId, permission: Permission): Permission {
  if (permission === 'allowed') settingsOnly.delete(id);
  return permission === 'ask' && settingsOnly.has(id) ? 'settings' : permission;
}

function microphoneState(status: { granted: boolean; canAskAgain: boolean }): Permission {
  if (status.granted) return 'allowed';
  return status.canAskAgain ? 'ask' : 'settings';
}

/**
 * Partial access counts as allowed. The caller says which answers can still be asked:
 * 'undetermined' is one for a read, but not after a request.
 */
function contactsState(permission: string, askable: readonly string[]): Permission {
  if (permission === 'granted' || permission === 'limited') return 'allowed';
  return askable.includes(permission) ? 'ask' : 'settings';
}

/** What can't be read is left out. */
export async function readPermissions(): Promise<PermissionFacts> {
  // Each read catches its own failure, so that one failing source doesn't lose the others. If the
  // capabilities can't be read, contacts and notifications are missing and the microphone is still
  // there.
  const reads = [readMicrophone, readCapabilities, readFullScreen].map((read) =>
    read().catch((): PermissionFacts => ({})),
  );
  const found = (await Promise.all(reads)).reduce((all, some) => ({ ...all, ...some }));
  const facts: PermissionFacts = {};
  for (const id of permissionIds) if (found[id]) facts[id] = remembered(id, found[id]);
  return facts;
}

async function readMicrophone(): Promise<PermissionFacts> {
  return { microphone: microphoneState(await readMicrophonePermission()) };
}

async function readCapabilities(): Promise<PermissionFacts> {
  const { contacts, cloudCalling } = await vizezNative.getCapabilities();
  // Notifications report only whether they are available, so a refusal can't be told from never
  // having been asked. The remembered ids make up for that.
  return {
    contacts: contactsState(contacts.permission, ['undetermined', 'denied']),
    notifications: cloudCalling.incomingNotificationAvailable ? 'allowed' : 'ask',
  };
}

async function readFullScreen(): Promise<PermissionFacts> {
  const { callSurfaces } = await vizezNative.getNativeContract();
  const { allowed, settingsAvailable } = callSurfaces.fullScreenIntent;
  // Without a settings page for it the owner couldn't change it, so it is left out.
  return settingsAvailable ? { fullScreen: allowed ? 'allowed' : 'settings' } : {};
}

const prompts: Record<PermissionId, () => Promise<Permission>> = {
  notifications: async () => ((await requestCallNotificationPermission()) ? 'allowed' : 'settings'),
  // The system has no prompt for it.
  fullScreen: async () => 'settings',
  microphone: async () => microphoneState(await requestMicrophonePermission()),
  // Still undetermined after a request, the prompt was never shown.
  contacts: async () => contactsState(await vizezNative.requestContactsPermission(), ['denied']),
};

export async function requestPermission(id: PermissionId): Promise<Permission> {
  // A request that throws counts as 'settings', so callers get an answer and never a rejection.
  const answer = await prompts[id]().catch((): Permission => 'settings');
  if (answer === 'settings') settingsOnly.add(id);
  return remembered(id, answer);
}

export async function openPermissionSettings(id: PermissionId): Promise<void> {
  // If the page for full-screen calls doesn't open, the app's general settings open instead.
  if (id === 'fullScreen' && (await vizezNative.openFullScreenIntentSettings())) return;
  await openAppSettings();
}
