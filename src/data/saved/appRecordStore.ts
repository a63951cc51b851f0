import { openDatabase } from '@/platform/database';
import { workspaceCacheStore } from '../storage/workspaceCacheStore';
import { createDeviceRecordStore } from './deviceRecordStore';

/** The app's one store. It opens its file when the first job needs it. */
export const {
  open: openSavedWorkspace,
  forget: forgetSavedWorkspace,
  dropRecords: dropSavedRecords,
  contactSources: openContactSourceStorage,
} = createDeviceRecordStore({
  open: () => openDatabase('vizez-records.db'),
  legacy: workspaceCacheStore,
});
