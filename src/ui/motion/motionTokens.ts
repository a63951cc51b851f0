const spring = (stiffness: number, dampingRatio: number) => ({
  stiffness,
  damping: 2 * dampingRatio * Math.sqrt(stiffness),
  mass: 1,
});

/** The stiffness of a spring that swings once in so many seconds. */
const stiffnessOf = (period: number) => ((2 * Math.PI) / period) ** 2;

const otherPlatforms = {
  standard: spring(stiffnessOf(0.5), 0.85),
  gentle: spring(stiffnessOf(0.5), 1),
  expressive: spring(stiffnessOf(0.5), 0.7),
  effects: spring(stiffnessOf(0.5), 1),
  press: spring(stiffnessOf(0.25), 1),
};

/** How everything in the app moves: lengths in milliseconds, and springs. */
export const motionTokens = {
  duration: { instant: 100, quick: 200, standard: 300, emphasized: 500 },
  spring: {
    android: {
      /** Entrances, and content that settles into place. */
      standard: spring(380, 0.8),
      gentle: spring(200, 0.8),
      /** Shapes that change, pops and choices. */
      expressive: spring(800, 0.6),
      /** Opacity and colour. */
      effects: spring(1600, 1),
      press: spring(1400, 1),
    },
    ios: otherPlatforms,
    web: otherPlatforms,
  },
};
