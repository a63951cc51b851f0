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
 * The phone leaves out a view that only lays out its children, and with it the name of a drawing. One
 * that has a background and nothing else is there, but its children stand beside it: to a live region
 * nothing happens in it.
 */
function checkSpoken({ type, props }) {
  if (type !== 'View') return;
  const live = props.accessibilityLiveRegion ?? props['aria-live'] ?? 'off';
  const isLive = live !== 'off' && live !== 'none';
  if (!isLive && props.role !== 'img') return;
  const { backgroundColor, opacity } = StyleSheet.flatten(props.style) ?? {};
  if (props.collapsable === false || props.accessible || (opacity ?? 1) !== 1) return;
  if (isLive) throw new Error('A live region is lost on the phone: use a LiveView.');
  if (!backgroundColor) {
    throw new Error('The name of a drawing is lost on the phone: collapsable={false}.');
  }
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
