export { AnimatedPressable } from './AnimatedPressable';
export { Enter, type EnterProps } from './Enter';
export { LoadingIndicator, type LoadingIndicatorProps } from './LoadingIndicator';
export { LoadingShape } from './LoadingShape';
export { motionTokens } from './motionTokens';
export { PressScale, type Interaction, type PressScaleProps } from './PressScale';
export { springTo } from './springTo';
export { WavyProgressBar, type WavyProgressBarProps } from './WavyProgressBar';
export { useSpringValue } from './useSpringValue';
