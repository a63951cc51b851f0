import { screen } from '@testing-library/react-native';
import { getAnimatedStyle } from 'react-native-reanimated';

/** The animated style of the closest view around a text, as it is at this moment. */
export function motionAround(text: string) {
  let view = screen.getByText(text).parent;
  while (view && !view.props.jestAnimatedStyle) view = view.parent;
  return getAnimatedStyle(view as never);
}
