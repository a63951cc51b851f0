/* global afterEach, require */
const rendered = require('@testing-library/react-native/pure');
const { StyleSheet } = require('react-native');

/**
 * A browser lets the later of `flex` and `flexGrow` win, the phone always `flexGrow`: a view with
 * both may fill its place in the one and have no height in the other.
 */
function checkFlex(node) {
  if (!node || typeof node === 'string') return;
  const { flex, flexGrow } = StyleSheet.flatten(node.props.style) ?? {};
  if (flex != null && flexGrow != null && flex !== flexGrow) {
    throw new Error(`<${node.type}> is drawn with flex ${flex} and flexGrow ${flexGrow}.`);
  }
  node.children?.forEach(checkFlex);
}

/**
 * What the phone's view needs to become one of the screen's own. One that only lays out its children
 * is left out there, and with it what only it tells a screen reader: that its content is news, or what
 * a drawing means.
 */
function checkSpoken({ type, props }) {
  if (type !== 'View') return;
  const live = props.accessibilityLiveRegion ?? props['aria-live'] ?? 'off';
  const isLive = live !== 'off' && live !== 'none';
  if (!isLive && props.role !== 'img') return;
  const { backgroundColor, boxShadow, opacity } = StyleSheet.flatten(props.style) ?? {};
  if (props.collapsable === false || props.accessible || props.testID) return;
  if (backgroundColor || boxShadow || (opacity ?? 1) !== 1) return;
  throw new Error(
    isLive
      ? 'A live region that draws nothing itself is lost on the phone: use a LiveView.'
      : 'The name of an image that draws nothing itself is lost on the phone: collapsable={false}.',
  );
}

/** A text outside of a `T` has no type of ours; an empty one is only complained about in a browser. */
function checkTexts({ type, props }) {
  if (type !== 'View') return;
  const text = [props.children].flat(Infinity).find((child) => typeof child === 'string');
  if (text !== undefined) {
    const name = props.testID ?? props['aria-label'] ?? props.accessibilityLabel ?? '';
    throw new Error(`<View> ${name} holds the text "${text}", which belongs in a T.`);
  }
}

afterEach(() => {
  // Each rendering makes the screen anew, so it can't be taken out once.
  const { screen } = rendered;
  if (screen.isDetached) return;
  [screen.toJSON()].flat().forEach(checkFlex);
  const elements = screen.UNSAFE_root.findAll(() => true);
  elements.forEach(checkTexts);
  elements.forEach(checkSpoken);
});
