/** What the app has asked of the phone, oldest first. */
export type Records = {
  /** The permissions that the owner was prompted for. */
  prompts: string[];
  /** Numbers and codes that went to the system's dialer. */
  dialed: string[];
  /** Web, mail and other addresses. */
  opened: string[];
  /** Pages of the system's settings, by their intent's action. */
  systemPages: string[];
  shared: string[];
  announced: string[];
  haptics: string[];
  /** The names of files that were handed to a viewer. */
  previewed: string[];
  editedContacts: { name: string; number: string }[];
  /** The names of downloads in the cache, and of the copies that went to a picked folder. */
  downloads: string[];
  savedFiles: string[];
  /** The channel that is asked for updates in place of the build's own. */
  updateChannel: string | null;
  reloads: number;
  crashes: number;

  /** Keys sent into a call. */
  digits: string[];
  /** The keypad's own tones: each key as it sounds, and "stop". */
  dialTones: string[];
  dialTonesPrepared: boolean;
  /** Clips, as base64. */
  voicePreviews: string[];
  callSurface: { callId: string; requestId?: string; [field: string]: unknown } | null;
  callerCards: unknown[];
};

export const emptyRecords = (): Records => ({
  prompts: [],
  dialed: [],
  opened: [],
  systemPages: [],
  shared: [],
  announced: [],
  haptics: [],
  previewed: [],
  editedContacts: [],
  downloads: [],
  savedFiles: [],
  updateChannel: null,
  reloads: 0,
  crashes: 0,
  digits: [],
  dialTones: [],
  dialTonesPrepared: false,
  voicePreviews: [],
  callSurface: null,
  callerCards: [],
});
