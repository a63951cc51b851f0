import { ScreenPlaceholder } from '@/ui';

export function MessageSheet() {
  return <ScreenPlaceholder name="New message" />;
}
