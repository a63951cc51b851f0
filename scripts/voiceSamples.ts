// Writes the built-in voice samples. They are no speech: the pitch tells the voice, the tune its tone.
import { mkdirSync, writeFileSync } from 'node:fs';
import { melody } from '../sandbox/media/wav';

const folder = 'assets/voice-previews';
const pitches = { marin: 440, cedar: 262 };
const semitones = {
  warm: [0, 4, 7, 4],
  calm: [7, 5, 2, 0],
  professional: [0, 7, 0, 7],
  concise: [0, 12],
};

mkdirSync(folder, { recursive: true });
for (const [voice, pitch] of Object.entries(pitches)) {
  for (const [tone, steps] of Object.entries(semitones)) {
    const notes = steps.map((step) => pitch * 2 ** (step / 12));
    writeFileSync(`${folder}/${voice}-${tone}-en.wav`, melody(notes, 450));
  }
}
