/** Dialing a number, and asking the assistant to call one. */
export { AssistantCallButton } from './assistant-call/AssistantCallButton';
export { destinationCountryLabel, dialingCountries } from './countries/dialingCountries';
export { AndroidKeypadSheet } from './keypad/AndroidKeypadSheet';
export { SheetRoute } from './sheet-route/SheetRoute';
