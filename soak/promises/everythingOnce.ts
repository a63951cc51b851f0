import { endACall } from '../owner/calls';
import type { Errands } from '../owner/errands';
import { places } from '../world/accounts';
import { pass } from '../world/time';
import type { World } from '../world/world';

const PATIENCE_MS = 180_000;

/** Whatever failed is tried until it is done. Then each thing that was meant once is there once. */
export async function expectEverythingOnce(world: World, errands: Errands): Promise<void> {
  const deadline = Date.now() + PATIENCE_MS;
  while (errands.open().length > 0 && Date.now() < deadline) {
    const phone = await world.show(places.find((place) => errands.open(place).length > 0)!);
    if (phone.vizez.activeCall) endACall({ world, phone });
    errands.tryAgain(phone);
    await pass(1500);
  }
  expect({ neverDone: errands.open().map(({ name }) => name) }).toEqual({ neverDone: [] });
  for (const errand of errands.all()) await errand.verify();
}
