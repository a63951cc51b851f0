import { ChannelUpdateResponse, channelReadPaths } from '@/domain';
import { createClientPublication } from '@/state';

/** Whether the service withholds channel records until this app is updated. */
export const channelUpdateState = createClientPublication<'updateRequired' | undefined>(undefined);

/** The reads that were refused and have not been answered since. */
const waitingPaths = new Set<string>();
let generation = 0;

/** Taken when a read begins, so that its answer is known to be late after a reset. */
export function channelUpdateGeneration(): number {
  return generation;
}

export function observeChannelResponse(
  path: string,
  status: number,
  body: unknown,
  since: number = generation,
): void {
  if (since !== generation) return;
  const read = path.split('?', 1)[0]!;
  if (!channelReadPaths.includes(read.replace(/^\/v1\/workspaces\/[^/]+\/vizez/, '/v1'))) return;
  if (status === 200) {
    waitingPaths.delete(read);
    if (waitingPaths.size === 0) channelUpdateState.publish(undefined);
  } else if (status === 426 && ChannelUpdateResponse.safeParse(body).success) {
    waitingPaths.add(read);
    channelUpdateState.publish('updateRequired');
  }
}

/** Reads everything again that was refused; the answers tell whether an update is still needed. */
export async function retryChannelReads(read: (path: string) => Promise<unknown>): Promise<void> {
  await Promise.allSettled([...waitingPaths].map(async (path) => read(path)));
}

export function resetChannelUpdateState(): void {
  generation += 1;
  waitingPaths.clear();
  channelUpdateState.publish(undefined);
}
