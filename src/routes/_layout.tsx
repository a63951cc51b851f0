export { AppLayout as default } from '@/shell/AppLayout';
export { TelemetryErrorBoundary as ErrorBoundary } from '@/shell/TelemetryErrorBoundary';
