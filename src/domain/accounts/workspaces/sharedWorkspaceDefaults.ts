/*
 * Supplies the call settings and availability that a shared workspace starts with, as a few
 * overrides on the general defaults. The defaults are spread first so that the overrides win.
 */
import { cutText } from '../../base/texts';
import {
  type CallRoutingSettings,
  defaultCallRoutingSettings,
} from '../../calls/callRoutingSettings';
import { defaultOwnerAvailability, type OwnerAvailability } from '../../calls/ownerAvailability';
import type { SharedWorkspaceState } from './sharedWorkspace';

/** The settings a shared workspace starts with. */
export const defaultSharedCallRoutingSettings: CallRoutingSettings = {
  ...defaultCallRoutingSettings,
  triageEnabled: true,
  assistantFirst: true,
};

/**
 * Reads only the name, which may be longer than the 60 allowed here and is then cut.
 */
export function defaultWorkspaceAvailability(
  state: Pick<SharedWorkspaceState, 'name'>,
): OwnerAvailability {
  return {
    ...defaultOwnerAvailability,
    nameForCallers: cutText(state.name, 60),
    publicLine: 'No one can take your call right now.',
  };
}
