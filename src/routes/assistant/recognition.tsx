export { RecognitionScreen as default } from '@/settings/assistant/RecognitionScreen';
