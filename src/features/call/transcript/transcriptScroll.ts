export type TranscriptScrollConfiguration = {
  requestFrame(callback: () => void): number;
  cancelFrame(handle: number): void;
  enabled(): boolean;
  /** False when there is no view to scroll. */
  scrollToEnd(animated: boolean): boolean;
  onReadingChange?(reading: boolean): void;
};

export type ScrollMeasures = { offset: number; content: number; viewport: number };

/** Within a line of the end, a list counts as being at its end. */
const AT_THE_END = 24;
/** Less than this is rounding, not movement. */
const SLACK = 2;
/** A farther way to the end is jumped: gliding it would only be a blur. */
const MOST_VIEWPORTS_GLIDED = 2;
const VIEWPORTS_DRAWN_AHEAD = 2;

/**
 * Keeps a transcript at its newest words, until its reader goes back to earlier ones. Nothing moves
 * under a finger, and only the reader or a return to the app ends their reading.
 */
export function createTranscriptScroll(first: TranscriptScrollConfiguration) {
  let configuration = first;
  const measures: ScrollMeasures = { offset: 0, content: 0, viewport: 0 };
  let active = false;
  let hasSettled = false;
  let reading = false;
  let touching = false;
  let frame: number | undefined;

  const wayToEnd = () => measures.content - measures.viewport - measures.offset;

  function setReading(next: boolean) {
    if (reading === next) return;
    reading = next;
    configuration.onReadingChange?.(next);
  }

  function holdStill() {
    if (frame !== undefined) configuration.cancelFrame(frame);
    frame = undefined;
  }

  function follow(glide: boolean) {
    holdStill();
    if (!active || reading || touching || !configuration.enabled()) return;
    frame = configuration.requestFrame(() => {
      frame = undefined;
      configuration.scrollToEnd(glide && wayToEnd() <= MOST_VIEWPORTS_GLIDED * measures.viewport);
    });
  }

  /** Earlier turns move the offset as they are drawn, maybe before their height is reported. */
  function scrolled(offset: number, content = measures.content) {
    const wentBack = offset < measures.offset - (touching ? 0 : SLACK);
    Object.assign(measures, { offset, content });
    if (wayToEnd() <= AT_THE_END) return setReading(false);
    // A screen reader scrolls without a touch; but so does a list whose first rows are being measured.
    if (!wentBack || !(touching || hasSettled)) return;
    holdStill();
    setReading(true);
  }

  function resized(change: Partial<ScrollMeasures>, glide: boolean) {
    Object.assign(measures, change);
    if (wayToEnd() <= AT_THE_END) setReading(false);
    follow(glide);
  }

  function returnToEnd(glide: boolean) {
    touching = false;
    setReading(false);
    follow(glide);
  }

  return {
    measures,
    isReading: () => reading,
    configure(next: TranscriptScrollConfiguration) {
      configuration = next;
      follow(false);
    },
    reset() {
      holdStill();
      touching = false;
      setReading(false);
    },
    activate() {
      active = true;
      follow(false);
    },
    /** The first rows have found their places: from now on growth is new words. */
    settled() {
      hasSettled = true;
      follow(false);
    },
    resumed: () => returnToEnd(false),
    jumpToLatest: () => returnToEnd(true),
    viewportChanged: (viewport: number) => resized({ viewport }, false),
    contentChanged: (content: number, live: boolean) => resized({ content }, live && hasSettled),
    touchStarted() {
      touching = true;
      holdStill();
    },
    scrolled,
    touchEnded(offset: number, content?: number) {
      scrolled(offset, content);
      touching = false;
      follow(true);
    },
    dispose() {
      active = false;
      holdStill();
    },
  };
}

/** Where words are hidden. A list that follows is taken to be at its end, also on its way there. */
export function hiddenEdges({ offset, content, viewport }: ScrollMeasures, reading: boolean) {
  const overflow = content - viewport;
  return {
    above: (reading ? offset : overflow) > SLACK,
    below: reading && overflow - offset > SLACK,
  };
}

/** Whether earlier turns should be drawn now, so that the reader never meets the list's start. */
export function nearsStart({ offset, content, viewport }: ScrollMeasures, reading: boolean) {
  return content > 0 && (reading ? offset : content - viewport) < VIEWPORTS_DRAWN_AHEAD * viewport;
}
