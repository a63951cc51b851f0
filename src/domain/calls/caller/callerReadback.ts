// Only a service runs this, never the app.

const readbackRequest =
  /^(?:(?:please\s+)?(?:can|could|would|will)\s+you\s+(?:please\s+)?)?(?:please\s+)?(?:read\s+(?:that|it|the\s+message|my\s+message)\s+back|repeat\s+(?:that|it|the\s+message|my\s+message))(?:\s+to\s+me)?(?:\s+please)?[?.!]*$/i;

/** Whether the caller's last sentence asks to have the message read back. */
export function callerRequestedFactualReadback(words: string): boolean {
  const last =
    words
      .trim()
      .split(/[.!]\s+/)
      .at(-1) ?? '';
  return readbackRequest.test(last.trim());
}
