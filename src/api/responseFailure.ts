import { z } from 'zod';

const ErrorBody = z.object({
  error: z.string().optional(),
  code: z.string().optional(),
  unsent: z.boolean().optional(),
});

/** An answer that is no success. Its message is a whole sentence, the service's own where it has one. */
export type ResponseFailure = Error & {
  status: number;
  serverMessage?: string;
  code?: string;
  /** The service started nothing. */
  unsent?: boolean;
  /** The Retry-After header, as sent. */
  retryAfter: string | null;
};

export function responseFailure(
  { status, headers }: Pick<Response, 'status' | 'headers'>,
  body: unknown,
): ResponseFailure {
  const { error: serverMessage, code, unsent } = ErrorBody.safeParse(body).data ?? {};
  const retryAfter = headers.get('Retry-After');
  return Object.assign(new Error(serverMessage ?? sentenceOfStatus(status)), {
    status,
    serverMessage,
    code,
    unsent,
    retryAfter,
  });
}

function sentenceOfStatus(status: number): string {
  return status === 401
    ? 'Your session has expired. Sign in again.'
    : `Zandle request failed (${status}).`;
}
