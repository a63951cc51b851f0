import { noteServiceTime } from './serviceClock';

/** Makes the phone's clock run ahead of the service's, and gives the service's time. */
export function setPhoneAhead(ms: number): number {
  const serviceTime = Date.now() - ms;
  noteServiceTime(new Headers({ Date: new Date(serviceTime).toUTCString() }), Date.now());
  return serviceTime;
}
