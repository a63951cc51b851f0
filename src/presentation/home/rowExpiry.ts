import { callIsLive } from '../calls/callStatus';
import type { PersonThread } from '../conversations/projectPeople';
import { callPreviewChangesAt, callPreviewLine } from '../previews/callPreviewLine';
import { perObject } from '../reuse/perObject';

/** The moments at which something of a person's calls reads otherwise without having changed. */
const momentsOf = perObject(({ conversations }: PersonThread) => {
  const moments: number[] = [];
  const add = (moment: number | undefined) => moment !== undefined && moments.push(moment);
  for (const { messages } of conversations) {
    for (const { call } of messages) {
      if (!call) continue;
      const live = callIsLive(call.status) && callPreviewLine(call, call.createdAt).live;
      if (live) add(callPreviewChangesAt(call));
      add(call.recording?.expiresAt);
      if (call.capture) add(call.transcriptExpiresAt);
    }
  }
  return moments.sort((one, other) => other - one);
});

export function nextRowExpiry(people: readonly PersonThread[], now: number): number | undefined {
  let next = Infinity;
  for (const person of people) {
    // The latest comes first, so the years gone by are never looked at.
    const moments = momentsOf(person);
    for (let place = 0; place < moments.length && moments[place]! > now; place += 1) {
      next = Math.min(next, moments[place]!);
    }
  }
  return next === Infinity ? undefined : next;
}
