export { VoiceScreen as default } from '@/features/settings/assistant/voice/VoiceScreen';
