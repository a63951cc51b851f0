/** Will ask for the terms of sending texts, where the owner hasn't accepted them. */
export function SenderTermsSetup() {
  return null;
}
