export * from './homeColumns';
export { ScreenPlaceholder } from './ScreenPlaceholder';
export { SheetHeader } from './SheetHeader';
