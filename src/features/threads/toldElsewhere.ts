import { connectionLost } from '@/api';
import { formatVizezNumber } from '@/domain';

/**
 * Whose text failed, and why, once its owner has left it: there, "You're offline" wouldn't say what
 * did. `name` may be a bare number.
 */
export function toldElsewhere(error: unknown, message: string, name: string): string {
  const recipient = formatVizezNumber(name);
  return connectionLost(error) || connectionLost(Object(error).cause)
    ? `Message to ${recipient} could not be sent.`
    : `To ${recipient}: ${message}`;
}
