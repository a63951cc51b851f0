/*
 * A title and one line of text, as content for the sheet route.
 */
import { T } from '@/ui';
import { KitPage } from '../KitPage';

export default function PhoneSheet() {
  return (
    <KitPage title="A sheet of the stack">
      <T>It rests at half the window and at all of it. Drag it by its top.</T>
    </KitPage>
  );
}
