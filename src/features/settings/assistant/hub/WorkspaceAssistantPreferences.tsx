import { GroupedRow, GroupedSection } from '@/ui';
import { useAssistantSettings } from './useAssistantSettings';

export function WorkspaceAssistantPreferences() {
  const { rows, scope, open } = useAssistantSettings();
  return (
    <GroupedSection footer={scope.readOnlyNote}>
      {rows.map((row, index) => (
        <GroupedRow
          key={row.id}
          title={row.title}
          detail={row.detail}
          glyph={row.id === 'models' ? { ...row.glyph, glyph: 'tune' } : row.glyph}
          first={index === 0}
          last={index === rows.length - 1}
          onPress={() => open(row)}
        />
      ))}
    </GroupedSection>
  );
}
