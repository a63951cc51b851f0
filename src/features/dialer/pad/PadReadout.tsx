/*
 * Stacks the typed number over its contact match, and hands both the dial actions of the
 * surrounding scope. `showFormError` is passed on to the match, so that a host showing the error
 * itself can say so.
 */
import { View } from 'react-native';
import { useDialActions } from '../dial/DialPadScope';
import { ContactMatch } from './ContactMatch';
import { NumberDisplay } from './NumberDisplay';

type PadReadoutProps = { width: number; gap: number; showFormError?: boolean };

/** The typed number, and what is known of it. */
export function PadReadout({ width, gap, showFormError }: PadReadoutProps) {
  const actions = useDialActions();
  return (
    <View style={{ alignItems: 'center', gap: 2, paddingBottom: 2, marginVertical: gap }}>
      <NumberDisplay width={width} onCopy={actions.copy} onPaste={actions.paste} />
      <ContactMatch actions={actions} showFormError={showFormError} />
    </View>
  );
}
