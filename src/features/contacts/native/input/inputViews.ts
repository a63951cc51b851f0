/*
 * Finds the two native views of the contacts search field and works out how tall the field must
 * be. The views are resolved as a pair once versions and declared members have been checked, so a
 * caller holds either both or undefined. The types describe the props that React passes to them.
 */
import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { nativeModule } from '@/platform/nativeModules';
import {
  declaresAll,
  nativeView,
  nativeViewConfig,
  type NativeViewEvent,
} from '@/platform/nativeViews';
import {
  supportsDirectoryInputProtocol,
  type ContactsInputNativeBinding,
  type ContactsInputRenderer,
  type ContactsInputState,
  type DirectoryControls,
} from '@/workspace';
import { toolbarHeight } from '../../tab/toolbarHeight';
import type { NativeAppearance } from '../nativeColors';

/** Tells another native view which search field feeds it, and what stands in that. */
export type ContactsInputBinding = ContactsInputNativeBinding &
  Pick<ContactsInputState, 'eventSequence' | 'query' | 'favoritesOnly' | 'filter'>;

type Common = { onInput(event: NativeViewEvent): void; style: StyleProp<ViewStyle> };

type InputProps = Common &
  NativeAppearance &
  Pick<DirectoryControls, 'filters' | 'contactCount'> & {
    ref: Ref<ContactsInputRenderer['view']>;
    owner: Omit<ContactsInputNativeBinding, 'nativeTag'>;
    enabled: true;
  };

type FallbackProps = Common & { input: ContactsInputBinding | null; children: ReactNode };

type Versions = Partial<
  Record<
    'inputProtocolVersion' | 'inputFallbackProtocolVersion' | 'directoryInputProtocolVersion',
    unknown
  >
>;

const inputView = { module: 'VizezContactsInput' } as const;
const fallbackView = { ...inputView, view: 'VizezContactsInputFallback' };

/** Both native views of the search field, or neither. */
export function resolveInput() {
  try {
    const input = nativeModule<Versions>('VizezContactsInput');
    const directory = nativeModule<Versions>('VizezContactDirectory');
    const events = ['onInput'];
    // The directory module is checked as well, because its view takes a binding to the field; a
    // field without a directory that understands it is not used.
    const isUsable =
      input?.inputProtocolVersion === 2 &&
      input.inputFallbackProtocolVersion === 1 &&
      supportsDirectoryInputProtocol(directory?.directoryInputProtocolVersion) &&
      declaresAll(nativeViewConfig(inputView), { properties: ['owner', 'enabled'], events }) &&
      declaresAll(nativeViewConfig(fallbackView), { properties: ['input'], events });
    if (!isUsable) return undefined;
    return {
      Input: nativeView<InputProps>(inputView),
      Fallback: nativeView<FallbackProps>(fallbackView),
    };
  } catch {
    // A lookup that throws counts as no field. contactsInput.tsx calls this while it loads, so an
    // error let through would stop that module from loading.
    return undefined;
  }
}

/** The field, the filters beneath it, and the space above. */
export function contactsInputHeight(fontScale: number): number {
  // The filters take at least 48 and outgrow that above a font scale of 1.2, where 20 * 1.2 + 24
  // is 48. At scale 2 they take 64, so with the 4 above them 68 is added to the toolbar's height.
  return Math.ceil(toolbarHeight(fontScale) + Math.max(48, 20 * fontScale + 24) + 4);
}
