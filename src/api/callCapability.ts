/*
 * Sets up the app's shared cache of call capabilities: a renewal sends the device and scopes under
 * a request deadline, and the answer is parsed before the cache may keep it.
 */
import { CallCapabilityResponse } from '@/domain';
import { serviceNow } from '@/platform/serviceClock';
import { CallCapabilityCache } from './callCapabilityCache';
import { fetchUnknown } from './fetchUnknown';
import { withRequestDeadline } from './requestDeadline';
import { onSessionUnauthorized } from './sessionUnauthorized';

const scopes = ['call:create', 'call:control', 'media:connect'];

/** The app's one permission for call commands. */
export const callCapability = new CallCapabilityCache({
  issue: async (deviceId) => {
    const request = { path: '/v1/capabilities/calls', body: { deviceId, scopes } };
    const answer = await withRequestDeadline(undefined, (signal) => fetchUnknown(request, signal));
    return CallCapabilityResponse.parse(answer);
  },
  now: serviceNow,
});

/**
 * A renewal still on its way rejects after this, so whoever waits for it must expect an error.
 */
export function invalidateCallCapability(): void {
  callCapability.invalidate();
}

onSessionUnauthorized(invalidateCallCapability);
