/*
 * Joins the signed-in account to the cell screen, whose third step becomes the hotline panel once
 * the shown cell is the saved one.
 */
import { useAuthenticatedAccount } from '@/api';
import { OwnerHotlineSettingsPanel } from '@/features/settings';
import { CellNumberScreen, hotlineStepTitle } from './CellNumberScreen';

export function CellNumberRoute() {
  const { account } = useAuthenticatedAccount();
  return (
    <CellNumberScreen
      footer={(cellId) => (
        <OwnerHotlineSettingsPanel
          account={account}
          cellVerificationId={cellId}
          sectionTitle={hotlineStepTitle}
        />
      )}
    />
  );
}
