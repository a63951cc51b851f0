/** The measures that bubbles and the timeline's rows share. */
export const threadMetrics = {
  fontSize: 16,
  lineHeight: 22,
  letterSpacing: 0.1,
  paddingHorizontal: 16,
  paddingTop: 10,
  paddingBottom: 10,
  radius: 20,
  tail: 6,
  maxWidth: 280,
  gap: 6,
  groupGap: 2,
  stampAbove: 14,
  stampBelow: 10,
  mediaRadius: 18,
  gutter: 16,
  pictureWidth: 240,
  pictureHeight: 180,
};

export const bubbleHeight = (lines: number) =>
  threadMetrics.paddingTop + threadMetrics.paddingBottom + threadMetrics.lineHeight * lines;

/** The owner's texts stand on the right. */
export const sideOf = (outgoing: boolean) => (outgoing ? 'flex-end' : 'flex-start');
