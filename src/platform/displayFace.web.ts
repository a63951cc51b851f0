import { Asset } from 'expo-asset';
import type * as Phone from './displayFace';

const files = {
  400: require('../../assets/fonts/GoogleSansFlex-Regular.ttf'),
  500: require('../../assets/fonts/GoogleSansFlex-Medium.ttf'),
  600: require('../../assets/fonts/GoogleSansFlex-SemiBold.ttf'),
  700: require('../../assets/fonts/GoogleSansFlex-Bold.ttf'),
};

export const familiesHoldWeights = true;

/** The browser fetches a weight when a text first needs it, and shows the system's face meanwhile. */
export const declareDisplayFace: typeof Phone.declareDisplayFace = (family) => {
  for (const [weight, file] of Object.entries(files)) {
    const source = `url(${Asset.fromModule(file).uri})`;
    document.fonts.add(new FontFace(family, source, { weight, display: 'swap' }));
  }
};
