/*
 * Draws a page of grouped rows, one section after another, with toggles, values, a choice among
 * three voices, inactive and disabled rows, and a row that holds a second button. Two values
 * change while the page is open, the toggle of the first row and the chosen voice; each goes
 * through its setter and redraws the page. The other handlers do nothing, so pressing those rows
 * leaves the page as it is.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Avatar, GroupedRow, GroupedSection, IconButton, SegmentedRow, T, useTokens } from '@/ui';
import { KitPage } from '../KitPage';

/**
 * Given wherever a row wants a handler but the page has nothing to do. Leaving `onPress` out is a
 * case of its own, shown by the last row.
 */
function ignore() {}

/**
 * `first` and `last` are set by hand on the rows of a section, so a row added at either end has to
 * take the flag over. In the voice list `index === 2` marks the end, which holds for exactly three
 * names; the row outside any section carries both flags.
 */
export default function Rows() {
  // The negative margin and the padding are both `space.lg`, so the grouped background reaches
  // further out on each side while the rows stay where they were.
  const { colors, space } = useTokens();
  const [answers, setAnswers] = useState(true);
  // Must start as one of the listed names, or no row is selected. Pressing Warm stores 'Warm', and
  // then `name === voice` holds for that row alone.
  const [voice, setVoice] = useState('Calm');
  return (
    <KitPage title="Rows">
      <View
        style={{
          gap: space.xxl,
          margin: -space.lg,
          padding: space.lg,
          backgroundColor: colors.groupedBackground,
        }}
      >
        <GroupedSection
          title="Assistant"
          footer="The assistant answers when you don’t pick up within 20 seconds."
        >
          <GroupedRow
            first
            title="Answer for me"
            detail="Unknown callers, and everyone while you’re away"
            glyph={{ glyph: 'graphic_eq', tone: 'assistant' }}
            toggle={{ value: answers, onChange: setAnswers }}
          />
          <GroupedRow
            title="Language"
            value="English"
            glyph={{ glyph: 'translate', tone: 'tint' }}
            onPress={ignore}
          />
          <GroupedRow
            title="Rings for"
            value="Family, friends and everyone at work"
            onPress={ignore}
          />
          <GroupedRow
            title="“Hello, this is Sam’s assistant.”"
            detail="What callers hear first"
            voice="assistant"
            onPress={ignore}
          />
          <GroupedRow
            last
            title="Recording"
            detail="Needs a plan that has it"
            glyph={{ glyph: 'fiber_manual_record', tone: 'destructive' }}
            toggle={{ value: false, onChange: ignore, disabled: true }}
          />
        </GroupedSection>
        <GroupedSection title="Voice">
          {['Calm', 'Bright', 'Warm'].map((name, index) => (
            <GroupedRow
              key={name}
              first={index === 0}
              last={index === 2}
              title={name}
              selected={name === voice}
              onPress={() => setVoice(name)}
            />
          ))}
        </GroupedSection>
        <GroupedSection title="Lines">
          <GroupedRow
            first
            title="Work"
            detail="+1 415 555 0121"
            glyph={{ glyph: 'work', tone: 'lineWork' }}
            onPress={ignore}
          />
          <GroupedRow
            title="Home"
            detail="+1 415 555 0122"
            glyph={{ glyph: 'home', tone: 'linePersonal' }}
            onPress={ignore}
          />
          <GroupedRow
            title="Old number"
            detail="Released on 3 May"
            inactive
            glyph={{ glyph: 'sim_card', tone: 'lineOther' }}
            onPress={ignore}
          />
          <GroupedRow
            title="Shop"
            detail="Only an owner can change this line"
            glyph={{ glyph: 'storefront', tone: 'linePublic' }}
            disabled
            onPress={ignore}
          />
          <GroupedRow
            title="Add a number"
            variant="add"
            glyph={{ glyph: 'add' }}
            onPress={ignore}
          />
          <GroupedRow
            last
            title="Release this line"
            variant="destructive"
            glyph={{ glyph: 'delete', tone: 'destructive' }}
            onPress={ignore}
          />
        </GroupedSection>
        <GroupedSection title="People">
          <GroupedRow
            first
            title="Ann Lee"
            detail="Mobile"
            leading={<Avatar name="Ann Lee" size={40} />}
            onPress={ignore}
          />
          <SegmentedRow
            last
            role="button"
            aria-label="Noah Park"
            onPress={ignore}
            trailing={<IconButton label="Call Noah Park" icon="call-outline" onPress={ignore} />}
          >
            <Avatar name="Noah Park" size={40} />
            <T>Noah Park</T>
          </SegmentedRow>
        </GroupedSection>
        <GroupedRow first last title="Alone, and not to be pressed" value="12" />
      </View>
    </KitPage>
  );
}
