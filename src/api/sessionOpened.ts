import { createListeners } from '@/state';

const listeners = createListeners();

/** Whoever listens is told of a sign-in that didn't go through the sign-in screens. */
export const onSessionOpened = listeners.subscribe;

export const sessionOpened = listeners.tell;
