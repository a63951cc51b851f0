/*
 * Builds the availability page out of sections that share one view and one form for a new brief
 * item. Pressing a brief item stores it in `chosen`, whose label becomes the title of the action
 * menu. Removing hands that item to the view, and closing the menu clears it.
 */
import { useState } from 'react';
import type { BriefItem } from '@/domain';
import { MaterialSettingsPage } from '@/features/settings-kit';
import { ActionMenu } from '@/ui';
import { leavingWithAccount } from '../../accountGone';
import { useScopedOptions } from '../header/ScopedScreenOptions';
import {
  awaySection,
  briefSection,
  grantSections,
  nameSection,
  publicLineSection,
  statusSection,
} from './availabilitySections';
import { useAvailabilitySettings } from './useAvailabilitySettings';
import { useNewBriefItem } from './useNewBriefItem';

const screenOptions = { title: 'Availability' };

export const AvailabilityScreen = leavingWithAccount(AvailabilityPage);

function AvailabilityPage() {
  const options = useScopedOptions(screenOptions);
  const view = useAvailabilitySettings();
  const form = useNewBriefItem(view);
  const [chosen, choose] = useState<BriefItem>();
  // The order here is the order on the page. A section without items is filtered out below, as
  // happens to the grant sections while the brief is empty.
  const sections = [
    statusSection(view),
    publicLineSection(view),
    nameSection(view),
    briefSection(view, form, choose),
    awaySection(view),
    ...grantSections(view),
  ];
  const remove = () => void (chosen && view.removeItem(chosen));
  return (
    <>
      <MaterialSettingsPage
        options={options}
        sections={sections.filter(({ items }) => items.length > 0)}
      />
      <ActionMenu
        title={chosen?.label}
        actions={[{ label: 'Remove from brief', destructive: true, onPress: remove }]}
        onClose={() => choose(undefined)}
      />
    </>
  );
}
