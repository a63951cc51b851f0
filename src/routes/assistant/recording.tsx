export { RecordingScreen as default } from '@/features/settings/assistant/RecordingScreen';
