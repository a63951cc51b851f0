/*
 * Checks one optimistic control: what it shows while a save runs, after a failure and when the
 * stored value changes, and what the snackbar says meanwhile. `showControl` draws the hook around
 * held saves, so a test decides when each save ends and how. `choose` lets promises and drawing
 * finish before the next step, and `rerender` plays a stored value that arrives from outside. One
 * snackbar host serves the whole file and is emptied after each test.
 */
import { createElement, type PropsWithChildren } from 'react';
import { SettingWriteFailure } from '@/data';
import { SettingReviewRequired } from '@/domain';
import { renderHook } from '@/state/renderHook.fixture';
import { ContactsAccessFailure, SettingSaveScopeProvider } from '@/workspace';
import { NetworkFailure } from '@/platform/networkFailure';
import { heldSaves, settled, watchSnackbars } from '../saves.fixture';
import type { SettingSaveOptions } from './settingSaveRules';
import { useOptimisticSetting } from './useOptimisticSetting';

const snackbars = watchSnackbars();
/**
 * A 503 counts as a passing failure, so it can offer "Try again" where `retry` allows that.
 */
const busyService = Object.assign(new Error('Busy'), { status: 503 });

function showControl(options?: SettingSaveOptions) {
  const saves = heldSaves<string>();
  // Read again at each render, so a test shows another account by changing this object and calling
  // `rerender`.
  const shown = { accountId: 'maya', workspaceIdentity: 'personal' };
  const wrapper = ({ children }: PropsWithChildren) =>
    createElement(SettingSaveScopeProvider, shown, children);
  const control = renderHook(
    (stored: string) => useOptimisticSetting(stored, saves.save, undefined, 'Not saved.', options),
    { props: 'a', wrapper },
  );
  async function choose(value: string) {
    control.current.set(value);
    await settled();
  }
  return { control, saves, choose, shown };
}

test('of three quick choices the second is skipped, and only the last can fail aloud', async () => {
  const { control, saves, choose } = showControl();
  for (const value of ['b', 'c', 'd']) await choose(value);
  expect(control.current).toMatchObject({ value: 'd', saving: true });
  // Ends 'b', which fails silently because newer choices have replaced it. 'c' is skipped for the
  // same reason and 'd' is sent, so the next failure is that of 'd'.
  await saves.fail(busyService);
  expect([saves.sent, snackbars.shown()]).toEqual([['b', 'd'], undefined]);
  await saves.fail(busyService);
  expect(control.current).toMatchObject({ value: 'd', failed: true, saving: false });
  // Dismissing the notice gives up the failed 'd', and the stored 'a' shows again.
  await snackbars.dismiss();
  expect(control.current).toMatchObject({ value: 'a', failed: false });
});

test('a saved choice shows until the stored value catches up, and never again', async () => {
  const { control, saves, choose } = showControl();
  await choose('b');
  await saves.succeed();
  expect(control.current.value).toBe('b');
  // Once 'b' is stored the choice has done its work. The 'a' that follows is a change from
  // elsewhere and must not be hidden by the old 'b'.
  control.rerender('b');
  control.rerender('a');
  expect(control.current.value).toBe('a');
});

test.each([
  ['before', 'b', 'a'],
  ['after', 'a', 'b'],
])('a failure is taken back when its value is stored %s it is told', async (_, first, then) => {
  const { control, saves, choose } = showControl();
  await choose('b');
  // In the first case 'b' is stored while its save is still out, so the failure isn't told and a
  // later 'a' shows. In the second 'a' changes nothing, the failure is told, and the notice goes
  // once 'b' is stored.
  control.rerender(first);
  await saves.fail(busyService);
  expect(snackbars.shown()?.message).toBe(first === 'b' ? undefined : 'Not saved.');
  control.rerender(then);
  await settled();
  expect([control.current.value, snackbars.shown()]).toEqual([then, undefined]);
});

