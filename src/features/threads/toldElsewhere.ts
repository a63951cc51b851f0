import { connectionLost } from '@/api';
import { formatVizezNumber } from '@/domain';

/**
 * Whose text failed, and why, once its owner has left it: there, "You're offline" wouldn't say what
 * did. `name` may be a bare number.
 */
export function toldElsewhere(error: unknown, message: string, name: string): string {
  const named = `Message to ${formatVizezNumber(name)}`;
  const failed = 'Message could not be sent.';
  const lost = connectionLost(error) || connectionLost(Object(error).cause);
  const told = lost ? failed : message;
  return told.startsWith(failed) ? told.replace('Message', named) : `${named}: ${told}`;
}
