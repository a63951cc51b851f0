// Only `AccountSheet` uses this, which no screen opens.

import { use } from 'react';
import { View } from 'react-native';
import { Button, T, useTokens } from '@/ui';
import { AndroidUpdateContext, checksUpdates, directDownload } from '../updateContext';
import { appVersionLabel } from './appVersion';
import { FINISH_CALL_FIRST, useManualUpdate } from './useManualUpdate';

/**
 * Shows the version text and, where the installation has a way to update, the buttons that look
 * for one. Both buttons go through the same hook, so they share one busy state and one message,
 * which is announced politely to screen readers. Without a provider the context is null and just
 * the version text is drawn.
 */
export function AppBuildInfo() {
  const { space } = useTokens();
  const updates = use(AndroidUpdateContext);
  const { checking, message, check, download } = useManualUpdate(updates);
  // A null context leaves `callSafe` undefined, which disables the buttons just as a call does.
  const disabled = checking || !updates?.callSafe;
  const footnote = { variant: 'footnote', color: 'labelSecondary' } as const;
  return (
    <View style={{ gap: space.xs }}>
      <T {...footnote}>{appVersionLabel(updates?.installation)}</T>
      {checksUpdates(updates) && (
        <>
          <Button
            fill
            secondary
            label={checking ? 'Checking…' : 'Check for updates'}
            disabled={disabled}
            onPress={check}
          />
          {directDownload(updates) && (
            <Button
              fill
              secondary
              label="Download latest APK"
              disabled={disabled}
              onPress={download}
            />
          )}
          {!updates?.callSafe && <T {...footnote}>{FINISH_CALL_FIRST}</T>}
          <T {...footnote} aria-live="polite">
            {message}
          </T>
        </>
      )}
    </View>
  );
}
