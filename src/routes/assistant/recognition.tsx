export { RecognitionScreen as default } from '@/features/settings/assistant/RecognitionScreen';
