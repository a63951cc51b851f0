/*
 * Gathers the samples that depend on the phone itself, such as sound, held keys and dragging, and
 * ends with a button that opens the sheet route.
 */
import { router } from 'expo-router';
import { useRef } from 'react';
import type { View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { T } from '@/ui';
import { KitPage } from '../KitPage';
import { sheetOpener } from '../phone/sheetOpener';
import { Sound } from '../phone/Sound';
import { SystemServices } from '../phone/SystemServices';
import { CountedLines, DraggedList, HeldKey } from '../phone/Touches';

export default function Phone() {
  const opener = useRef<View>(null);
  const openSheet = () => {
    // Set before the push, so that code reading `sheetOpener` while the sheet opens finds this
    // button there already.
    sheetOpener.current = opener.current;
    router.push('/phone-sheet');
  };
  return (
    <KitPage title="What the phone offers">
      <SystemServices />
      <Sound />
      <HeldKey />
      <DraggedList />
      <CountedLines />
      <Pressable ref={opener} role="button" onPress={openSheet} style={{ paddingVertical: 12 }}>
        <T color="tintText">Open a sheet of the stack</T>
      </Pressable>
    </KitPage>
  );
}
