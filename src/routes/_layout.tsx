/*
 * Draws the root layout and exports the routes' error boundary.
 */
import { NativeLayout } from '@/shell/NativeLayout';

export { TelemetryErrorBoundary as ErrorBoundary } from '@/shell/TelemetryErrorBoundary';

export default function AppLayout() {
  return <NativeLayout />;
}
