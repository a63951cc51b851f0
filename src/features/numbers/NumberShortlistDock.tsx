import type { NumberSelection } from './useNumberSheetSelection';

/** The shortlist will stay in sight here, beneath the numbers to choose from. */
export function NumberShortlistDock(_props: { expanded: boolean; selection: NumberSelection }) {
  return null;
}
