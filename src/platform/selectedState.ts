/** How a button says that it is the chosen one. */
export const selectedState = (selected: boolean): object => ({ 'aria-selected': selected });
