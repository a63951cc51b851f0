import { router, useLocalSearchParams } from 'expo-router';
import { CallPreview, type PreviewParameters } from '@/features/call/preview/CallPreview';

/** The call screen in any of its sample states: `/kit/call?state=request-unknown`. */
export default function CallPage() {
  const route = useLocalSearchParams<PreviewParameters>();
  return <CallPreview key={route.state} {...route} onClose={() => router.replace('/')} />;
}
