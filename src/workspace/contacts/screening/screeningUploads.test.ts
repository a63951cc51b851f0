/*
 * Drives the upload functions and the recovery against a real screening store, with the network,
 * the workspace and its reads faked by `phone`. Gates hold a request before its credentials or its
 * answer arrive, so a test can change the intent, phase or contacts at a chosen moment. The lists
 * that got past the dispatch guard collect in `sent`, and the reads that uploads or recoveries
 * began in `reads`; most checks compare these with the shown view.
 */
import { getDeviceId, request } from '@/api';
import type { WorkspaceReadOutcome, WorkspaceReadTask } from '@/data';
import type { OwnerContactReplica } from '@/domain';
import type { SourcePhase } from '../../session/personalWorkspaceSource';
import { beginIntent, type ScreeningContext } from './screeningContext';
import { recoverScreeningSnapshot } from './screeningReads';
import { syncScreeningNumbers, uploadImportedList } from './screeningUploads';
import { createScreening } from './useScreeningState';

// The two mocks come after the spread, while the exports of `lostAnswer` stay real, so the upload
// runs through its actual repeat logic.
jest.mock('@/api', () => ({
  ...jest.requireActual('@/api/lostAnswer'),
  getDeviceId: jest.fn(),
  request: jest.fn(),
}));

const [ann, ben] = ['+12025550119', '+12025550164'];
const contact = (vizezNumber: string): OwnerContactReplica => ({
  id: vizezNumber,
  name: 'Somebody',
  detail: '',
  source: 'Phone',
  vizezNumber,
});
/**
 * A timer fires after the promise callbacks that are already queued, so work runs on until it
 * meets a closed gate.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

function gate<Value = void>() {
  let open!: (value: Value) => void;
  let fail!: (failure: unknown) => void;
  // The executor runs synchronously, so `open` and `fail` are set before they are returned.
  const passed = new Promise<Value>((resolve, reject) => ([open, fail] = [resolve, reject]));
  return { passed, open, fail };
}

/** A phone whose requests can be held before they leave and before they are answered. */
function phone() {
  const world = {
    sent: [] as string[][],
    credentials: Promise.resolve(),
    answer: Promise.resolve(),
    reads: [] as ReturnType<typeof gate<WorkspaceReadOutcome>>[],
    appliedOrder: 0,
    connected: true,
    deviceContacts: [contact(ann)],
    screeningDevices: ['phone'],
  };
  jest.mocked(getDeviceId).mockResolvedValue('phone');
  // The order matters: the guard runs once the credentials are there and before the list is
  // recorded. A guard that throws therefore leaves `sent` as it was.
  jest.mocked(request).mockImplementation(async (_path, body, _signal, guard) => {
    await world.credentials;
    guard?.();
    world.sent.push(Object(body).numbers);
    await world.answer;
  });

  function readAfterCommand(): WorkspaceReadTask {
    const read = gate<WorkspaceReadOutcome>();
    // `push` returns the new length, so the read at index 0 has order 1.
    const order = world.reads.push(read);
    return {
      order,
      result: read.passed.then((outcome) => {
        if (outcome._tag === 'Accepted') world.appliedOrder = order;
        return outcome;
      }),
      // Once the read of order 3 is accepted, the outcomes of 1 and 2 turn into `Superseded`,
      // while 3 keeps its own because 3 is not below 3.
      requalify: (outcome) => (order < world.appliedOrder ? { _tag: 'Superseded' } : outcome),
    };
  }
  // Phases made here have equal ids and accounts. They differ by identity alone, which is what
  // `isCurrent` compares.
  const newPhase = (): SourcePhase => ({
    id: 'phase',
    accountId: 'maya',
    isActive: () => true,
    getPublisher: () => ({ readAfterCommand, refresh: async () => {}, stop() {} }),
    bindPublisher() {},
  });
  const phase = newPhase();
  let current = phase;
  const screening = createScreening();
  const context: ScreeningContext = {
    accountId: 'maya',
    committed: phase,
    isCurrent: (asked) => asked === current,
    screening,
    countries: () => ['US'],
    workspace: () => ({
      data: {
        contacts: [],
        screeningDevices: world.screeningDevices,
      },
      deviceContacts: world.deviceContacts,
      requireConnection() {
        if (!world.connected) throw new Error('Reconnect before changing your phone service.');
      },
    }),
  };
  // `Object.assign` returns `world` itself, so setting `it.answer` or `it.deviceContacts` in a
  // test reaches the mocks and the context.
  return Object.assign(world, {
    context,
    shown: screening.view.get,
    renew: () => syncScreeningNumbers(context, true, { automatic: true }),
    turn: (enabled: boolean) =>
      syncScreeningNumbers(context, enabled, { intent: beginIntent(context, phase, enabled)! }),
    imported: () =>
      uploadImportedList(context, {
        phase,
        intent: screening.session.intent,
        deviceId: 'phone',
        numbers: [ben],
      }),
    // Makes the new phase current before the session adopts it. `context.committed` still holds
    // the first phase until a test changes it.
    nextPhase: () => screening.session.adopt((current = newPhase())),
  });
}

