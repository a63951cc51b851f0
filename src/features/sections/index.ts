export { ContactsFrame, NativeContentInset } from './frames';
export { NativeWorkspaceLoading } from './NativeWorkspaceLoading';
export { manageNumbersHeaderRight, useSectionOptions } from './sectionOptions';
export { nativeWorkspacePresentation } from './sectionPresentation';
export { useFullScreenCalling } from './useFullScreenCalling';
