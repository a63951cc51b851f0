/*
 * Fetches contact photos from the native module and shares up to 200 answers between all users of
 * the hook. The hook's effect calls `requestPhoto`, which answers from the cache, joins a request
 * under way or starts one. Forgetting empties both maps and raises the generation, which makes
 * mounted hooks ask again and discards results still on their way.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { onContactPhotosForgotten } from '@/data';
import { nativeModule } from '@/platform/nativeModules';
import { createStore } from '@/state';

type PhotoModule = {
  contactPhoto?(id: string): Promise<unknown>;
  clearContactPhotos?(): Promise<unknown>;
};

/** A data URI; undefined for a contact that has none. */
type Photo = string | undefined;

const MOST_PHOTOS = 200;

/**
 * Contacts without a photo are stored too, as undefined, so test for an entry with `has` and not
 * by its value. Insertion order tells which entry is oldest.
 */
const photos = new Map<string, Photo>();
const requests = new Map<string, Promise<Photo>>();
/** Raised when photos are forgotten, so that one on its way is not kept. */
const generation = createStore(0);

const photoModule = () => nativeModule<PhotoModule>('VizezContactDirectory');

// The maps are emptied before the generation is raised, so a hook that reacts to it finds no old
// entry to show or join.
onContactPhotosForgotten(() => {
  photos.clear();
  requests.clear();
  generation.set((now) => now + 1);
  photoModule()
    ?.clearContactPhotos?.()
    .catch(() => {});
});

export const devicePhotoId = (id: string): boolean => /^android:\d+$/.test(id);

/**
 * Does not reject: a missing module, a failed call and an answer that is no image all end as
 * undefined, and are then cached like a photo.
 */
async function readPhoto(id: string): Promise<Photo> {
  try {
    const answer = await photoModule()?.contactPhoto?.(id);
    return typeof answer === 'string' && answer.startsWith('data:image/') ? answer : undefined;
  } catch {
    return undefined;
  }
}

function requestPhoto(id: string): Promise<Photo> {
  if (photos.has(id)) return Promise.resolve(photos.get(id));
  const begunIn = generation.get();
  const request =
    requests.get(id) ??
    readPhoto(id).then((photo) => {
      // After a forgetting, the entry in `requests` may belong to a newer request for the same id,
      // so an outdated result must leave both maps alone.
      if (generation.get() !== begunIn) return undefined;
      requests.delete(id);
      photos.set(id, photo);
      // A map lists its keys in the order they were added, and reading does not renew an entry.
      // The 201st photo thus pushes out the one that was stored first.
      const [oldest = id] = photos.keys();
      if (photos.size > MOST_PHOTOS) photos.delete(oldest);
      return photo;
    });
  requests.set(id, request);
  return request;
}

const noSubscription = () => () => {};

/** The photo that the device's address book has of a contact. */
export function useContactPhoto(contactId: string | undefined): Photo {
  const hasPhotos = contactId && devicePhotoId(contactId) && photoModule()?.contactPhoto;
  const id = hasPhotos ? contactId : undefined;
  const now = useSyncExternalStore(id ? generation.subscribe : noSubscription, generation.get);
  // Outlasts the cache's own entry, which other photos may push out.
  const [kept, keep] = useState<{ id: string; generation: number; photo: Photo }>();
  useEffect(() => {
    if (!id) return undefined;
    let wanted = true;
    // The flag stops a late answer from being kept once the contact or generation has changed or
    // the component is gone.
    void requestPhoto(id).then((photo) => wanted && keep({ id, generation: now, photo }));
    return () => void (wanted = false);
  }, [id, now]);
  if (!id) return undefined;
  // The cache goes first. The kept photo counts only for the same id and generation, so a reused
  // avatar does not show the previous contact's photo.
  if (photos.has(id)) return photos.get(id);
  return kept?.id === id && kept.generation === now ? kept.photo : undefined;
}
