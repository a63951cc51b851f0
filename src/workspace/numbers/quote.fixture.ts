/*
 * Builds a US number on offer for tests; `line` is padded to four digits, so 1 gives +12025550001
 * and 12 gives +12025550012.
 */
import type { NumberDiscoveryResult } from '@/domain';

export function quote(line: number, expiresAt = 0): NumberDiscoveryResult {
  return {
    number: `+1202555${String(line).padStart(4, '0')}`,
    country: 'US',
    name: '',
    locality: 'Washington',
    numberType: 'local',
    capabilities: { voice: true, sms: true },
    match: { kind: 'browse', token: '', approximate: false },
    amount: '1.00',
    currency: 'USD',
    addressRequirements: 'none',
    expiresAt,
  };
}
