import { DialPadScope } from '../dial/DialPadScope';
import { DialPad } from '../pad/DialPad';

/** The pad in the workspace's own sheet, which a placed call closes. */
export function DialSheet() {
  return (
    <DialPadScope>
      <DialPad inSheet />
    </DialPadScope>
  );
}
