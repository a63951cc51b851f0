/*
 * Offers the assistant's languages as a radio group and saves the pick behind an optimistic value,
 * so the mark moves at once. The component runs its hook whether shown or not; shown only decides
 * if the sheet gets a title.
 */
import { useOptimisticSetting } from '@/features/settings-kit';
import { Sheet, SheetItem } from '@/ui';
import { assistantLanguages } from '../card/cardWording';
import type { ContactCard } from '../card/useContactCard';

type Props = { card: ContactCard; shown: boolean; onClose: () => void };

export function LanguageSheet({ card, shown, onClose }: Props) {
  const language = useOptimisticSetting(
    card.language,
    card.actions.setLanguage,
    undefined,
    "Couldn't save the language for this contact.",
    { retry: 'idempotent' },
  );
  return (
    <Sheet title={shown ? 'Assistant language' : undefined} role="radiogroup" onClose={onClose}>
      {assistantLanguages.map(({ id, label }) => (
        <SheetItem
          key={id}
          role="radio"
          label={label}
          checked={id === language.value}
          disabled={card.model.languageShared}
          onPress={() => {
            // Any pick closes the sheet, but picking the current language saves nothing.
            onClose();
            if (id !== language.value) language.set(id);
          }}
        />
      ))}
    </Sheet>
  );
}
