import { useSettingSaveFeedback } from '@/features/settings-kit';
import { useVizezActions, useVizezShallow } from '@/workspace';
import { CardAction, CardPart, HomeCard } from './HomeCard';

/** To the service, who is saved on this phone alone is a stranger until the owner shares the numbers. */
export function ContactSharingPrompt() {
  const { due, connected } = useVizezShallow((vizez) => ({
    due: vizez.contactSharingPrompt,
    connected: vizez.connected,
  }));
  const { shareContactNumbers, dismissContactSharingPrompt } = useVizezActions('personal');
  const { save, saving } = useSettingSaveFeedback("Couldn't share your contacts' numbers.");
  if (!due) return null;

  const share = () => void save(shareContactNumbers, { retry: 'idempotent' });
  return (
    <HomeCard>
      <CardPart
        glyph="group"
        message="Let this phone's contacts ring you directly? Until you share their numbers, your assistant talks to them first."
      >
        <CardAction
          label="Not now"
          spoken="Not now, don't share contacts"
          onceSeen
          // Numbers that are on their way aren't called back.
          disabled={saving}
          onPress={dismissContactSharingPrompt}
        />
        <CardAction
          label="Share numbers"
          filled
          onceSeen
          busy={saving}
          disabled={!connected}
          onPress={share}
        />
      </CardPart>
    </HomeCard>
  );
}
