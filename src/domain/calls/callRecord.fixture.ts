import type { LiveCallRecord } from './callRecord';

/** A finished incoming call, for tests: they name the fields they are about. */
export function exampleCall(fields: Partial<LiveCallRecord> = {}): LiveCallRecord {
  return {
    id: 'call-0001',
    lineId: 'line-1',
    destination: '+12025550123',
    name: 'Ana Ruiz',
    direction: 'incoming',
    mode: 'direct',
    status: 'completed',
    createdAt: 1_000_000,
    durationSeconds: 60,
    maxDurationSeconds: 14_400,
    summary: '',
    transcript: '',
    capture: true,
    ...fields,
  };
}