describe('after sharing was turned off', () => {
  const uploads = ['renew', 'imported', 'on'] as const;
  const start = (it: ReturnType<typeof phone>, kind: (typeof uploads)[number]) =>
    kind === 'on' ? it.turn(true) : it[kind]();

  test.each(uploads)(
    'an upload (%s) that is reading its credentials sends nothing',
    async (kind) => {
      const it = phone();
      const credentials = gate();
      it.credentials = credentials.passed;
      const upload = start(it, kind);
      await settled();
      const off = it.turn(false);
      credentials.open();

      // `uploadImportedList` answers false where `syncScreeningNumbers` answers `Skipped`; the
      // list of two covers both kinds.
      expect([false, { _tag: 'Skipped' }]).toContainEqual(await upload);
      expect(await off).toMatchObject({ attempt: { enabled: false, numbers: [] } });
      expect(it.sent).toEqual([[]]);
      expect(it.shown().syncError).toBeNull();
    },
  );

  test.each(uploads)(
    'an upload (%s) in the queue is dropped, and the empty list goes last',
    async (kind) => {
      const it = phone();
      const answer = gate();
      it.answer = answer.passed;
      const first = it.renew();
      await settled();
      // Without a second contact, the `renew` case would be skipped for repeating the list in
      // flight, and would prove nothing about the turn-off.
      it.deviceContacts = [contact(ann), contact(ben)];
      const later = [start(it, kind), it.turn(false)];
      await settled();
      expect(it.sent).toEqual([[ann]]);

      answer.open();
      await Promise.all([first, ...later]);
      expect(it.sent).toEqual([[ann], []]);
    },
  );

  test('nothing that starts later sends a number, also when the turn-off failed', async () => {
    const it = phone();
    // The connection check throws before the request, but beginning the intent has already set
    // `desired` to false, and the failure doesn't undo that.
    it.connected = false;
    await expect(it.turn(false)).rejects.toThrow('Reconnect');
    expect(it.shown()).toMatchObject({ failedDirection: false });

    it.connected = true;
    // Three routes are tried: automatic, imported, and a plain call with `true` but no intent of
    // its own. A skipped upload leaves `failedDirection` alone, so the failed turn-off stays
    // visible.
    await it.renew();
    await it.imported();
    await syncScreeningNumbers(it.context, true);
    expect(it.sent).toEqual([]);
    expect(it.shown()).toMatchObject({ failedDirection: false });

    await it.turn(true);
    expect(it.sent).toEqual([[ann]]);
    expect(it.shown()).toMatchObject({ syncError: null, failedDirection: null });
  });

  test('the wish outlives the phase', async () => {
    const it = phone();
    await it.turn(false);
    it.nextPhase();
    const { intent } = it.context.screening.session;
    // With the old phase still committed, the renewal would be skipped for its phase, and the
    // adopted wish would go untested.
    it.context.committed = intent!.phase;
    await it.renew();
    expect(intent).toMatchObject({ enabled: false });
    expect(it.sent).toEqual([[]]);
  });
});

