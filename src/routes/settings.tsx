export { SettingsScreen as default } from '@/features/settings/assistant/list/SettingsScreen';
