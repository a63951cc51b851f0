import type { DevicePush } from '@/domain';
import { phoneIsFree, type VoiceState } from '@/native';

/** Whether a voice state changes what the service was told, so that it shouldn't wait for its turn. */
export function createVoicePresenceTrigger(): (state: VoiceState) => boolean {
  let last: { registered: boolean; ready: boolean; free: boolean } | undefined;
  return (state) => {
    const before = last;
    last = {
      registered: state.registered === true,
      ready: state.incomingPresentationReady !== false,
      free: phoneIsFree(state),
    };
    if (!before) return false;
    const freed = !before.free && last.free;
    return freed || before.registered !== last.registered || before.ready !== last.ready;
  };
}

/** Push becomes ready without an event of its own, so it is compared with what was last reported. */
export function createPushPresenceCheck(readPush: () => Promise<DevicePush>, report: () => void) {
  let reported: DevicePush | undefined;
  return {
    delivered(push: DevicePush): void {
      reported = push;
    },
    async check(): Promise<void> {
      if (reported && (await readPush()).state !== reported.state) report();
    },
  };
}
