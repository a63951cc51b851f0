import { useState } from 'react';
import { DropdownMenu, MenuDivider } from '@/ui';
import { DialCountrySheet } from '../countries/DialCountrySheet';
import { dialingCountries } from '../countries/dialingCountries';
import type { DialActions } from '../dial/dialActions';
import { useDialCountry } from '../dial/dialState';
import { CaptureRows, LineRows } from './choiceRows';
import { MenuRow } from './MenuRow';
import { SplitTrigger } from './SplitTrigger';

/** The keypad's one menu for all that shapes a call: line, dialing country and capture. */
export function DialLineChoice({ actions, room }: { actions?: DialActions; room?: number }) {
  const [shown, show] = useState<'menu' | 'countries'>();
  const country = useDialCountry();
  const hide = () => show(undefined);

  // Also the line that is selected already: that takes back a country chosen by hand.
  function chooseLine(lineId: string) {
    hide();
    actions?.chooseLine(lineId);
  }

  return (
    <>
      <DropdownMenu
        open={shown === 'menu'}
        onDismiss={hide}
        style={{ flexShrink: 1 }}
        anchor={<SplitTrigger open={shown === 'menu'} room={room} onPress={() => show('menu')} />}
      >
        <LineRows onChoose={chooseLine} />
        <MenuDivider />
        <DialCountryRow country={country} onClick={() => show('countries')} />
        <MenuDivider />
        <CaptureRows actions={actions} />
      </DropdownMenu>
      {shown === 'countries' && (
        <DialCountrySheet
          country={country}
          onChoose={(code) => actions?.chooseCountry(code)}
          onClose={hide}
        />
      )}
    </>
  );
}

/** A component of its own, so that the countries are named only once the menu opens. */
function DialCountryRow({ country, onClick }: { country: string; onClick(): void }) {
  const detail = dialingCountries().find(({ code }) => code === country)?.label;
  return (
    <MenuRow icon={{ name: 'public' }} title="Dialing country" detail={detail} onClick={onClick} />
  );
}
