// Only a service runs this, never the app.

/** The states and provinces by which numbers can be searched, each with its postal code. */

export const usNumberStates: readonly (readonly [code: string, name: string])[] = [
  ['', 'All states'],
  ['AL', 'Alabama'],
  ['AK', 'Alaska'],
  ['AZ', 'Arizona'],
  ['AR', 'Arkansas'],
  ['CA', 'California'],
  ['CO', 'Colorado'],
  ['CT', 'Connecticut'],
  ['DE', 'Delaware'],
  ['DC', 'District of Columbia'],
  ['FL', 'Florida'],
  ['GA', 'Georgia'],
  ['HI', 'Hawaii'],
  ['ID', 'Idaho'],
  ['IL', 'Illinois'],
  ['IN', 'Indiana'],
  ['IA', 'Iowa'],
  ['KS', 'Kansas'],
  ['KY', 'Kentucky'],
  ['LA', 'Louisiana'],
  ['ME', 'Maine'],
  ['MD', 'Maryland'],
  ['MA', 'Massachusetts'],
  ['MI', 'Michigan'],
  ['MN', 'Minnesota'],
  ['MS', 'Mississippi'],
  ['MO', 'Missouri'],
  ['MT', 'Montana'],
  ['NE', 'Nebraska'],
  ['NV', 'Nevada'],
  ['NH', 'New Hampshire'],
  ['NJ', 'New Jersey'],
  ['NM', 'New Mexico'],
  ['NY', 'New York'],
  ['NC', 'North Carolina'],
  ['ND', 'North Dakota'],
  ['OH', 'Ohio'],
  ['OK', 'Oklahoma'],
  ['OR', 'Oregon'],
  ['PA', 'Pennsylvania'],
  ['RI', 'Rhode Island'],
  ['SC', 'South Carolina'],
  ['SD', 'South Dakota'],
  ['TN', 'Tennessee'],
  ['TX', 'Texas'],
  ['UT', 'Utah'],
  ['VT', 'Vermont'],
  ['VA', 'Virginia'],
  ['WA', 'Washington'],
  ['WV', 'West Virginia'],
  ['WI', 'Wisconsin'],
  ['WY', 'Wyoming'],
];

/**
 * Unlike the US list, this one has no entry with an empty code, so "All states" finds nothing for
 * Canada.
 */
const canadianProvinces: typeof usNumberStates = [
  ['AB', 'Alberta'],
  ['BC', 'British Columbia'],
  ['MB', 'Manitoba'],
  ['NB', 'New Brunswick'],
  ['NL', 'Newfoundland and Labrador'],
  ['NS', 'Nova Scotia'],
  ['NT', 'Northwest Territories'],
  ['NU', 'Nunavut'],
  ['ON', 'Ontario'],
  ['PE', 'Prince Edward Island'],
  ['QC', 'Quebec'],
  ['SK', 'Saskatchewan'],
  ['YT', 'Yukon'],
];

/** The code of a state that is named by its code or its whole name. */
export function normalizeNumberState(country: string, text?: string): string | undefined {
  // Trimming and upper case make the comparison ignore case and outer spaces: " new york " becomes
  // NEW YORK and gives NY.
  const wanted = text?.trim().toUpperCase();
  // Blank text has to leave here, because it would otherwise equal the empty code of "All states"
  // and come back as an empty string.
  if (!wanted) return undefined;
  // Any other country gets an empty list, so its result is undefined whatever the text.
  const states = country === 'US' ? usNumberStates : country === 'CA' ? canadianProvinces : [];
  // Code or name must match in full; part of a name finds nothing. An empty string as the result
  // means all states and undefined means no match, so a caller that tests only for truthiness
  // loses the difference.
  return states.find(([code, name]) => code === wanted || name.toUpperCase() === wanted)?.[0];
}
