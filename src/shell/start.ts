import { developerAccess } from '@/features/updates/developer/developerAccess';
import { installReleaseRecovery } from '@/features/updates/developer/releaseRecovery';
import { installConsoleDiagnostics, startTelemetry, track } from '@/telemetry';

// Runs before anything of the app is loaded.
installConsoleDiagnostics();
startTelemetry();
track('vizez_app_opened');
installReleaseRecovery(developerAccess);
