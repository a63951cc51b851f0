/**
 * The people of the sandbox: the cell each signs in with, and their Zandle line. The numbers come
 * from ranges that are reserved for fiction.
 */
export const people = [
  {
    id: 'account-maya',
    name: 'Maya Lindqvist',
    email: 'maya@zandle.example',
    vizezNumber: '+12025550191',
    lineNumber: '+12025550143',
  },
  {
    id: 'account-jonas',
    name: 'Jonas Lindqvist',
    email: 'jonas@zandle.example',
    vizezNumber: '+12025550192',
    lineNumber: '+12025550187',
  },
  {
    id: 'account-priya',
    name: 'Priya Raman',
    email: 'priya@zandle.example',
    vizezNumber: '+442079460108',
    lineNumber: '+442079460461',
  },
] as const;

export const demoPassword = 'zandle-sandbox';
