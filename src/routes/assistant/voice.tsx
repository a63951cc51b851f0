export { VoiceScreen as default } from '@/features/settings/assistant/VoiceScreen';
