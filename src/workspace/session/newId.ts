/** An id made on this device, for a request or a phase. */
export function newId(): string {
  return `vizez_${Date.now()}_${Math.random().toString(36).slice(2, 14)}`;
}
