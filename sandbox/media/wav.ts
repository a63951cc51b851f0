/**
 * Builds 8-bit mono WAV files in memory from timed tones. A buffer filled with silence gets its
 * header first, then each tone is written over its own stretch of samples, so where tones overlap
 * the later one wins.
 */
export type Tone = { startMs: number; endMs: number; hertz: number };

const samplesPerMs = 8;
const headerBytes = 44;
const silence = 128;

/** A sound file of tones that swell and fade like syllables, with silence between them. */
export function wav(lengthMs: number, tones: readonly Tone[]): Buffer<ArrayBuffer> {
  const length = Math.round(lengthMs * samplesPerMs);
  const file = Buffer.alloc(headerBytes + length, silence);
  writeHeader(file, length);
  const samples = file.subarray(headerBytes);
  for (const { startMs, endMs, hertz } of tones) {
    const start = Math.round(startMs * samplesPerMs);
    const end = Math.min(length, endMs * samplesPerMs);
    for (let at = start; at < end; at += 1) {
      // One turn takes a second, or 8000 samples. The slow sine crosses zero every 250 ms, so a
      // default note begins and ends in silence; the factor 28 keeps samples between 100 and 156.
      const turn = (2 * Math.PI * (at - start)) / (samplesPerMs * 1000);
      samples[at] = silence + Math.round(28 * Math.sin(turn * 2) * Math.sin(turn * hertz));
    }
  }
  return file;
}

/** One channel, one byte for each sample. */
function writeHeader(file: Buffer, length: number): void {
  file.write('RIFF', 0);
  // RIFF counts what follows its first eight bytes: 36 of header plus the samples.
  file.writeUInt32LE(headerBytes - 8 + length, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(samplesPerMs * 1000, 24);
  file.writeUInt32LE(samplesPerMs * 1000, 28);
  file.writeUInt16LE(1, 32);
  file.writeUInt16LE(8, 34);
  file.write('data', 36);
  file.writeUInt32LE(length, 40);
}

/** A few notes, one after another. */
export function melody(notes: readonly number[], noteMs = 250): Buffer<ArrayBuffer> {
  return wav(
    notes.length * noteMs,
    notes.map((hertz, index) => ({ hertz, startMs: index * noteMs, endMs: (index + 1) * noteMs })),
  );
}
