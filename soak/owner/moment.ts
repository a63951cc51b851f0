import type { Place } from '../world/accounts';
import type { Phone } from '../world/app';
import type { Mishaps } from '../world/mishaps';
import type { World } from '../world/world';
import type { Errands } from './errands';

/** What one step of a run has in hand. `step` counts up, and makes names and numbers differ. */
export type Moment = {
  world: World;
  errands: Errands;
  mishaps: Mishaps;
  phone: Phone;
  place: Place;
  step: number;
};

/** For a press whose failure the owner only reads. */
export function press({ diary }: World, name: string, action: () => Promise<unknown>): void {
  diary.note(name);
  action().catch((failure: Error) => diary.note(`${name}: "${failure.message}"`));
}
