/** Will ask whether calls are recorded, where the owner hasn't said. */
export function RecordingSetup() {
  return null;
}
