import type { Page } from '@playwright/test';
import type { Stage } from './scene';

export const callScreen = (page: Page) => page.getByRole('dialog', { name: 'Current call' });

export const callButton = (page: Page, name: string | RegExp) =>
  callScreen(page).getByRole('button', { name, exact: true });

export const callSwitch = (page: Page, name: string | RegExp) =>
  callScreen(page).getByRole('switch', { name, exact: true });

/** Opens Home, and waits until the service knows that this device can be rung. */
export async function awaitCalls(page: Page): Promise<void> {
  const present = page.waitForResponse('**/v1/devices/presence');
  await page.goto('/inbox');
  await present;
}

/** Somebody calls, and stays on the line. Gives the call's id. */
export async function ring({ page, sandbox }: Stage, wish: object = {}): Promise<string> {
  await awaitCalls(page);
  const { id } = (await sandbox.turn('/calls/ring', { hold: true, ...wish })) as { id: string };
  return id;
}

/** Tom calls, the owner answers, and nobody says anything by themselves. */
export async function answeredCall(stage: Stage, wish: object = {}): Promise<string> {
  const callId = await ring(stage, { from: '+12025550164', silent: true, ...wish });
  await callButton(stage.page, 'Answer call').click();
  await callScreen(stage.page).getByRole('timer').waitFor();
  return callId;
}

/** The assistant has screened a stranger, and asks for the owner. */
export async function screenedCall(stage: Stage, wish: object = {}): Promise<string> {
  const callId = await ring(stage, { ask: true, stirShaken: { attestation: 'A' }, ...wish });
  await stage.sandbox.turn('/clock', { ms: 8000 });
  await callButton(stage.page, 'Join').waitFor();
  return callId;
}

/** Gives a call so many turns at once, "Turn number 1." and so on, all said before now. */
export function longTranscript(sandbox: Stage['sandbox'], callId: string, turns: number) {
  const transcriptSegments = Array.from({ length: turns }, (_, place) => ({
    id: `turn-${place}`,
    speaker: place % 2 ? 'owner' : 'remote',
    text: `Turn number ${place + 1}.`,
    startedAtMs: 0,
    endedAtMs: 1,
  }));
  return sandbox.turn('/calls/change', { callId, change: { transcriptSegments } });
}
