/** Will open what a tapped alert is about. */
export function OwnerAlertHandoff() {
  return null;
}
