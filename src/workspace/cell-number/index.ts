export { canonicalCellNumber } from './cellForm';
export { cellService } from './cellService';
export { deliveryMessages } from './cellVerification';
export { useCellNumber, type CellNumber } from './useCellNumber';
