import { createStore } from '@/state';

/** Raises the sheet that Home owns. It stands until that sheet closes. */
export const keypadRequest = createStore(false);

export const openKeypadSheet = () => keypadRequest.set(true);
