/** The app's one recording player, and the voiceprint that shows and seeks it. */
export { VoiceprintPlayer } from './controls/VoiceprintPlayer';
export {
  seekPlayback,
  stopPlayback,
  usePlaybackSelect,
  useThreadAudioSession,
} from './player/sharedPlayback';
export type { VoiceprintBar } from './voiceprint/callVoiceprint';
export { segmentStart, turnAt } from './voiceprint/segmentTimes';
export { Voiceprint } from './voiceprint/Voiceprint';
