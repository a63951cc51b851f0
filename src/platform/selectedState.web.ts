/** In a browser only options and tabs can be selected; a button is pressed in. */
export const selectedState = (selected: boolean): object =>
  selected ? { 'aria-pressed': true } : {};
