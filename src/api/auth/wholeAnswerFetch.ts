import { type HttpFetch, httpFetch } from '@/platform/http';
import { textOf } from '@/platform/networkFailure';
import { withRequestDeadline } from '../requestDeadline';

/** The authentication library's own time limit ends with the headers; this one covers the body. */
export const wholeAnswerFetch: HttpFetch = (address, init) =>
  withRequestDeadline(init?.signal ?? undefined, async (signal) => {
    const response = await httpFetch(address, { ...init, signal });
    const text = await textOf(response);
    return Object.assign(response, { text: async () => text });
  });
