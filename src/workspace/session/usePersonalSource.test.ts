/*
 * Checks when the personal source opens a phase for reading the workspace and when that phase
 * ends. The hook is rendered with a bare session whose fields each test overrides. One table takes
 * away a single condition at a time; the other test follows a phase from its permit to its
 * successor and to the unmount.
 */
import { renderHook } from '@/state/renderHook.fixture';
import { usePersonalSource } from './usePersonalSource';
import type { VizezSession } from './useVizezSession';

const screening = { adopt: jest.fn() };

const permitFor = (ownerAccountId: string) => ({ ownerAccountId, epoch: 1, isCurrent: () => true });
const ready = {
  accountHydrated: true,
  serverAuthorized: true,
  personalDisplayPermit: permitFor('maya'),
};

const render = (props: Partial<VizezSession>) =>
  renderHook(
    (given: Partial<VizezSession>) =>
      usePersonalSource({ account: { id: 'maya' }, ...given } as VizezSession, screening),
    { props },
  );

// The last row has a current permit, but of another owner than the account 'maya', and that alone
// is enough to prevent a phase.
test.each([
  { accountHydrated: false },
  { serverAuthorized: false },
  { personalDisplayPermit: null },
  { personalDisplayPermit: permitFor('jonas') },
])('no phase begins with %j', async (lack) => {
  const { committed, activation, feed } = render({ ...ready, ...lack }).current;
  expect([committed, activation.isCurrent()]).toEqual([null, false]);
  await expect(feed.refresh()).rejects.toThrow('Personal workspace source is unavailable.');
});

test('a phase ends with its permit at once, and a new permit begins another', () => {
  const permit = permitFor('maya');
  const hook = render({ ...ready, personalDisplayPermit: permit });
  const { committed: phase, activation, isCurrent } = hook.current;
  const publisher = { stop: jest.fn(), refresh: jest.fn(), readAfterCommand: jest.fn() };
  phase?.bindPublisher(publisher);
  expect(isCurrent(phase)).toBe(true);
  expect(screening.adopt).toHaveBeenLastCalledWith(phase);

  // Changed in place and without a render: the phase and its activation have to ask the permit
  // whenever they are asked.
  permit.isCurrent = () => false;
  expect([isCurrent(phase), activation.isCurrent()]).toEqual([false, false]);

  // This permit has the same owner and epoch but is another object. The old phase is stopped along
  // with its publisher, and the new one has its own id.
  hook.rerender(ready);
  expect(publisher.stop).toHaveBeenCalledTimes(1);
  expect(hook.current.committed?.id).not.toBe(phase?.id);
  expect([activation.isCurrent(), hook.current.activation.isCurrent()]).toEqual([false, true]);
  // `hook.current` still holds the last result after the unmount, so this asks the activation that
  // was current until then.
  hook.unmount();
  expect(hook.current.activation.isCurrent()).toBe(false);
});
