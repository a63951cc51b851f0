import { useEffect, useRef } from 'react';
import { View, type CellRendererProps, type LayoutChangeEvent } from 'react-native';

/**
 * A browser measures a row when its size changes, but not when it moves. The list then takes a gap
 * among the old places for its end, and draws all rows there are.
 */
export function ListCell({
  cellKey: _key,
  index,
  item: _item,
  onLayout,
  ...view
}: CellRendererProps<unknown>) {
  const cell = useRef<View>(null);
  const place = useRef(index);
  useEffect(() => {
    if (place.current === index) return;
    place.current = index;
    const element = cell.current as unknown as HTMLElement;
    const { offsetLeft: x, offsetTop: y, offsetWidth: width, offsetHeight: height } = element;
    onLayout?.({ nativeEvent: { layout: { x, y, width, height } } } as LayoutChangeEvent);
  }, [index, onLayout]);
  return <View {...view} ref={cell} onLayout={onLayout} />;
}
