export { homeColumns } from './homeColumns';
export { ScreenPlaceholder } from './ScreenPlaceholder';
export { SheetHeader } from './SheetHeader';
export { KeyboardSticky, ThreadComposerDock, threadScroll } from './keyboardDocking';
