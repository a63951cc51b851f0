export { Card, Row, Section, WarnBanner } from './boxes';
export { CodeLine, CodeWell } from './codes';
export { look, platform } from './look';
export { CheckCircle, RowGlyph, StatusChip } from './marks';
export { Footnote, OptionalText, RowText, TextLink } from './texts';
