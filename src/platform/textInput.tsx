import type { TextInputChangeEvent } from 'react-native';

export { TextInput } from 'react-native';

/** Whether a change may have been typed before the field was given its present text. */
export const reportsLate = true;

/** Where a change left the caret. The field's own report of that comes only after the change. */
export function caretAfterChange({ nativeEvent }: TextInputChangeEvent): number | undefined {
  // Android sends the selection along, though the event's type doesn't say so.
  const change: { text: string; selection?: { end: number } } = nativeEvent;
  return change.selection?.end;
}
