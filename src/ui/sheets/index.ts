export { ActionMenu, type ActionMenuProps, type MenuAction } from './ActionMenu';
export { MaterialSheet, type MaterialSheetProps } from './MaterialSheet';
export { ModalBottomSheet, type ModalBottomSheetProps } from './ModalBottomSheet';
export { Sheet, type SheetProps } from './Sheet';
export { SheetChoiceScope, useSheetItem, type SheetItemChoice } from './SheetChoiceScope';
export { SheetItem, type SheetItemProps } from './SheetItem';
export { SheetList, SheetScroller } from './SheetScroller';
export { useRetained } from './useRetained';
export { useSheetExit, type SheetHandle } from './useSheetExit';
