import { Tabs } from 'expo-router/js-tabs';
import { useReducedMotion } from '@/ui';
import { sectionFocused } from '@/ui/stacks';
import { sectionOptions } from './sectionTransition';

const sections = ['inbox', 'contacts', 'keypad', 'search'];

export const sectionsSettings = { anchor: 'inbox' };

/** The four sections. Their screens lead from one to another, so there is no bar to choose from. */
export function AndroidSections() {
  const reducedMotion = useReducedMotion();
  return (
    <Tabs
      backBehavior="initialRoute"
      tabBar={noBar}
      screenOptions={({ route }) => sectionOptions(route.name, reducedMotion)}
      screenListeners={{ focus: sectionFocused }}
    >
      {sections.map((name) => (
        <Tabs.Screen key={name} name={name} />
      ))}
    </Tabs>
  );
}

const noBar = () => null;
