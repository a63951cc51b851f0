import { GoogleSansFlex_400Regular } from '@expo-google-fonts/google-sans-flex/400Regular';
import { GoogleSansFlex_500Medium } from '@expo-google-fonts/google-sans-flex/500Medium';
import { FontDisplay, loadAsync } from 'expo-font';
import type * as Phone from './displayFace';

export const familiesHoldWeights = false;

/** Text shows in the system's face until the font is there, and keeps it when that fails. */
export const loadDisplayFace: typeof Phone.loadDisplayFace = (families) => {
  loadAsync({
    [families[400]]: { uri: GoogleSansFlex_400Regular, display: FontDisplay.SWAP },
    [families[500]]: { uri: GoogleSansFlex_500Medium, display: FontDisplay.SWAP },
  }).catch(() => {});
};
