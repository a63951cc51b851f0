export { VoiceScreen as default } from '@/settings/assistant/VoiceScreen';
