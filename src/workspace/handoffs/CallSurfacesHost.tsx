/** Will keep the phone's own call card in step with the call. */
export function CallSurfacesHost() {
  return null;
}
