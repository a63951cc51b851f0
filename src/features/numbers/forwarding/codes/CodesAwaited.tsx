import type { ForwardSetup } from '../setup/useForwardSetup';
import { CarrierArea } from '../what/CarrierArea';
import { CheckingCarrier } from '../what/CheckingCarrier';

/** In place of codes, until it is known whose they have to be. */
export function CodesAwaited({ carrier }: Pick<ForwardSetup, 'carrier'>) {
  const { value, error } = carrier.model;
  return value || error ? <CarrierArea carrier={carrier} /> : <CheckingCarrier />;
}
