import { T, type ThemedTextProps } from './T';
import { KeepsItsPlace } from './useBroughtIntoView';

/** Tells how things stand. It answers nothing that the owner has just done, so no page scrolls to it. */
export function StandingAlert(text: ThemedTextProps) {
  return (
    <KeepsItsPlace value={true}>
      <T {...text} role="alert" />
    </KeepsItsPlace>
  );
}
