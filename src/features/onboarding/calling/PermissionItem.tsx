/*
 * Draws one permission as a row whose action follows its state: a spinner while it is checked or
 * asked for, a check mark once allowed, otherwise a button. The button hands the id to `act`,
 * which decides between the prompt and the settings.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import {
  buttonColors,
  Enter,
  Glyph,
  GroupedRow,
  LoadingIndicator,
  MaterialButton,
  T,
  useLargeRows,
  useTokens,
} from '@/ui';
import type { PermissionId } from './callingPermissions';
import type { PermissionRow } from './useCallingSetup';

type ActionProps = PermissionRow & { busy: boolean; act: (id: PermissionId) => void };

/**
 * Memoized, so that a prompt for one permission doesn't render the other rows again. That works as
 * long as the caller spreads plain values and passes the same `act` each time.
 */
export const PermissionItem = memo(function PermissionItem({
  first,
  last,
  ...row
}: ActionProps & { first: boolean; last: boolean }) {
  // With large rows the action moves beneath the texts instead of beside them.
  const large = useLargeRows();
  const action = <PermissionAction {...row} />;
  return (
    <GroupedRow
      first={first}
      last={last}
      title={row.title}
      detail={row.detail}
      glyph={{ glyph: row.glyph, tone: 'tint' }}
      {...(large ? { beneath: action } : { trailing: action })}
    />
  );
});

function PermissionAction({ id, title, state, arrived, busy, act }: ActionProps) {
  const { colors, material } = useTokens();
  // `busy` has to be looked at before the state, which is still 'ask' while the prompt is open.
  if (busy || state === 'checking') return <LoadingIndicator size="small" label="Checking" />;
  if (state === 'allowed') {
    // Animates just for a permission that was allowed while the page was shown; one that was
    // allowed before simply stands there.
    return (
      <Enter animate={arrived} style={styles.allowed}>
        <Glyph name="check" size={18} color={colors.success} />
        <T variant="labelLarge" weight="600" color="success">
          Allowed
        </T>
      </Enter>
    );
  }
  // Only 'ask' and 'settings' get this far. The label read aloud names the permission, since
  // "Allow" alone would sound the same in several rows.
  const asks = state === 'ask';
  return (
    <MaterialButton
      minHeight={40}
      colors={
        asks
          ? buttonColors('tonal', false, material)
          : { content: material.primary, outline: material.outline }
      }
      accessibilityLabel={asks ? `Allow ${title}` : `Turn on ${title} in Settings`}
      onPress={() => act(id)}
      style={styles.button}
    >
      <T variant="labelLarge" weight="600" color={asks ? 'onTonal' : 'tintText'}>
        {asks ? 'Allow' : 'Settings'}
      </T>
    </MaterialButton>
  );
}

const styles = StyleSheet.create({
  allowed: { minHeight: 30, flexDirection: 'row', alignItems: 'center', gap: 4 },
  button: { minWidth: 72, paddingHorizontal: 16 },
});
