/** The developer tools will open here. */
export function DeveloperHost() {
  return null;
}
