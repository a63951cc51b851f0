import { taggedError } from '../base/taggedError';

/** The general refusal of the domain, and the form in which the service refuses a request. */
export class LiveError extends taggedError('LiveError')<{
  /** The HTTP status the refusal stands for; 0 where a failing provider gave none. */
  status: number;
  /** One whole sentence for people. */
  message: string;
  code?: string;
  /** The refused operation started nothing: no call placed, no text sent, no number bought. */
  unsent?: boolean;
}> {}

/** The usual refusal: a status and its sentence. */
export function refused(status: number, message: string): LiveError {
  return new LiveError({ status, message });
}
