export type HomeColumns = { split: boolean; recentsWidth: number; detailWidth: number };

/** How a window's width is shared between a list and what is chosen in it. */
export function homeColumns(width: number): HomeColumns {
  const split = width >= 680;
  const recentsWidth = split ? Math.min(360, Math.round(width * 0.42)) : 0;
  return { split, recentsWidth, detailWidth: width - recentsWidth };
}
