/** Takes calls over from another dialer. Android hands none over: a tel: link opens the inbox. */
export function TelHandoff() {
  return null;
}
