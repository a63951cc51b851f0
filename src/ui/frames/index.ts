export { homeColumns } from './homeColumns';
export { SheetHeader } from './SheetHeader';
export { KeyboardSticky, ThreadComposerDock, threadScroll } from './keyboardDocking';
