/*
 * Mutes a call that Android lists, and gives a system call the media of its room. Connecting uses
 * the id of a call already placed or has the module make one, mutes it first if the admission says
 * so, and then provides the media. If either step fails, the voice state and a new snapshot tell a
 * hang-up, which ends quietly, from a failure, which is thrown on.
 */
import { callCommandError } from '@/telemetry';
import { VizezNativeError } from '../contract/errors';
import type { CommonMethods } from '../contract/nativeModule';
import type { RoomAdmission } from '../contract/roomAdmission';
import type { VoiceState } from '../contract/voiceState';
import { wasHungUp } from './conversationVoiceState';
import type { ConversationsModule } from './library';

type Library = Pick<ConversationsModule, 'snapshot' | 'setMuted' | 'reportEnded'>;

export async function muteAndroidVoice(
  library: Library,
  systemCallId: string | undefined,
  muted: boolean,
): Promise<void> {
  // An undefined id matches no listed call and fails here as well, before the module is asked.
  const listed = library.snapshot().find(({ id }) => id === systemCallId);
  if (!listed) throw new Error('The call is no longer available.');
  try {
    await library.setMuted(listed.id, muted);
  } catch (error) {
    throw callCommandError(error);
  }
}

/** Gives a system call its media: that of the placement, or one made for the admission. */
export async function connectAndroidVoice(
  admission: RoomAdmission,
  phone: {
    native: Pick<CommonMethods, 'connectVoice' | 'provideVoiceMedia'>;
    library: Library;
    getState(): Promise<VoiceState>;
  },
  placementId?: string,
): Promise<void> {
  const { native, library } = phone;
  const id = placementId ?? (await native.connectVoice(admission));
  if (typeof id !== 'string')
    throw new VizezNativeError('CALL_FAILED', 'Android did not create the call.');
  try {
    if (admission.initialMuted) await muteAndroidVoice(library, id, true);
    await native.provideVoiceMedia(id, admission);
  } catch (error) {
    // A state that can't be read must not replace the first error. Its status is then undefined,
    // and a call that is "ending" counts as hung up.
    const state = await phone.getState().catch(() => undefined);
    const conversations = library.snapshot();
    // That is no failure, and the voice state shows the end.
    if (wasHungUp(id, state?.status, conversations)) return;
    const status = conversations.find((listed) => listed.id === id)?.status;
    // Only a call that is still listed and live is reported. A report that fails is dropped, so
    // that the caller gets the error that began it.
    if (status && status !== 'ended' && status !== 'ending')
      await library.reportEnded(id, 'failed').catch(() => {});
    throw error;
  }
}
