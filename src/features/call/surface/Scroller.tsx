import type { ComponentPropsWithRef } from 'react';
import { ScrollView } from 'react-native';

/** A part of the call that scrolls when it must, also by keys, and lets taps through a keyboard. */
export function Scroller(props: ComponentPropsWithRef<typeof ScrollView>) {
  return <ScrollView keyboardShouldPersistTaps="handled" tabIndex={0} {...props} />;
}
