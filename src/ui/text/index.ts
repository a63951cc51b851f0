export { DynamicText } from './DynamicText';
export { DynamicTextInput } from './DynamicTextInput';
export { Footnote } from './Footnote';
export { Icon } from './Icon';
export { Pill, type PillProps, type PillTone } from './Pill';
export { posterCard, Surface, type SurfaceProps, type SurfaceTone } from './Surface';
export { T, type ThemedTextProps } from './T';
export { TextFieldFrame } from './TextFieldFrame';
export { spokenAs } from './spokenAs';
