import type { GoogleContactSource } from '../records/cloudContacts';
import { ContactIdentityFailure } from '../records/identityFailure';
import type { ContactIdentityContext, ContactIdentitySeparation } from '../records/identityState';
import { expireCloudSources, reconcileCloudSources } from './cloudSources';
import { purge, repairContactSources } from './contactConnections';
import {
  type ContactConnection,
  type ContactSourceDocument,
  decodeDocument,
  type StoredContactSources,
} from './contactSourceDocument';
import { ContactSourceFailure, refuse } from './contactSourceFailure';
import {
  beginImport,
  commitImport,
  type DeviceSnapshot,
  type ImportPermission,
  type ImportToken,
} from './deviceImport';
import { identityChanger, type IdentityChange } from './identityCommands';
import { type ContactDevice, migrateContactConnection } from './migrateContactConnection';
import { migrateContactReviews } from './migrateContactReviews';
import { preserveContactSourceFields } from './preserveContactSourceFields';
import { type ContactSourceCommandResult, runCommand, undoSeparation } from './separationCommands';
