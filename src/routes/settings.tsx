export { SettingsScreen as default } from '@/settings/assistant/SettingsScreen';
