/*
 * Takes the caller's number selection and shows a placeholder named "Add a number".
 */
import { ScreenPlaceholder } from '@/ui';
import type { NumberSelection } from './useNumberSheetSelection';

export function NumberSheet(_props: { selection: NumberSelection }) {
  return <ScreenPlaceholder name="Add a number" />;
}
