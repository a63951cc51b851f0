/*
 * Gives each stage its title and counter; the counter follows the order of `forwardStages`, so
 * reordering that list renumbers the pages.
 */
import { forwardStages, type ForwardStage } from '../progress/setupProgress';

export const stageTitles: Record<ForwardStage, string> = {
  what: 'What forwards',
  before: 'Before you start',
  codes: 'Turn it on',
  test: 'Test it',
};

export const stageEyebrow = (stage: ForwardStage) =>
  `Forwarding · ${forwardStages.indexOf(stage) + 1} of ${forwardStages.length}`;
