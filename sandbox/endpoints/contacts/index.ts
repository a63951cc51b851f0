/*
 * Joins the contact routes into two lists: what the app calls, and the switches with which a test
 * or a developer steers the sandbox.
 */
import { cloudContactEndpoints, cloudContactSwitches } from './cloudContacts';
import { contactLanguageEndpoints } from './contactLanguages';
import { savedContactEndpoints } from './savedContacts';
import { screeningEndpoints, screeningSwitches } from './screening';

export const contactEndpoints = [
  ...cloudContactEndpoints,
  ...contactLanguageEndpoints,
  ...savedContactEndpoints,
  ...screeningEndpoints,
];

export const contactSwitches = [...cloudContactSwitches, ...screeningSwitches];
