export { RecordingScreen as default } from '@/settings/assistant/RecordingScreen';