// A plain error offers "Try again" only if it is passing and `retry` is set; the 400 isn't
// passing. Contacts failures never offer it: denied access leads to the settings of the app,
// unavailable access to no action.
test.each<[string, unknown, SettingSaveOptions['retry'], string, string | undefined]>([
  ['a passing failure', busyService, undefined, 'Not saved.', undefined],
  ['one that may be repeated', busyService, 'idempotent', 'Not saved.', 'Try again'],
  ['a failed network', new NetworkFailure(), 'idempotent', 'Not saved.', 'Try again'],
  ['a refusal', { status: 400 }, 'idempotent', 'Not saved.', undefined],
  ['a review', new SettingReviewRequired('Look.'), undefined, 'Not saved. Look.', undefined],
  [
    'denied contacts',
    new ContactsAccessFailure('denied'),
    undefined,
    'Not saved.',
    'Open Settings',
  ],
  ['no contacts', new ContactsAccessFailure('unavailable'), 'idempotent', 'Not saved.', undefined],
])('%s is told with the action it allows', async (_, error, retry, message, action) => {
  const { saves, choose } = showControl({ retry });
  await choose('b');
  await saves.fail(error);
  expect([snackbars.shown()?.message, snackbars.shown()?.action?.label]).toEqual([message, action]);
});

test('choosing a failed value again takes its write up, rather than start another', async () => {
  const { control, saves, choose } = showControl();
  const resume = jest.fn(async () => {});
  await choose('b');
  // A 503 isn't a lost connection, so the queue doesn't call `resume` by itself. It keeps it for
  // this edit, and `retry` runs it in place of the save function: 'b' is sent once and `resume`
  // runs once.
  await saves.fail(new SettingWriteFailure(busyService, resume));
  control.current.retry();
  await settled();
  expect([saves.sent, resume.mock.calls.length, snackbars.shown()]).toEqual([['b'], 1, undefined]);
  expect(control.current).toMatchObject({ value: 'b', failed: false });
});

test('a write that the connection lost is taken up once before its failure is told', async () => {
  const { control, saves, choose } = showControl();
  const lost = new NetworkFailure();
  // Works the first time and fails from then on. The lost 'b' is therefore mended unseen, while
  // 'c' fails in its second try too and is told. That makes one call for each, two in all.
  const resume = jest.fn().mockResolvedValueOnce(undefined).mockRejectedValue(lost);
  for (const [value, message] of [
    ['b', undefined],
    ['c', 'Not saved.'],
  ] as const) {
    await choose(value);
    await saves.fail(new SettingWriteFailure(lost, resume));
    expect([control.current.value, snackbars.shown()?.message]).toEqual([value, message]);
  }
  expect(resume).toHaveBeenCalledTimes(2);
});

test('choosing a refused value again saves it anew', async () => {
  const { control, saves, choose } = showControl();
  await choose('b');
  // A 400 leaves nothing to take up, so `retry` runs the save function again and 'b' is sent
  // twice.
  await saves.fail({ status: 400 });
  control.current.retry();
  await settled();
  await saves.succeed();
  expect([saves.sent, control.current.value, snackbars.shown()]).toEqual([
    ['b', 'b'],
    'b',
    undefined,
  ]);
});

test('a control that has left the screen still reports, and "Try again" works', async () => {
  const saves = heldSaves<string>();
  const control = renderHook(() =>
    useOptimisticSetting<string>('a', saves.save, undefined, 'Not saved.', { retry: 'idempotent' }),
  );
  control.current.set('b');
  // The control goes before its save has failed. Leaving withdraws only a notice that is already
  // up, so the later one still shows and its button sends 'b' again.
  control.unmount();
  await settled();
  await saves.fail(busyService);
  await snackbars.press();
  expect(saves.sent).toEqual(['b', 'b']);
});

test('what a control has saved is told once, also after a "Try again" or off the screen', async () => {
  const saves = heldSaves<boolean>();
  const told = jest.fn();
  const control = renderHook(() =>
    useOptimisticSetting<boolean>(false, saves.save, told, 'Not saved.', { retry: 'idempotent' }),
  );
  control.current.set(true);
  await settled();
  await saves.fail(busyService);
  await snackbars.press();
  await saves.succeed();
  // The failed first try told nothing; the success after "Try again" told it once.
  expect(told.mock.calls).toEqual([[true]]);
  control.current.set(false);
  await settled();
  control.unmount();
  await saves.succeed();
  expect(told.mock.calls).toEqual([[true], [false]]);
});

test('with another account shown, waiting saves are skipped and running ones end unseen', async () => {
  const { control, saves, choose, shown } = showControl();
  await choose('b');
  await choose('c');
  shown.workspaceIdentity = 'family';
  // 'b' is running and 'c' waits when the account changes. The control drops its choice at once
  // and shows 'x'; when 'b' then fails, no notice appears and 'c' is never sent.
  control.rerender('x');
  expect(control.current).toMatchObject({ value: 'x', saving: false });
  await saves.fail(busyService);
  expect([saves.sent, snackbars.shown()]).toEqual([['b'], undefined]);
});
