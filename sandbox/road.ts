import { setTimeout as pause } from 'node:timers/promises';

/** How long a phone on the road waits for an answer: now and then much longer than usual. */
function journeyMs(): number {
  return Math.random() < 1 / 25 ? 4000 : 250 + Math.random() * 650;
}

/** Half of the way lies before a request's effect, and half behind it: a stream may tell of it first. */
export async function onTheRoad(answer: () => Promise<Response>): Promise<Response> {
  const halfMs = journeyMs() / 2;
  await pause(halfMs);
  const response = await answer();
  await pause(halfMs);
  return response;
}
