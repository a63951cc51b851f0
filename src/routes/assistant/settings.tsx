export { AssistantSettingsScreen as default } from '@/features/settings/assistant/hub/AssistantSettingsScreen';
