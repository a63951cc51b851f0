/*
 * Stamps a request key, scope and source with a fresh epoch, keeps that record while the three
 * stay the same, and reports its creation to telemetry.
 */
import { useMemo } from 'react';
import { recordQaNativeDirectoryActivation } from '@/telemetry';
import type { WorkspaceActivation } from '../session/usePersonalSource';
import type { DirectoryActivation } from './store/directoryRecords';

/** For the whole app, so that coming back to an account never revives an earlier epoch. */
let epochs = 0;

export function useDirectoryActivation(
  requestKey: string,
  scope: string,
  source?: WorkspaceActivation,
): DirectoryActivation {
  // The source is compared by identity, so an equal but newly built object starts another epoch.
  return useMemo(() => activate({ requestKey, scope, source }), [requestKey, scope, source]);
}

function activate(directory: Omit<DirectoryActivation, 'epoch'>): DirectoryActivation {
  epochs += 1;
  const epoch = `directory-${epochs}`;
  recordQaNativeDirectoryActivation('activation-created', epoch, {
    scopePresent: directory.scope !== '',
    sourcePresent: directory.source !== undefined,
  });
  return { ...directory, epoch };
}
