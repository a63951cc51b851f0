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

export const googleSansFlexFiles: Record<Weight, string> = {
  400: './assets/fonts/GoogleSansFlex-Regular.ttf',
  500: './assets/fonts/GoogleSansFlex-Medium.ttf',
  600: './assets/fonts/GoogleSansFlex-SemiBold.ttf',
  700: './assets/fonts/GoogleSansFlex-Bold.ttf',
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
