/*
 * Lays out the sections as tabs, without the navigator's own header.
 */
import { Tabs } from 'expo-router';

export function AndroidSections() {
  return <Tabs screenOptions={{ headerShown: false }} />;
}
