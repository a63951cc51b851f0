/*
 * Links to a support email built from the order, and says beneath the link what the email leaves
 * out, so the owner knows before opening it.
 */
import { View } from 'react-native';
import { portSupportUrl, type PortOrder } from '@/domain';
import { PolicyLink } from '@/features/settings-kit';
import { Footnote } from '@/ui';

export function PortHelp({ order }: { order: PortOrder }) {
  return (
    <View>
      <PolicyLink
        label="Get help with this transfer"
        hint="Opens a draft email with this transfer attached"
        url={portSupportUrl(order)}
      />
      <Footnote>
        Opens an email with this order attached. Your PIN, account credentials and documents aren’t
        included.
      </Footnote>
    </View>
  );
}
