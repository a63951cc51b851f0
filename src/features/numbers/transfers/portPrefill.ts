let startingNumber: string | undefined;

/** Leaves a number for the field of the next new transfer. */
export function prefillPortNumber(number: string): void {
  startingNumber = number;
}

export function takePortPrefill(): string | undefined {
  const number = startingNumber;
  startingNumber = undefined;
  return number;
}
