/** How much the service's clock is ahead of the phone's. */
let aheadMs = 0;

/** The time as the service would write it into a record: a phone's own clock can be set to anything. */
export const serviceNow = () => Date.now() + aheadMs;

/** A moment that the service has named, as the phone's own clock will show it. */
export const onPhoneClock = (serviceTime: number) => serviceTime - aheadMs;

/** Learns from an answer's date, which leaves out the fraction of its second. */
export function noteServiceTime(headers: Headers, sentAt: number): void {
  const date = Date.parse(headers.get('Date') ?? '');
  const least = date - Date.now();
  const most = date + 1000 - sentAt;
  // Neither holds for a missing date, or a clock that was set while the answer was on its way.
  if (least <= most) aheadMs = Math.min(Math.max(aheadMs, least), most);
}
