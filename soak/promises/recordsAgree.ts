import type { SyncedCall, WorkspaceSnapshot } from '@/domain';
import type { VizezModel } from '@/workspace';
import { personal, places } from '../world/accounts';
import { comesTrue } from '../world/time';
import type { World } from '../world/world';

type Lists = Pick<WorkspaceSnapshot, 'messages' | 'callerBlockList'> &
  Partial<Pick<WorkspaceSnapshot, 'conversationReads' | 'callFollowUps'>> & {
    contacts: readonly { name: string }[];
    calls: readonly SyncedCall[];
  };

/** Sorted lines, so that a failure shows the records that differ and little else. */
function linesOf({ messages, calls, conversationReads, callFollowUps, ...rest }: Lists): string[] {
  const whole = [...messages, ...(conversationReads ?? []), ...(callFollowUps ?? [])];
  // Calls are presented, and their transcripts are not all kept.
  const callFacts = calls.map(({ id, status, destination, lineId, createdAt, endReason }) => [
    id,
    status,
    destination,
    lineId,
    createdAt,
    endReason,
  ]);
  const records = [
    ...whole,
    ...callFacts,
    ...rest.contacts.map(({ name }) => name),
    rest.callerBlockList,
  ];
  return records.map((record) => JSON.stringify(record, comparable)).toSorted();
}

function comparable(key: string, value: unknown): unknown {
  // The device drops the carrier's own id, and names the sender of a shared text itself.
  if (key === 'providerSid' || key === 'senderLabel') return undefined;
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
  return Object.fromEntries(Object.entries(value).toSorted(([a], [b]) => (a < b ? -1 : 1)));
}

function expectSame(where: string, vizez: VizezModel | undefined, service: WorkspaceSnapshot) {
  const shown = vizez ? linesOf(vizez) : [];
  const stored = linesOf(service);
  expect({
    where,
    onlyOnDevice: shown
      .filter((line, at) => !stored.includes(line) || line === shown[at + 1])
      .slice(0, 5),
    onlyAtService: stored.filter((line) => !shown.includes(line)).slice(0, 5),
  }).toEqual({ where, onlyOnDevice: [], onlyAtService: [] });
}

/** The device's records equal the service's: as shown, as saved, and after catching up from that. */
export async function expectRecordsAgree(world: World): Promise<void> {
  const agree = (where: string, place = personal) =>
    comesTrue(async () => {
      const service = await world.tablet.read(place);
      expectSame(where, world.app().phone()?.vizez, service);
    }, 90_000);

  for (const place of places) {
    await world.show(place);
    await agree(place.id, place);
  }
  await world.show(personal);
  await agree('before a restart');

  world.diary.note('restart without a network');
  world.network.down = true;
  await world.restart();
  await agree('the saved copy');

  world.network.down = false;
  await world.restart();
  await world.show(personal);
  await agree('after a restart');
}
