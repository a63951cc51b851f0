/*
 * Joins the phone providers that the domain expects to the sandbox, binding sandbox and account so
 * that callers pass only an id, a message or a number.
 */
import type { LivePhoneProviders } from '@/domain/calls/outgoing/livePhonePorts';
import type { Account } from './account';
import type { Service } from './endpoint';
import { placeOnCarrier } from './endpoints/calls/outgoing';
import { phoneOf } from './phone';
import { sendText, smsRoute } from './textCarrier';

/** The stand-in for the carrier. */
export function carrierFor(sandbox: Service, account: Account): LivePhoneProviders {
  return {
    // A new array on each call, so lines added later aren't in one already handed out.
    lines: async () => [...phoneOf(account).lines.values()],
    delegate: async ({ id }) => placeOnCarrier(sandbox, account, id),
    send: (message) => sendText(sandbox, account, message),
    smsRoute: (number) => smsRoute(sandbox, number),
  };
}
