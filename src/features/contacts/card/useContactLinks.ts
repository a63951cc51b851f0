/*
 * Picks one contact's links and separations out of the store and offers to separate a source or to
 * allow linking again. A separation runs through `markAsDifferentPeople`, which adds the Undo, and
 * failures of either kind end in `showContactChangeFailure`.
 */
import { showSnackbar } from '@/ui';
import {
  useVizezActions,
  useVizezState,
  useWorkspaceActions,
  type LinkingRequest,
} from '@/workspace';
import { sourceName } from './cardWording';
import { markAsDifferentPeople, showContactChangeFailure } from './contactChanges';

/** The sources that a contact is made of, and those that the owner has kept out of it. */
export function useContactLinks(contactId: string) {
  const links = useVizezState((vizez) => vizez.contactSourceLinks);
  const separations = useVizezState((vizez) => vizez.contactSourceSeparations);
  const { allowContactLinking, separateContactSources } = useVizezActions();
  const { showContactById } = useWorkspaceActions();

  return {
    linkedSources: links.find((link) => link.contactId === contactId)?.sources ?? [],
    separations: separations
      .filter(({ contactIds }) => contactIds.includes(contactId))
      .map((separation) => {
        const sides = [separation.left, separation.right];
        // Sources on one side are joined by commas and the sides by "and": A and B on the left
        // with C on the right read "A, B and C".
        const label = sides.map((side) => side.map(sourceName).join(', ')).join(' and ');
        return { ...separation, label };
      }),

    separateSource: (sourceId: string) =>
      markAsDifferentPeople(() => separateContactSources({ _tag: 'Source', contactId, sourceId })),

    async allowLinking({ separationId, expectedRevision }: Omit<LinkingRequest, 'contactId'>) {
      try {
        const linked = await allowContactLinking({ separationId, expectedRevision, contactId });
        if (linked.status === 'NoOp') {
          return showSnackbar({ message: 'No linking changes were needed.' });
        }
        // Linking may leave the person under another id, so the page moves there before the
        // message is shown.
        if (linked.contactId !== contactId) showContactById(linked.contactId);
        showSnackbar({ message: 'Linking allowed again. Current matching rules apply.' });
      } catch (error) {
        showContactChangeFailure(error);
      }
    },
  };
}
