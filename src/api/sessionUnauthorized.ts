import { createListeners } from '@/state';

const listeners = createListeners();

/** Whoever listens is told when a request was refused for its session, which may still be good. */
export const onSessionUnauthorized = listeners.subscribe;

export const sessionUnauthorized = listeners.tell;
