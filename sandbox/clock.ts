/**
 * The sandbox's clock. Tests move it forward to see codes, sessions and quotes run out, so it moves
 * for the whole process: the sign-in library reads the time by itself.
 */
const RealDate = Date;
let ahead = 0;

class MovedDate extends RealDate {
  constructor(...given: unknown[]) {
    if (given.length === 0) super(RealDate.now() + ahead);
    else super(...(given as [number]));
  }
  static override now(): number {
    return RealDate.now() + ahead;
  }
}

export function moveClock(milliseconds: number): void {
  ahead += milliseconds;
  globalThis.Date = ahead === 0 ? RealDate : (MovedDate as DateConstructor);
}

export function resetClock(): void {
  moveClock(-ahead);
}
