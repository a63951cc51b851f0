export { homeColumns } from './homeColumns';
export { SheetHeader } from './SheetHeader';
export { useFromTop } from './useFromTop';
export { KeyboardSticky, ThreadComposerDock, threadScroll } from './keyboardDocking';
