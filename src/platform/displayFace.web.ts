import { GoogleSansFlex_400Regular } from '@expo-google-fonts/google-sans-flex/400Regular';
import { GoogleSansFlex_500Medium } from '@expo-google-fonts/google-sans-flex/500Medium';
import { GoogleSansFlex_600SemiBold } from '@expo-google-fonts/google-sans-flex/600SemiBold';
import { GoogleSansFlex_700Bold } from '@expo-google-fonts/google-sans-flex/700Bold';
import { Asset } from 'expo-asset';
import type * as Phone from './displayFace';

const files = {
  400: GoogleSansFlex_400Regular,
  500: GoogleSansFlex_500Medium,
  600: GoogleSansFlex_600SemiBold,
  700: GoogleSansFlex_700Bold,
};

export const familiesHoldWeights = true;

/** The browser fetches a weight when a text first needs it, and shows the system's face meanwhile. */
export const declareDisplayFace: typeof Phone.declareDisplayFace = (family) => {
  for (const [weight, file] of Object.entries(files)) {
    const source = `url(${Asset.fromModule(file).uri})`;
    document.fonts.add(new FontFace(family, source, { weight, display: 'swap' }));
  }
};
