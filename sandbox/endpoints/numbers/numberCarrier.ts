/*
 * Answers which carrier a number belongs to, and keeps the owner's correction and forwarding
 * restore with it. The endpoints all start at `lookUp`, which opens a lookup or carries on the one
 * stored under the number. Select and restore then build a changed record, and `keep` stores it
 * and returns its view. The switch decides how lookups end, which `outcome` reads at the moment a
 * lookup is answered.
 */
import { z } from 'zod';
import { E164Number } from '@/domain/base/e164';
import { readWholeNumber } from '@/domain/base/phoneNumbers';
import { carrierForwarding } from '@/domain/numbers/forwarding/forwardingCode';
import { reviewForwardingRestore } from '@/domain/numbers/forwarding/forwardingRestore';
import {
  correctNumberCarrier,
  type NumberCarrier,
  numberCarrierView,
} from '@/domain/numbers/forwarding/numberCarrier';
import { accept } from '../../accept';
import { type Account, perAccount } from '../../account';
import { post } from '../../endpoint';
import { phoneOf } from '../../phone';

/** What was found of each number's carrier. */
const carriersOf = perAccount(() => new Map<string, NumberCarrier>());

const LookupSwitch = z.object({ answer: z.enum(['found', 'ambiguous', 'unavailable', 'pending']) });

/** How lookups end. "pending" ones never do. */
const lookupsOf = perAccount((): z.infer<typeof LookupSwitch> => ({ answer: 'found' }));

/**
 * No timer runs: a pending lookup is answered by the first request that comes at least this long
 * after it began.
 */
const lookupMs = 1000;

export const numberCarrierEndpoints = [
  post('/v1/number-carrier/status', ({ account, body }) =>
    numberCarrierView(lookUp(account, body)),
  ),
  post('/v1/number-carrier/select', ({ account, body }) => {
    const { carrierId } = Object(body) as { carrierId?: unknown };
    return keep(account, correctNumberCarrier(lookUp(account, body), carrierId, Date.now()));
  }),
  post('/v1/number-carrier/restore', ({ account, body }) => {
    const carrier = lookUp(account, body);
    // Takes the carrier from the view, not from the raw record, so the restore is judged by the
    // carrier that the owner is shown.
    const { effectiveCarrierId } = numberCarrierView(carrier);
    const { restore } = Object(body) as { restore?: unknown };
    const lineNumbers = [...phoneOf(account).lines.values()].map(({ number }) => number);
    return keep(account, {
      ...carrier,
      restore: reviewForwardingRestore(effectiveCarrierId, restore, Date.now(), lineNumbers),
    });
  }),
];

export const numberCarrierSwitches = [
  post('/carrier-lookup', ({ account, body }) => {
    lookupsOf(account).answer = accept(LookupSwitch, body, 'Name how lookups end.').answer;
    // Drops the corrections and restores too. The next question about a number starts a new
    // lookup, which ends the new way.
    carriersOf(account).clear();
  }),
];

function keep(account: Account, carrier: NumberCarrier) {
  carriersOf(account).set(carrier.number, carrier);
  return numberCarrierView(carrier);
}

const CarrierQuestion = z.object({ number: E164Number, simMccMnc: z.string().optional() });

/** A lookup takes its time, and answers whoever asks again. */
function lookUp(account: Account, body: unknown): NumberCarrier {
  const sentence = 'Use an international number, such as +14155550123.';
  const question = accept(CarrierQuestion, body, sentence);
  const known: NumberCarrier = carriersOf(account).get(question.number) ?? {
    number: question.number,
    lookupStatus: 'pending',
    checkedAt: Date.now(),
  };
  // Asked at 0 ms, a number is pending; at 400 ms it still is, as `checkedAt` stays the same; at
  // 1000 ms it gets its outcome. An outcome of "pending" leaves it open, so each later question
  // comes through here again.
  const answered = known.lookupStatus === 'pending' && Date.now() >= known.checkedAt + lookupMs;
  // The order matters: the outcome overrides the pending record, and the question comes last, so a
  // newly given `simMccMnc` wins. A question without one keeps the one already known.
  const carrier = { ...known, ...(answered && outcome(account, known.number)), ...question };
  carriersOf(account).set(carrier.number, carrier);
  return carrier;
}

function outcome(account: Account, number: string): Partial<NumberCarrier> {
  const { answer } = lookupsOf(account);
  if (answer === 'found') return lookupAnswer(number);
  // The other two answers, "unavailable" and "pending", are lookup statuses themselves and are
  // used as they are.
  return answer === 'ambiguous' ? networkOnly(number) : { lookupStatus: answer };
}

/** Only the network is known, which its resellers use too: the owner has to be asked. */
function networkOnly(number: string): Partial<NumberCarrier> {
  const country = readWholeNumber(number)?.country;
  const codes = carrierForwarding.flatMap((row) => (row.country === country ? row.mccMncs : []));
  // No `name` is given here, unlike in `lookupAnswer`. For a country without rows `mccMnc` is
  // undefined.
  return { lookupStatus: 'found', country, mccMnc: codes[0] };
}

/** Nobody's real carrier is asked: the last digit picks one of the number's country. */
export function lookupAnswer(number: string): Partial<NumberCarrier> {
  const country = readWholeNumber(number)?.country;
  const carriers = carrierForwarding.filter((row) => row.country === country);
  // With three carriers, a number ending in 7 gets the one at index 1, as 7 % 3 is 1. With none,
  // the remainder is NaN, nothing is found there, and the lookup ends as unavailable.
  const carrier = carriers[Number(number.at(-1)) % carriers.length];
  return carrier
    ? { lookupStatus: 'found', country, name: carrier.aliases[0] }
    : { lookupStatus: 'unavailable' };
}
