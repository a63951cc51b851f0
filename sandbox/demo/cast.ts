/**
 * The people around Maya, an illustrator in Washington. All of them are invented, and their numbers
 * come from the ranges kept for fiction and examples.
 */

export type Character = {
  number: string;
  /** Absent for somebody who is not among the contacts. */
  name?: string;
  relationship?: string;
  organization?: string;
  note?: string;
  /** A second number. */
  home?: string;
};

/** Maya's contacts. Each has the id "contact-" and its key. */
export const contacts = {
  elena: { name: 'Elena Moretti', number: '+12025550119', relationship: 'Sister' },
  jonas: { name: 'Jonas Lindqvist', number: '+12025550192', relationship: 'Husband' },
  papa: {
    name: 'Papa',
    number: '+12025550112',
    home: '+12025550113',
    relationship: 'Father',
    note: 'Try the house first. Naps from one to three.',
  },
  tom: { name: 'Tom Okafor', number: '+12025550164', relationship: 'Neighbor' },
  nils: {
    name: 'Nils Berg',
    number: '+442079460312',
    relationship: 'Client',
    organization: 'Fjord & Fable Books',
  },
  zoe: {
    name: 'Zoë Álvarez',
    number: '+12025550133',
    relationship: 'Client',
    organization: 'Café Mirlo',
  },
  lucia: { name: 'Lucía Ferrándiz', number: '+34612345678', organization: 'Casa Almendro' },
  marta: { name: 'Marta Kowalska', number: '+12025550124', relationship: 'Astrid’s piano teacher' },
  dentist: { name: 'Harbor Dental', number: '+12025550127' },
  school: { name: 'Linden School', number: '+12025550138' },
  framer: { name: 'Oak & Glass Framing', number: '+12025550152' },
  sam: { name: 'Sam Rivera', number: '+12025550146', relationship: 'Friend' },
  samAgain: { name: 'Sam (climbing)', number: '+12025550146' },
} satisfies Record<string, Character>;

export const strangers = {
  courier: { number: '+12025550155' },
  hannah: { number: '+12025550158' },
  solarSeller: { number: '+12025550171' },
  spammer: { number: '+12025550172' },
  neighbor: { number: '+12025550177' },
  buyer: { number: '+12025550181' },
  lateBuyer: { number: '+12025550182' },
  landlord: { number: '+12025550183' },
  plumber: { number: '+12025550135' },
  coach: { number: '+12025550136' },
  festival: { number: '+12025550161' },
  museum: { number: '+12025550162' },
  printer: { number: '+12025550163' },
} satisfies Record<string, Character>;
