/** The page exists for links made elsewhere; the phone has nothing to show there. */
export function ChatGPTEntry() {
  return null;
}
