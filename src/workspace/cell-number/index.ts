export { cellService } from './cellService';
export { useCellNumber, type CellNumber } from './useCellNumber';
