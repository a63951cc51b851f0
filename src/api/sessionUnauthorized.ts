import { createListeners } from '@/state';

const listeners = createListeners();

/** Whoever listens is told when the service no longer takes the session. */
export const onSessionUnauthorized = listeners.subscribe;

export const sessionUnauthorized = listeners.tell;
