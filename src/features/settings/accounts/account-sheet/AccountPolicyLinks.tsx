// Only `AccountSheet` uses this, which no screen opens.

import { StyleSheet, View } from 'react-native';
import {
  PolicyLink,
  privacyPolicyUrl,
  smsPolicyUrl,
  supportUrl,
  termsPolicyUrl,
} from '@/features/settings-kit';
import { Button, Footnote, useTokens } from '@/ui';
import { deletionNote } from '../my-card/myCardIdentity';

/**
 * The links to the policies and to support, with the button for deletion beneath them. Pressing it
 * just calls `onDelete`, so any question before the account is deleted is up to the caller. The
 * note on deletion stands below the button, where it is read before the press.
 */
export function AccountPolicyLinks({ onDelete }: { onDelete: () => void }) {
  const { colors, space } = useTokens();
  return (
    <View
      style={{
        paddingTop: space.sm,
        borderTopWidth: StyleSheet.hairlineWidth,
        borderColor: colors.separator,
      }}
    >
      <PolicyLink label="Privacy policy" url={privacyPolicyUrl} />
      <PolicyLink label="Terms and acceptable use" url={termsPolicyUrl} />
      <PolicyLink label="SMS program" url={smsPolicyUrl} />
      <PolicyLink label="Support" url={supportUrl} />
      <Button fill quiet label="Delete account" onPress={onDelete} />
      <Footnote>{deletionNote}</Footnote>
    </View>
  );
}
