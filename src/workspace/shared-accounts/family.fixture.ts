import { eventually, type OpenPhone } from '../phone.fixture';

export const FAMILY = 'workspace:family';

/** A path of the family's phone, as the sandbox's faults name it. */
export const inFamily = (path: string) => `/v1/workspaces/:id/vizez${path}`;

/** The same, as a request reaches the sandbox. */
export const sentToFamily = (path: string) =>
  `/v1/workspaces/${encodeURIComponent(FAMILY)}/vizez${path}`;

/** Selects an account, and waits until its phone is the one shown. */
export async function show(phone: OpenPhone, id: string): Promise<void> {
  await eventually(() => expect(phone.workspaces.settled).toBe(true));
  phone.workspaces.select(id);
  await untilShown(phone, id);
}

export function untilShown(phone: OpenPhone, id: string): Promise<void> {
  const callSurfaceScope = JSON.stringify([phone.vizez.account.id, id]);
  return eventually(() =>
    expect(phone.vizez).toMatchObject({ callSurfaceScope, connected: true, loading: false }),
  );
}
