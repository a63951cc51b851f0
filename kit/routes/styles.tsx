/*
 * Builds small pieces of screens, mainly from the theme's styles: text, rows in a panel, notices,
 * chips, fields, a sheet and a bottom bar. It keeps no state and handles no presses, so the icons
 * and chips only show how they look. Its content is fixed sample data, and two of the lists are
 * mapped so that the first item can differ from the rest. The two text fields are uncontrolled and
 * hold what is typed in them by themselves.
 */
import { View } from 'react-native';
import { Avatar, DynamicText, DynamicTextInput, Icon, useTheme } from '@/ui';
import { column } from '../column';
import { Example, KitPage } from '../KitPage';

/** The named styles that screens share, put together as the screens do. */
export default function Styles() {
  // `s` holds whole styles and `c` single colours, for props that take a colour rather than a
  // style: the avatar's `surface`, the placeholder and the plus sign. In a style array a later
  // entry wins, so a modifier such as `s.lineChipActive` or an inline `paddingTop` has to come
  // after the style it changes.
  const { c, s } = useTheme();
  // `index > 0 && s.rowBorder` gives false for Ann Lee, which a style array skips, and the border
  // for Noah Park, so two rows have one border. In the bar the label is looked up by the icon's
  // index: 1 pairs 'people-outline' with 'Contacts', so both lists must keep one order and length.
  // `as const` keeps the icon names as literal types instead of `string`. The box around the bar
  // has a fixed height of 200 and lays its children out from the lower edge.
  return (
    <KitPage title="Styles">
      <Example title="Text" style={column}>
        <DynamicText style={s.pageTitle}>Page title</DynamicText>
        <DynamicText style={s.sectionTitle}>Section title</DynamicText>
        <DynamicText style={s.detailLabel}>Detail label</DynamicText>
        <DynamicText style={s.detailBody}>The text of a summary, to be read at length.</DynamicText>
        <DynamicText style={s.body}>What a page explains about itself.</DynamicText>
        <DynamicText style={s.footnote}>A footnote below it.</DynamicText>
        <DynamicText style={s.errorText}>The line could not be reached.</DynamicText>
        <View style={s.textLink}>
          <DynamicText style={s.linkText}>Sign out</DynamicText>
          <Icon name="chevron-forward" />
        </View>
      </Example>
      <Example title="Rows in a panel" style={column}>
        <View style={s.panel}>
          {['Ann Lee', 'Noah Park'].map((name, index) => (
            <View key={name} style={[s.callRow, index > 0 && s.rowBorder]}>
              <Avatar name={name} surface={c.panel} status="available" />
              <View style={s.grow}>
                <DynamicText style={s.rowTitle}>{name}</DynamicText>
                <DynamicText style={s.rowSubtitle}>Missed call, 14:05</DynamicText>
              </View>
              <View style={s.countryBadge}>
                <DynamicText style={s.countryText}>US</DynamicText>
              </View>
            </View>
          ))}
        </View>
      </Example>
      <Example title="Notices" style={column}>
        <View style={s.notice}>
          <DynamicText style={[s.body, s.grow]}>Your number is on its way.</DynamicText>
          <Icon name="close" />
        </View>
        <View style={s.matchBanner}>
          <Icon name="people-outline" />
          <DynamicText style={[s.detailBody, s.grow]}>Two contacts look alike</DynamicText>
        </View>
      </Example>
      <Example title="Line chips">
        <View style={s.lineSelector}>
          <View style={[s.lineChip, s.lineChipActive]}>
            <View style={s.dot} />
            <DynamicText style={s.lineChipText}>Work</DynamicText>
            <DynamicText style={s.lineChipNumber}>0121</DynamicText>
          </View>
          <View style={s.lineChip}>
            <View style={s.dot} />
            <DynamicText style={s.lineChipText}>Home</DynamicText>
          </View>
        </View>
      </Example>
      <Example title="Search and forms" style={column}>
        <View style={s.search}>
          <Icon name="search" />
          <DynamicTextInput
            accessibilityLabel="Search"
            placeholder="Search"
            placeholderTextColor={c.placeholder}
            style={s.searchInput}
          />
        </View>
        <View>
          <DynamicText style={s.inputLabel}>Brief</DynamicText>
          <DynamicTextInput
            accessibilityLabel="Brief"
            defaultValue="Ask whether the table by the window is free."
            multiline
            style={[s.input, s.textArea]}
          />
        </View>
      </Example>
      <Example title="Modal sheet" style={column}>
        <View style={[s.modalBackdrop, s.modalPosition, s.modalPositionVizez, { paddingTop: 48 }]}>
          <View style={[s.sheet, s.sheetVizez]}>
            <View style={s.sheetHandle} />
            <View style={[s.sheetBody, { paddingTop: 16 }]}>
              <DynamicText style={s.sheetTitle}>Record your calls?</DynamicText>
              <DynamicText style={s.body}>You can change this for each call.</DynamicText>
            </View>
          </View>
        </View>
      </Example>
      <Example title="Navigation, and the floating button" style={column}>
        <View style={{ height: 200, justifyContent: 'flex-end' }}>
          <View style={[s.bottomNav, s.navHorizontal]}>
            {(['home', 'people-outline', 'keypad-outline'] as const).map((icon, index) => (
              <View key={icon} style={[s.navItem, index === 0 && s.navActive]}>
                <View style={[s.navIcon, index === 0 && s.navIconActive]}>
                  <Icon name={icon} />
                </View>
                <DynamicText style={s.navLabel}>
                  {['Home', 'Contacts', 'Keypad'][index]}
                </DynamicText>
              </View>
            ))}
          </View>
          <View style={s.fab}>
            <Icon name="add" color={c.accent} />
          </View>
        </View>
      </Example>
    </KitPage>
  );
}
