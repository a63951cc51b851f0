/** The call that goes on now will cover everything else here. */
export function ActiveCallScreen() {
  return null;
}
