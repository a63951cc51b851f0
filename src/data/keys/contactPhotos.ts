import { createStore } from '@/state';

const timesForgotten = createStore(0);

/** For whoever keeps photos of contacts. The function that comes back ends the listening. */
export const onContactPhotosForgotten = timesForgotten.subscribe;

export function forgetContactPhotos(): void {
  timesForgotten.set((times) => times + 1);
}
