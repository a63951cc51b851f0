/** By voice and tone. Written by `scripts/voiceSamples.ts`. */
export const sampleFiles: Record<string, number> = {
  'marin:warm': require('../../../../../assets/voice-previews/marin-warm-en.wav'),
  'marin:calm': require('../../../../../assets/voice-previews/marin-calm-en.wav'),
  'marin:professional': require('../../../../../assets/voice-previews/marin-professional-en.wav'),
  'marin:concise': require('../../../../../assets/voice-previews/marin-concise-en.wav'),
  'cedar:warm': require('../../../../../assets/voice-previews/cedar-warm-en.wav'),
  'cedar:calm': require('../../../../../assets/voice-previews/cedar-calm-en.wav'),
  'cedar:professional': require('../../../../../assets/voice-previews/cedar-professional-en.wav'),
  'cedar:concise': require('../../../../../assets/voice-previews/cedar-concise-en.wav'),
};
