/*
 * Reads the sync status from the workspace and shows its text in a pill, or nothing while there is
 * no status. The live region itself stays mounted throughout, since a screen reader announces
 * changes within a region it already knows.
 */
import { StyleSheet, View } from 'react-native';
import { LiveView } from '@/platform/liveView';
import { T, useTokens } from '@/ui';
import { syncStatusTexts, useVizezState, workspaceSyncStatus } from '@/workspace';

/** Floats over the timeline while that may not be up to date. */
export function ThreadSyncStatus() {
  const { colors, material } = useTokens();
  const status = useVizezState(workspaceSyncStatus);
  // The tint is kept for `refreshing`; other statuses get the grey dot.
  const dot = status === 'refreshing' ? colors.tint : colors.labelSecondary;
  return (
    <LiveView aria-live="polite" style={styles.place}>
      {status && (
        <View style={[styles.pill, { backgroundColor: material.surfaceContainerHigh }]}>
          <View style={[styles.dot, { backgroundColor: dot }]} />
          <T variant="labelLarge" style={{ flexShrink: 1 }}>
            {syncStatusTexts[status]}
          </T>
        </View>
      )}
    </LiveView>
  );
}

/**
 * `pointerEvents: 'none'` lets touches through to the timeline beneath.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 8,
    left: 16,
    right: 16,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  pill: {
    minHeight: 32,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 999,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
