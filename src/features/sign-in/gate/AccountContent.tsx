import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { LoadingAccount } from './LoadingAccount';

/** The account's screens. Concealed, they stay mounted and read the device while it loads. */
export function AccountContent({ children, conceal }: PropsWithChildren<{ conceal: boolean }>) {
  return (
    <View style={{ flex: 1 }}>
      <View
        aria-hidden={conceal}
        pointerEvents={conceal ? 'none' : 'auto'}
        importantForAccessibility={conceal ? 'no-hide-descendants' : 'auto'}
        style={conceal ? { display: 'none' } : { flex: 1 }}
      >
        {children}
      </View>
      {conceal && <LoadingAccount />}
    </View>
  );
}
