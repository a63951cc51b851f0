import { type HttpFetch, httpFetch } from '@/platform/http';
import { withRequestDeadline } from '../requestDeadline';
import { serviceAnswer } from '../serviceAnswer';

/** The authentication library's own time limit ends with the headers; this one covers the body. */
export const wholeAnswerFetch: HttpFetch = (address, init) =>
  withRequestDeadline(init?.signal ?? undefined, async (signal) => {
    const response = await httpFetch(address, { ...init, signal });
    const { text } = await serviceAnswer(response);
    return Object.assign(response, { text: async () => text });
  });
