/*
 * Sets out what the native list must offer and picks the component to draw.
 * `resolveNativeDirectory` compares the module's versions, then the view's declared members, and
 * creates the native element only if all of them fit. Otherwise, or when a step throws, it gives a
 * component that draws its `fallback`.
 */
import type { ComponentType, ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { declaresAll, type NativeViewConfig, type NativeViewEvent } from '@/platform/nativeViews';
import { DIRECTORY_PROTOCOL_VERSION, type DirectoryControls } from '@/workspace';
import type { DirectoryFilterRequest } from '../input/filterRequests';
import type { ContactsInputBinding } from '../input/inputViews';
import type { NativeAppearance } from '../nativeColors';
import {
  ROW_TRANSPORT_VERSION,
  type DirectoryRowReceipt,
  type DirectoryViewInstance,
} from '../transport/rowRecords';

/**
 * The values come from native code, so they are typed unknown and count only when strictly equal
 * to the app's versions.
 */
export type DirectoryModule = {
  directoryProtocolVersion?: unknown;
  directoryRowTransportVersion?: unknown;
  directoryInputProtocolVersion?: unknown;
};

type Handler = (event: NativeViewEvent) => void;

/** Rows are no property: they go by `uploadRows`, and `rowToken` names those to show. */
export type DirectoryViewProps = NativeAppearance & {
  ref: Ref<DirectoryViewInstance>;
  /**
   * Null while no uploaded rows are ready to be shown.
   */
  rowToken: DirectoryRowReceipt | null;
  rowTransport: { version: typeof ROW_TRANSPORT_VERSION };
  admitted: boolean;
  controls: DirectoryControls & {
    externalInputVisible: boolean;
    input?: ContactsInputBinding;
    filterRequest?: DirectoryFilterRequest;
  };
  onAction: Handler;
  onRowTransportReady: Handler;
  onRowTransportError: Handler;
  onFilter?: Handler;
  style: StyleProp<ViewStyle>;
};

export type DirectoryElement = ComponentType<{ fallback: ReactNode }>;

type Sources = {
  loadModule(): DirectoryModule | null;
  loadViewConfig(): NativeViewConfig | null;
  createView(): DirectoryElement;
};

/**
 * What the list can't do without. `onFilter` is missing here because it is optional, so a view
 * without it still qualifies.
 */
const needed: NativeViewConfig = {
  properties: ['rowToken', 'rowTransport', 'controls', 'admitted'],
  events: ['onAction', 'onRowTransportError', 'onRowTransportReady'],
  functions: ['uploadRows', 'releaseRows'],
};

const FallbackAlone: DirectoryElement = ({ fallback }) => fallback;

/** The native list, if this build has one that speaks the app's protocol. */
export function resolveNativeDirectory({ loadModule, loadViewConfig, createView }: Sources) {
  try {
    const module = loadModule();
    // The order saves work: the view's config is loaded only after both versions match. A null
    // module fails the first comparison, so the second can read from it directly.
    const available =
      module?.directoryProtocolVersion === DIRECTORY_PROTOCOL_VERSION &&
      module.directoryRowTransportVersion === ROW_TRANSPORT_VERSION &&
      declaresAll(loadViewConfig(), needed);
    // `createView` runs inside the `try` too, so an error while building the element also ends in
    // the fallback.
    return { available, NativeContactDirectory: available ? createView() : FallbackAlone };
  } catch {
    return { available: false, NativeContactDirectory: FallbackAlone };
  }
}
