/** The address of the page that the app runs in; a phone has none. */
export function pageAddress(): string | undefined {
  return undefined;
}

/** Changes the shown address without leaving the page, nor a step to go back to. */
export function replacePageAddress(_address: string): void {}
