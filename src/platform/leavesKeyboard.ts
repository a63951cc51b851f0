import type { ViewProps } from 'react-native';

/** For what holds a text field's buttons: a press there lets the owner type on, as it does on a phone. */
export const leavesKeyboard: ViewProps = {};
