/** The display face: one family with every weight, or a family for each. */
export const fontFamily = {
  googleSansFlex: 'GoogleSansFlex',
  googleSansFlexByWeight: {
    400: 'GoogleSansFlex-Regular',
    500: 'GoogleSansFlex-Medium',
    600: 'GoogleSansFlex-SemiBold',
    700: 'GoogleSansFlex-Bold',
  },
} as const;

type Weight = keyof typeof fontFamily.googleSansFlexByWeight;

const files = './node_modules/@expo-google-fonts/google-sans-flex';

export const googleSansFlexFiles: Record<Weight, string> = {
  400: `${files}/400Regular/GoogleSansFlex_400Regular.ttf`,
  500: `${files}/500Medium/GoogleSansFlex_500Medium.ttf`,
  600: `${files}/600SemiBold/GoogleSansFlex_600SemiBold.ttf`,
  700: `${files}/700Bold/GoogleSansFlex_700Bold.ttf`,
};

const definitions = Object.entries(googleSansFlexFiles).map(([weight, path]) => ({
  path,
  weight: Number(weight),
}));

/** The families as the app's build registers them on the phone. */
export const registeredFonts = [
  { fontFamily: fontFamily.googleSansFlex, fontDefinitions: definitions },
  ...definitions.map((definition) => ({
    fontFamily: fontFamily.googleSansFlexByWeight[definition.weight as Weight],
    fontDefinitions: [definition],
  })),
];
