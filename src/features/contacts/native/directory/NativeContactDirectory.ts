/*
 * Settles, once and on import, whether the native contacts list can be used, and exports the
 * answer with the component to draw. The platform's module and view are handed to
 * `resolveNativeDirectory` as functions.
 */
import { nativeModule } from '@/platform/nativeModules';
import { nativeView, nativeViewConfig } from '@/platform/nativeViews';
import {
  qaNativeDirectoryPresentationTrace,
  qaNativeDirectoryRowTrace,
} from '../diagnostics/directoryTraces';
import { resolveNativeDirectory } from './directoryView';
import { createNativeRowDirectoryPresentation } from './rowDirectoryPresentation';

const name = 'VizezContactDirectory';

export const { available: nativeContactDirectoryAvailable, NativeContactDirectory } =
  resolveNativeDirectory({
    // Passed as a function so that a throw while loading falls inside the resolver's `try` and
    // leads to the fallback.
    loadModule: () => nativeModule(name),
    loadViewConfig: () => nativeViewConfig({ module: name }),
    createView: () =>
      createNativeRowDirectoryPresentation({
        DirectoryView: nativeView({ module: name }),
        probePlacement: 'after',
        reportFailure: qaNativeDirectoryRowTrace,
        reportPresentation: qaNativeDirectoryPresentationTrace,
      }),
  });
