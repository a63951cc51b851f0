/*
 * Lists purchases whose outcome is still open, each with its message and a button to ask for the
 * order's status. The checks come from the workspace state, and a press passes the number to the
 * status action.
 */
import { View } from 'react-native';
import { formatVizezNumber } from '@/domain';
import { Button, DynamicText, Panel, useTheme } from '@/ui';
import { useNumberPurchaseStatusAction, useVizezActions, useVizezShallow } from '@/workspace';

/** The purchases that left the device and were never answered. */
export function NumberPurchaseRecovery() {
  const { s } = useTheme();
  const { checkNumberPurchaseStatus } = useVizezActions();
  // Identity and activation are split off from the checks and bound into the status action along
  // with the function that does the asking.
  const { checks, ...binding } = useVizezShallow((vizez) => ({
    checks: vizez.numberPurchaseChecks,
    workspaceIdentity: vizez.workspaceIdentity,
    workspaceActivation: vizez.workspaceActivation,
  }));
  const checkStatus = useNumberPurchaseStatusAction({ ...binding, checkNumberPurchaseStatus });
  // Has to stay below the hooks, which must run in the same order on every render.
  if (checks.length === 0) return null;
  return (
    <View style={{ gap: 8 }}>
      {checks.map(({ number, message, checking, missing }) => (
        <Panel key={number} style={{ gap: 8 }}>
          <DynamicText style={s.rowTitle}>{formatVizezNumber(number)}</DynamicText>
          <DynamicText aria-live="polite" style={s.body}>
            {message}
          </DynamicText>
          {!missing && (
            <Button
              label={`Check order status for ${formatVizezNumber(number)}`}
              disabled={checking}
              onPress={() => checkStatus(number)}
            />
          )}
        </Panel>
      ))}
    </View>
  );
}
