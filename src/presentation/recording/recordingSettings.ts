import {
  type CallRecordingSettings,
  type RecordingDisclosure,
  setRecordingException,
  SettingReviewRequired,
} from '@/domain';
import { joinPresent } from '../words/phrases';

type Mode = CallRecordingSettings['mode'];

export const recordingNotice =
  "Some places require everyone on a call to agree before it's recorded. You're responsible for letting people know.";
export const recordingScope =
  'This only controls saved call audio. Transcription and assistant speech processing have separate controls.';
/** Where the page of these settings is: a shared account has its own. */
export const recordingSettingsLocation = (sharedAccount?: string) =>
  joinPresent(['Settings', sharedAccount, 'Recording'], ' → ');

/**
 * A change for the settings' save. The list means the opposite in the other mode, so a mode that was
 * switched meanwhile ends the save.
 */
export function editRecordingList(seenMode: Mode, numbers: readonly string[], add: boolean) {
  return (settings: CallRecordingSettings): CallRecordingSettings => {
    if (settings.mode !== seenMode) {
      throw new SettingReviewRequired(
        'Recording settings changed on another device. Check the latest list before saving.',
      );
    }
    return setRecordingException(settings, numbers, add);
  };
}

export function exceptionListTitle(mode: Mode): string {
  return mode === 'all' ? "Don't record" : 'Always record';
}

/** `listed`: how many of the contact's numbers are exceptions. */
export function contactRecordingNote(
  name: string,
  mode: Mode,
  listed: 'all' | 'some' | 'none',
): string {
  if (listed === 'some') {
    return `Only some of ${name}'s numbers are on this list. Turn it on to add them all.`;
  }
  return listed === (mode === 'all' ? 'none' : 'all')
    ? `Calls with ${name} keep audio.`
    : `Calls with ${name} are transcribed without keeping audio.`;
}

export type RecordingSetupFacts = {
  connected: boolean;
  provenance: 'none' | 'cache' | 'network';
  /** Null when the service has none; absent while that isn't known. */
  disclosure: RecordingDisclosure | null | undefined;
  lines: readonly { voice: boolean }[];
};

export function needsRecordingSetup(facts: RecordingSetupFacts): boolean {
  return (
    facts.connected &&
    facts.provenance === 'network' &&
    facts.disclosure === null &&
    facts.lines.some(({ voice }) => voice)
  );
}
