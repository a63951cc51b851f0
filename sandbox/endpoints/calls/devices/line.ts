/*
 * Connects a simulated phone to the live calls through an event stream and a separate endpoint for
 * its reports. Opening the stream makes it the device's `line` and repeats the rings meant for
 * that device; `take` then applies each report to a bell or a seat of the call it names. Both
 * requests are tied to a device by its credential, and a stream closed from the phone's side costs
 * the device its seats.
 */
import { z } from 'zod';
import { type LineReport, linePaths } from '@/platform/simulated/lineProtocol';
import { accept } from '../../../accept';
import { get, post } from '../../../endpoint';
import { type LiveCall, liveCallsOf } from '../live/liveCall';
import { hangUpSeat, loseSeat } from '../live/leaving';
import { bellOf, repeatRings } from '../live/ringing';
import { connectSeat } from '../live/seats';
import type { Device } from './device';
import { credentialHolder } from './registration';

/** The sandbox's end of the simulated phone's line. Faults and cut streams leave it alone. */

const callId = z.string();
/**
 * An answer or a decline must name its invitation, as it is about one ring. The other reports are
 * about the device's seat, for which the call's id is enough.
 */
const Report: z.ZodType<LineReport> = z.union([
  z.object({ type: z.enum(['answered', 'declined']), callId, invitationId: z.string() }),
  z.object({ type: z.enum(['connected', 'hung up', 'lost']), callId }),
  z.object({ type: z.literal('digit'), callId, digit: z.string() }),
]);

/**
 * Cuts by length without looking, so the path must begin with `/sandbox`: `/sandbox/a` becomes
 * `/a`.
 */
const belowSandbox = (path: string) => path.slice('/sandbox'.length);

export const lineSwitches = [
  get(belowSandbox(linePaths.events), (call) => {
    const device = credentialHolder(call);
    const stream = openLine(device, () => {
      // A page that is closed or reloaded takes its legs with it.
      for (const live of liveCallsOf(call.sandbox)) {
        const seat = live.seats.get(device);
        if (seat) loseSeat(live, seat);
      }
    });
    // The stream's `start` has already run inside `openLine`, so `device.line` is set and the
    // repeated rings go to the new stream.
    for (const live of liveCallsOf(call.sandbox)) repeatRings(live, device);
    return new Response(stream, { headers: { 'Content-Type': 'text/event-stream' } });
  }),
  post(belowSandbox(linePaths.reports), (call) => {
    const device = credentialHolder(call);
    const report = accept(Report, call.body, 'The sandbox does not know this report.');
    const live = liveCallsOf(call.sandbox).find(({ id }) => id === report.callId);
    return take(report, live, device);
  }),
];

function take(report: LineReport, live: LiveCall | undefined, device: Device): unknown {
  // Handled before any seat is looked up, since the device gets its seat by answering. What
  // `answer` returns is the response to the phone.
  if (report.type === 'answered') return bellOf(live, device, report.invitationId).answer();
  const seat = live?.seats.get(device);
  if (report.type === 'declined') {
    const bell = live?.bells.get(report.invitationId);
    // A decline that comes after the ring has stopped, or from another device, is acknowledged
    // without effect.
    if (bell?.ringing && bell.device === device) bell.decline();
  } else if (!live || !seat) {
    // A phone must not stay connected to a call that has no place for it.
    if (report.type === 'connected') device.line?.send({ type: 'stop', callId: report.callId });
  } else if (report.type === 'connected') connectSeat(seat);
  else if (report.type === 'hung up') hangUpSeat(live, seat);
  else if (report.type === 'lost') loseSeat(live, seat);
  return {};
}

function openLine(device: Device, onClosed: () => void): ReadableStream<Uint8Array> {
  let line: Device['line'];
  return new ReadableStream({
    start(stream) {
      const write = (frame: string) => stream.enqueue(Buffer.from(`${frame}\n\n`));
      line = {
        send: (event) => write(`data: ${JSON.stringify(event)}`),
        close: () => stream.close(),
      };
      // One device has one line, so the older stream ends here. Closing it from this side does not
      // run its `cancel`, and the device keeps its seats when it reconnects.
      device.line?.close();
      device.line = line;
      write(': open');
    },
    cancel() {
      // A stream that has been replaced may be cancelled late. By then `device.line` is the newer
      // one, which must stay, as must the seats.
      if (device.line !== line) return;
      device.line = undefined;
      onClosed();
    },
  });
}
