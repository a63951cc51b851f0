import type { Character } from '../cast';

const list = (text: string) => text.trim().split(/\s+/);

const firstNames = list(`
  Aaron Abigail Adaeze Ahmed Aiko Alejandro Amélie Ananya Beatriz Bilal Björn Caleb Camille Chen
  Clara Daniel Deepa Dmitri Eleanor Émile Esther Fatima Felix Freya Gabriel Grace Hassan Helen Imani
  Isaac Jasmine Jin João Julia Karim Keisha Leo Łucja Malik Mei Miriam Nadia Noah Olivia Omar Paolo
  Quentin Rachel Rohan Rosa Søren Tariq Thea Uma Victor Wendy Ximena Yusuf Zainab`);

const lastNames = list(`
  Abbott Adeyemi Andersson Baker Bianchi Campbell Castillo Chaudhry Cohen Delgado Dubois Eriksen
  Fischer Flores García Greene Hoffman Huang Ibrahim Jackson Kaplan Kim Larsen Levy MacLeod Müller
  Nakamura Nguyen Novak O’Brien Ortiz Park Quist Reyes Rossi Schmidt Singh Sullivan Tanaka Usman
  Vasquez Walker Whitfield Xu Yilmaz Young Zieliński`);

const organizations = [
  'Birch Street Books',
  'Capitol Bikes',
  'Heron Magazine',
  'Kite & Key Toys',
  'Linden School',
  'Northlight Gallery',
  'Potomac Paper',
  'The Sunday Review',
];

/** Each has a hundred numbers for fiction; none of them is in the week or among the offers. */
const areas = list('301 240 703 571 410 443 212 646 215 267 804 919 773 213 612 615');

export const mostAcquaintances = areas.length * 100;

/** Two in three are contacts. The lists' lengths have no common factor, so no name comes twice. */
export function acquaintance(index: number): Character {
  const ending = String(Math.floor(index / areas.length)).padStart(2, '0');
  const number = `+1${areas[index % areas.length]}55501${ending}`;
  if (index % 3 === 2) return { number };
  const name = `${firstNames[index % firstNames.length]} ${lastNames[index % lastNames.length]}`;
  const organization = organizations[index % (organizations.length * 5)];
  return { number, name, ...(organization && { organization }) };
}
