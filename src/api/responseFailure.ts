import { z } from 'zod';
import { isPlainObject } from '@/domain';
import { NetworkFailure } from '@/platform/networkFailure';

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

/** The HTTP status of a failure; a network that is down gives none. */
export function failureStatus(error: unknown): number | undefined {
  return isPlainObject(error) && typeof error.status === 'number' ? error.status : undefined;
}

/** The network failed the request, and nobody knows whether it took effect. */
export const connectionLost = (error: unknown): boolean => error instanceof NetworkFailure;

/** The wait that a failure's Retry-After asks for. A date in place of seconds is not read. */
export function retryAfterMs(error: unknown): number | undefined {
  const header = isPlainObject(error) && typeof error.retryAfter === 'string' && error.retryAfter;
  return header && /^\d+$/.test(header.trim()) ? Number(header) * 1000 : undefined;
}
