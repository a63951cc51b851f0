/** The settings that other features ask for too: the first-run setup, and the cell number's page. */
export { AccountGone, leavingWithAccount } from './accountGone';
export { setNameForCallers } from './assistant/availability/availabilityChanges';
export { OwnerHotlineSettingsPanel } from './assistant/hotline/OwnerHotlineSettingsPanel';
export { retentionChoices, RetentionChoices } from './assistant/recording/RetentionChoices';
export { ruleGlyphs } from './assistant/rules/ruleGlyphs';
export { groupNote } from './assistant/rules/ruleNotes';
export { optionChoices, type RuleOption } from './assistant/rules/ruleOptions';
export { ruleIsFixed, type RuleRow } from './assistant/rules/ruleRows';
export { useRules } from './assistant/rules/useRules';
export { settingGlyphs } from './assistant/summaries/settingGlyphs';
export { assistantVoiceChoices, voiceName } from './assistant/voice/personaWording';
export { sampleStatus, useVoiceSettings, type VoiceView } from './assistant/voice/useVoiceSettings';
