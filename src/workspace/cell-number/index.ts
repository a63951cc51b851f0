export { canonicalCellNumber } from './cellForm';
export { cellService } from './cellService';
export { codeWaitNotice, deliveryMessages } from './cellVerification';
export { cellCountry, useCellNumber, type CellNumber } from './useCellNumber';
