export { RecordingScreen as default } from '@/features/settings/assistant/recording/RecordingScreen';
