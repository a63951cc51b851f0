import { type Account, perAccount } from '../../account';
import { post } from '../../endpoint';

/** "lost": the carrier does what it is asked, but its answer never comes. */
type Carrier = {
  answer: 'done' | 'refused' | 'lost';
  afterMs: number;
  /** How long it takes to hand over a number that was bought. */
  deliveryMs: number;
};

/** The carrier behind an account's numbers, as somebody set it. */
export const carrierOf = perAccount((): Carrier => ({
  answer: 'done',
  afterMs: 0,
  deliveryMs: 3000,
}));

export class CarrierRefusal extends Error {
  readonly status = 422;
}

/** Asks the carrier for a change that takes effect unless it refuses. */
export async function askCarrier(account: Account, change: () => void): Promise<void> {
  const { answer, afterMs } = carrierOf(account);
  if (afterMs > 0) await new Promise((resolve) => setTimeout(resolve, afterMs));
  if (answer === 'refused') throw new CarrierRefusal('The carrier refused this request.');
  change();
  if (answer === 'lost') throw new Error('The carrier gave no answer.');
}

export const carrierSwitches = [
  /** `{ answer: 'done' | 'refused' | 'lost', afterMs, deliveryMs }` */
  post('/carrier', ({ account, body }) => {
    Object.assign(carrierOf(account), body);
  }),
];
