/*
 * Joins the theme's font scale and the screen's pixel density into one value.
 */
import { PixelRatio } from 'react-native';
import { useFontScale } from '../theme';
import type { DisplayScale } from './actionMetrics';

export const useDisplayScale = (): DisplayScale => ({
  fontScale: useFontScale(),
  scale: PixelRatio.get(),
});
