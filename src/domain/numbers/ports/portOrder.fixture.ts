import type { PortOrder } from './portOrder';

/** A transfer that is ready to be submitted, for tests. */
export function portOrder(changes: Partial<PortOrder> = {}): PortOrder {
  return {
    id: 'port-1',
    number: '+14155550123',
    label: 'Old phone',
    reference: 'Z-1001',
    providerId: 'provider-1',
    status: 'draft',
    detailsSaved: true,
    documents: { loa: 'signed' },
    requirementsMet: true,
    messagingStatus: 'pending',
    reasons: [],
    createdAt: 0,
    ...changes,
  };
}