describe('the automatic upload', () => {
  test('never turns sharing on', async () => {
    const it = phone();
    it.screeningDevices = ['tablet'];
    await it.renew();
    expect(it.sent).toEqual([]);
  });

  test('sends the contacts as they are when its turn comes, and the same list only once', async () => {
    const it = phone();
    const asked = [it.renew(), it.renew()];
    // This runs before either renewal has read the workspace. The local number becomes the full
    // one through the country `US`, `12` is dropped, and the second renewal finds the key of the
    // first in `lastUpload`.
    it.deviceContacts = [contact('(202) 555-0164'), contact('12')];
    await Promise.all(asked);
    expect(it.sent).toEqual([[ben]]);
  });

  test('sends a list again that an upload with a lost answer may have replaced', async () => {
    const it = phone();
    await it.renew();
    it.deviceContacts = [contact(ann), contact(ben)];
    const answer = gate();
    it.answer = answer.passed;
    const lost = it.renew();
    await settled();
    answer.fail(new Error(''));
    await expect(lost).rejects.toThrow();
    expect(it.shown().syncError).toBe('Could not update caller screening.');

    it.answer = Promise.resolve();
    // The list is back to the one acknowledged first. It goes out again because `startUpload`
    // cleared `lastUpload` before the request that failed.
    it.deviceContacts = [contact(ann)];
    await it.renew();
    expect(it.sent).toEqual([[ann], [ann, ben], [ann]]);
  });
});

test('an upload whose phase ends before it leaves is skipped', async () => {
  const it = phone();
  const credentials = gate();
  it.credentials = credentials.passed;
  const upload = it.turn(true);
  await settled();
  // The upload is waiting for its credentials here, so it is the guard inside the request that
  // finds the phase gone.
  it.nextPhase();
  credentials.open();
  expect(await upload).toEqual({ _tag: 'Skipped' });
  expect(it.sent).toEqual([]);
});

test('turning on without a usable number fails, rather than sending the list that turns off', async () => {
  const it = phone();
  it.deviceContacts = [contact('12')];
  await expect(it.turn(true)).rejects.toThrow('No contact phone numbers could be shared.');
  expect(it.sent).toEqual([]);
  expect(it.shown().failedDirection).toBe(true);
});

describe('the read after an upload', () => {
  const failed = (cause: unknown) => ({ _tag: 'Failed', cause }) as const;

  test('fails without undoing the upload; the newest failure shows until a read succeeds', async () => {
    const it = phone();
    // Imported lists aren't compared with the last upload, so the same list goes out three times
    // and begins reads of order 1, 2 and 3.
    for (let time = 0; time < 3; time += 1) await it.imported();
    it.reads[1]!.open(failed(new Error('Second.')));
    await settled();
    // Order 1 is below the shown order 2, whose failure still stands, so this one is ignored.
    it.reads[0]!.open(failed(new Error('First.')));
    await settled();
    expect(it.shown()).toMatchObject({ syncError: null, snapshotError: { message: 'Second.' } });

    // Accepting order 3 makes the shown failure of order 2 superseded, which is what lets it be
    // cleared.
    it.reads[2]!.open({ _tag: 'Accepted' });
    await settled();
    expect(it.shown().snapshotError).toBeNull();
  });

  test('is repaired by one read, however often that is asked for', async () => {
    const it = phone();
    expect(await recoverScreeningSnapshot(it.context)).toEqual({ _tag: 'Skipped' });
    await it.turn(true);
    // The cause is a string rather than an error, which brings out the fallback message.
    it.reads[0]!.open(failed('no error'));
    await settled();
    expect(it.shown().snapshotError?.message).toBe(
      'Saved caller screening; display refresh is unavailable.',
    );

    const asked = [recoverScreeningSnapshot(it.context), recoverScreeningSnapshot(it.context)];
    // The recovery is recorded before its first wait, so it shows at once and the second call can
    // join it.
    expect(it.shown().recovery).not.toBeNull();
    it.reads[1]!.open({ _tag: 'Accepted' });
    expect(await Promise.all(asked)).toEqual([{ _tag: 'Accepted' }, { _tag: 'Accepted' }]);
    expect(it.reads).toHaveLength(2);
    expect(it.sent).toHaveLength(1);
    expect(it.shown()).toMatchObject({ snapshotError: null, recovery: null });
  });
});
