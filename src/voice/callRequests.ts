import { z } from 'zod';
import { askedAgainWhenLost, request, requestSchema } from '@/api';
import type { SyncedCall } from '@/domain';
import { RoomAdmission } from '@/native';

/** Turns a path of the service into that of an account: a shared one has its own below its id. */
export type AccountPath = (path: string) => string;

export const personalPath: AccountPath = (path) => path;

/** Runs just before a request leaves; when it throws, nothing is sent. */
type DispatchGuard = () => void;

const CallEssentials = z.object({ id: z.string(), status: z.string() });

/** Checks only what an action relies on: a call that exists must not be lost over a newer field. */
const CallAnswer = z.custom<SyncedCall>((answer) => CallEssentials.safeParse(answer).success);

/** Who is in the call, or asked into it, if the answer is its record: some only tell of the success. */
export function joiningIn(answer: unknown, callId: string): Partial<SyncedCall> {
  const call = CallAnswer.safeParse(answer).data;
  if (call?.id !== callId) return {};
  const { participation, assistance, takeover } = call;
  return { participation, assistance, takeover };
}

export function post(path: string, body: object, guard?: DispatchGuard): Promise<unknown> {
  return request(path, body, undefined, guard);
}

export function postForCall(path: string, body: object, guard?: DispatchGuard) {
  return requestSchema(path, CallAnswer, body, undefined, guard);
}

/** Who asks again is admitted to the same seat. */
export function postForAdmission(path: string, body: object, guard: DispatchGuard) {
  return askedAgainWhenLost(() => requestSchema(path, RoomAdmission, body, undefined, guard));
}

/** Whether a request left decides what is undone or retried, so `onSent` runs after the guard. */
export function thenSent(guard: DispatchGuard, onSent: () => void): DispatchGuard {
  return () => {
    guard();
    onSent();
  };
}
