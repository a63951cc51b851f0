export { RecognitionScreen as default } from '@/features/settings/assistant/recognition/RecognitionScreen';
