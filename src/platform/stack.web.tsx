import { router, Stack as PlainStack } from 'expo-router';
import type { NativeStackNavigationOptions } from 'expo-router/native-stack';
import { useEffect, useEffectEvent, type ComponentProps, type ReactNode } from 'react';
import { FormSheet } from './simulated/FormSheet';
import { onSystemBack } from './systemBack';

type StackProps = ComponentProps<typeof PlainStack>;
type Options = NativeStackNavigationOptions & { formSheet?: NativeStackNavigationOptions };

// On a phone the router hears the back button, after everyone else.
onSystemBack(() => {
  if (!router.canGoBack()) return false;
  router.back();
  return true;
});

/** The router's stack in a browser draws a form sheet as a whole page, and reports no transitions. */
export function Stack({ screenOptions, unstable_nativeProps, ...stack }: StackProps) {
  const onFinish = unstable_nativeProps?.onFinishTransitioning as (() => void) | undefined;
  return (
    <PlainStack
      {...stack}
      screenOptions={(screen) =>
        inBrowser(typeof screenOptions === 'function' ? screenOptions(screen) : screenOptions)
      }
      screenLayout={({ options, navigation, children }) => {
        const { formSheet, title } = options as Options;
        const close = () => (navigation.canGoBack() ? navigation.goBack() : router.replace('/'));
        return (
          <Transition onFinish={onFinish}>
            {formSheet ? (
              <FormSheet options={formSheet} label={title} onClose={close}>
                {children}
              </FormSheet>
            ) : (
              children
            )}
          </Transition>
        );
      }}
    />
  );
}

Stack.Screen = PlainStack.Screen;

/** Only a see-through screen leaves the one beneath it in sight. */
function inBrowser(options: NativeStackNavigationOptions = {}): Options {
  if (options.presentation !== 'formSheet') return options;
  return {
    ...options,
    presentation: 'transparentModal',
    contentStyle: { backgroundColor: 'transparent' },
    formSheet: options,
  };
}

/** Screens come and go at once here, so a transition is over with the next frame. */
function Transition({ onFinish, children }: { onFinish?: () => void; children: ReactNode }) {
  const finished = useEffectEvent(() => onFinish?.());
  useEffect(() => {
    const finishSoon = () => void requestAnimationFrame(() => finished());
    finishSoon();
    return finishSoon;
  }, []);
  return children;
}
