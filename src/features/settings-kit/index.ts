/** What every settings page is drawn with, and how its controls save. */
export {
  openExternalPage,
  privacyPolicyUrl,
  smsPolicyUrl,
  supportUrl,
  termsPolicyUrl,
} from './links/externalPages';
export { PolicyLink } from './links/PolicyLink';

export { AccountTile, MaterialAccountTile, type MarkedAccount } from './list/AccountTile';
export { MaterialIdentityRow } from './list/MaterialIdentityRow';
export type * from './list/settingsItems';
export { SettingsList } from './list/SettingsList';
export { listGlyph } from './list/settingsListIcons';
export { TileValue } from './list/tiles';

export { confirmDestructive, type Confirmation } from './page/confirmDestructive';
export { MaterialSettingsPage, type SettingsPageProps } from './page/MaterialSettingsPage';
export { PageColumn, type PageScroller } from './page/PageColumn';
export { PageFrame, ReadableWidth } from './page/PageFrame';
export { ScreenTitle } from './page/ScreenTitle';
export { StatusText } from './page/StatusText';
export { useScrolledBar } from './page/useScrolledBar';

export type { SettingSaveOptions } from './saves/settingSaveRules';
export { useSettingsScope, withReadOnlyNote } from './saves/settingsScope';
export { useAccountVisit } from './saves/useAccountVisit';
export { useOptimisticSetting } from './saves/useOptimisticSetting';
export { useSettingSaveFeedback } from './saves/useSettingSaveFeedback';

export { SavedTextTile } from './text/SavedTextTile';
export { TileTextField, type TileFieldHandle } from './text/TileTextField';
export { useNativeSavedText } from './text/useNativeSavedText';
export { useSavedTextDraft, type SaveText } from './text/useSavedTextDraft';
