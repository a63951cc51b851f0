/** How a line is marked, named and chosen, wherever a call or a text is shown or begun. */
export { CallingLinePicker } from './CallingLinePicker';
export { LineBadge } from './LineBadge';
export { LineChip } from './LineChip';
export {
  lineChoices,
  useLineAccount,
  useLineChoices,
  type LineAccount,
  type LineChoice,
} from './lineChoices';
export { ComposeLineMark, lineIcon, LineMarkGlyph } from './LineMarkGlyph';
export { LineSelector } from './LineSelector';
