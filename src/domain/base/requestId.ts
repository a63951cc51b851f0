import { z } from 'zod';

/** The id a client gives a request, so that repeating the request does nothing twice. */
export const RequestId = z.string().regex(/^[A-Za-z0-9_-]{8,100}$/);
