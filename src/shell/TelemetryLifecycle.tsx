import { useSegments } from 'expo-router';
import { useEffect } from 'react';
import { onAppStateChange } from '@/platform/foreground';
import { startTelemetry, track } from '@/telemetry';

const loadedAt = performance.now();

/** Measures what concerns the whole app: when it is ready, seen, and which kind of screen it shows. */
export function TelemetryLifecycle() {
  useEffect(() => {
    startTelemetry();
    track('vizez_onboarding_step', {
      step: 'ui_ready',
      duration_ms: Math.round(performance.now() - loadedAt),
    });
    return onAppStateChange((state) => track('vizez_app_state', { state }));
  }, []);

  // The segments name their parameters and never hold them, so no number or id is in here.
  const screen = useSegments().join('/') || 'index';
  useEffect(() => track('vizez_screen_viewed', { screen }), [screen]);
  return null;
}
