import type { LiveCallRecord } from '@/domain';
import { serviceNow } from '@/platform/serviceClock';

/** From then on the transcript counts as gone, also when the service still sends it. */
export function transcriptExpired(
  { transcriptExpiresAt = Infinity }: LiveCallRecord,
  now = serviceNow(),
): boolean {
  return transcriptExpiresAt <= now;
}
