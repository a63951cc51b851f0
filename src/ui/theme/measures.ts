export const space = { xxs: 2, xs: 4, sm: 8, md: 12, lg: 16, xl: 20, xxl: 24, xxxl: 32 };

export const radius = {
  control: 20,
  cell: 16,
  card: 24,
  sheet: 28,
  sheetFloating: 28,
  turn: 20,
  segmentOuter: 16,
  segmentInner: 4,
  tile: 12,
  choice: 16,
  choiceChosen: 28,
  capsule: 999,
  avatar: 999,
};

export const elevation = {
  light: { raised: '0px 1px 2px rgba(0,0,0,0.18), 0px 2px 6px 2px rgba(0,0,0,0.08)' },
  dark: { raised: '0px 1px 3px rgba(0,0,0,0.5), 0px 4px 10px 3px rgba(0,0,0,0.3)' },
};

/** Alphas laid over, or given to, content by its state. */
export const stateLayer = {
  hover: 0.08,
  focus: 0.1,
  pressed: 0.1,
  dragged: 0.16,
  disabledContent: 0.38,
  disabledContainer: 0.12,
};

/** The smallest edge of a touchable area. */
export const touchTarget = 48;
