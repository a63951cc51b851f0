import { taggedError } from '../../base/taggedError';
import type { PortOrder } from './portOrder';

export class PortActivationUnconfirmed extends taggedError('PortActivationUnconfirmed')<{
  message: string;
}> {}

/** Sets up calling on the line of a number that has moved. False when there is nothing to do. */
export async function activatePortedLine(
  order: PortOrder,
  setup: {
    /** Whether this call may set up the line. */
    readonly claim: () => Promise<boolean>;
    readonly provision: () => Promise<void>;
  },
): Promise<boolean> {
  const { status, providerId, releasedAt } = order;
  if (status !== 'ported' || providerId === undefined || releasedAt !== undefined) return false;
  try {
    if (await setup.claim()) {
      await setup.provision();
      return true;
    }
  } catch {
    // A failure and a refused claim are told alike: the line isn't ready yet.
  }
  throw new PortActivationUnconfirmed({ message: 'Calling setup is still being confirmed.' });
}
