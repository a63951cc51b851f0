/*
 * Opens a meeting's page from a small button, labelled with the address minus its scheme; an empty
 * address draws nothing, and the spoken label keeps it whole.
 */
import { View } from 'react-native';
import { openExternalPage } from '@/features/settings-kit';
import { Button } from '@/ui';

export function MeetingLink({ url }: { url: string }) {
  if (!url) return null;
  return (
    <View style={{ flexDirection: 'row', marginStart: -12 }}>
      <Button
        quiet
        size="xs"
        glyph="open_in_new"
        label={url.replace(/^\w+:\/\//, '')}
        accessibilityLabel={`Open meeting ${url}`}
        onPress={() => openExternalPage(url)}
      />
    </View>
  );
}
