/*
 * Reads and builds the names of previews, which have the form prefix, stage, persona, with the
 * first and last optional. Sheet, expanded and minimized are matched against the stage with its
 * persona still on, so a suffix turns them off; only bareStage removes it.
 */
import type { CallSheetName } from '../model/useCallSurface';

/** A preview is named by its stage, as in "request", "request-known" or "identity-overflow-request". */

const LONG_IDENTITY = 'identity-overflow';
const personas = ['known', 'unknown', 'task'] as const;

export type PersonaName = (typeof personas)[number] | 'default';

/** The stage still has its persona's suffix. */
export function callPreviewState(state = ''): { stage: string; longIdentity: boolean } {
  // "identity-overflow" alone has no hyphen after it, so it is kept as the stage and still asks
  // for the long identity.
  const prefixed = state.startsWith(`${LONG_IDENTITY}-`);
  return {
    stage: prefixed ? state.slice(LONG_IDENTITY.length + 1) : state,
    longIdentity: prefixed || state === LONG_IDENTITY,
  };
}

export function previewPersona(state = ''): PersonaName {
  // The hyphen matters: "request-unknown" ends in "known" but not in "-known".
  return personas.find((persona) => state.endsWith(`-${persona}`)) ?? 'default';
}

export function bareStage(state?: string): string {
  const { stage } = callPreviewState(state);
  const persona = previewPersona(stage);
  // The extra one is the hyphen: "request-known" loses six characters and leaves "request".
  return persona === 'default' ? stage : stage.slice(0, -persona.length - 1);
}

export function nextCallPreviewState(state: string | undefined, nextStage: string): string {
  const persona = previewPersona(state);
  const next = persona === 'default' ? nextStage : `${nextStage}-${persona}`;
  return callPreviewState(state).longIdentity ? `${LONG_IDENTITY}-${next}` : next;
}

const sheets = new Map<string, CallSheetName>([
  ['connected-more', 'more'],
  ['connected-assistant', 'assistant'],
  ['assisted-sheet', 'assistant'],
  ['connected-audio', 'audio'],
]);

export const previewSheet = (state?: string) => sheets.get(callPreviewState(state).stage);

export const previewExpanded = (state?: string) =>
  callPreviewState(state).stage === 'transcript-open';

export const previewMinimized = (state?: string) => callPreviewState(state).stage === 'minimized';

export function previewStartedAt(text = ''): number | undefined {
  // Text that isn't all digits becomes 0, which the next line refuses along with unsafe and future
  // times.
  const time = /^\d+$/.test(text) ? Number(text) : 0;
  return Number.isSafeInteger(time) && time > 0 && time <= Date.now() ? time : undefined;
}
