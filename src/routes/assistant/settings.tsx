export { AssistantSettingsScreen as default } from '@/settings/assistant/AssistantSettingsScreen';
