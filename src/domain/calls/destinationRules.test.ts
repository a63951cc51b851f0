/*
 * These tests fix how typed numbers are sorted and read: emergency and short numbers are
 * recognised, others are normalized with an optional country, partial input is shaped for display,
 * and numbers that cost extra are refused. Several tables check two functions on the same text, so
 * that their answers cannot drift apart.
 */
import {
  callDestination,
  formatDialInput,
  isEmergencyNumber,
  isSystemDialerNumber,
  normalizeDestination,
  premiumRateDestination,
} from './destinationRules';

const emergency = 'Use the system Vuvov app for an emergency call.';
const international = 'Enter an international number beginning with + and a country code.';
const unsupported = 'This is not a valid supported international phone number.';

test.each([
  ['911', true],
  [' 112 ', true],
  ['+911', true],
  ['(999)', true],
  ['9-1-1', true],
  ['1.1.2', true],
  ['08', true],
  ['8', false],
  ['0800', false],
  ['9110', false],
  ['911a', false],
])('%j as an emergency number: %s', (text, expected) => {
  expect(isEmergencyNumber(text)).toBe(expected);
  // An emergency number must be refused for normal calling and come back from formatting
  // untouched, so " 112 " even keeps its spaces.
  if (expected) {
    expect(() => normalizeDestination(text, 'US')).toThrow(emergency);
    expect(formatDialInput(text, 'US')).toBe(text);
  }
});

// Separators and other scripts' digits are accepted, as the third case is 100 in Arabic-Indic
// digits. A plus sign alone does not decide: "+911" qualifies, "+39" does not.
test.each([
  ['100', true],
  [' 1-9-0 ', true],
  ['\u0661\u0660\u0660', true],
  ['+911', true],
  ['08', true],
  ['1', false],
  ['+39', false],
  ['1234', false],
  ['*21', false],
])('%j is for the phone itself to call: %s', (text, expected) => {
  expect(isSystemDialerNumber(text)).toBe(expected);
});

// An unknown country such as "XX" is treated like none, so a national number then asks for the
// international form. Input that has a country code but is no valid number gets the other message.
test.each([
  ['911a', 'US', international],
  ['', 'US', international],
  ['  ', 'US', international],
  ['020 7946 0018', undefined, international],
  ['020 7946 0018', 'XX', international],
  ['+44 20 7946 0018 ext. 5', undefined, international],
  ['+44 20 7946', undefined, unsupported],
  ['+1 213 373 42 53 99', undefined, unsupported],
  // A satellite phone: a valid number of no region.
  ['+870 773 111 632', undefined, unsupported],
])('refuses %j of %s', (text, country, message) => {
  expect(() => normalizeDestination(text, country)).toThrow(message);
});

// The country only helps to read national numbers, in either letter case. A number with its own
// code overrides it, so +44 typed under "US" comes out as "GB".
test.each([
  ['020 7946 0018', 'gb', '+442079460018', 'GB'],
  [' +44 (20) 7946-0018 ', 'US', '+442079460018', 'GB'],
  ['213.373.4253', 'us', '+12133734253', 'US'],
])('reads %j of %s', (text, country, number, region) => {
  expect(normalizeDestination(text, country)).toEqual({ number, country: region });
});

// Unfinished numbers are grouped as far as they go, while short service numbers and text that
// cannot be dialled come back as typed.
test.each([
  ['2133734', 'us', '(213) 373-4'],
  ['+44 20', undefined, '+44 20'],
  ['190', 'US', '190'],
  ['abc', 'US', 'abc'],
  ['+', 'US', '+'],
  ['1+2', 'US', '1+2'],
])('shapes dial input %j of %s', (text, country, expected) => {
  expect(formatDialInput(text, country)).toBe(expected);
});

test.each([
  ['+19002345678', true],
  ['+448431234567', true],
  ['+12133734253', false],
  ['no number', false],
])('%s costs extra: %s', (number, expected) => {
  expect(premiumRateDestination(number)).toBe(expected);
  // The call is wrapped so that expect can run it and catch the error itself. Text that is no
  // number counts as costing nothing extra and passes here too.
  const call = () => callDestination(number);
  if (expected) {
    expect(call).toThrow('Calls to premium-rate or shared-cost numbers are not supported.');
  } else {
    expect(call).not.toThrow();
  }
});
