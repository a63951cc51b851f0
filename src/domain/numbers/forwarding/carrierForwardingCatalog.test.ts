/*
 * Guards the carrier catalog as data: unique ids and network codes, the order of its first rows,
 * and codes whose shape can be dialed. The totals are fixed, so adding or removing a row or a
 * network code means changing them here.
 */
import { carrierForwardingCatalog } from './carrierForwardingCatalog';

test('names each carrier, network code and alias once', () => {
  expect(new Set(carrierForwardingCatalog.map(({ id }) => id)).size).toBe(79);
  const networkCodes = carrierForwardingCatalog.flatMap(({ mccMncs }) => mccMncs);
  expect(networkCodes).toHaveLength(259);
  expect(new Set(networkCodes).size).toBe(259);
  // The country is part of the key, so carriers in two countries may share an alias; case doesn't
  // tell two apart.
  const names = carrierForwardingCatalog.flatMap(({ country, aliases }) =>
    aliases.map((alias) => `${country} ${alias.toLowerCase()}`),
  );
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
});

test('offers the first carriers of a country in a fixed order', () => {
  const first = (country: string) =>
    carrierForwardingCatalog.filter((row) => row.country === country).map(({ id }) => id);
  expect(first('GB').slice(0, 3)).toEqual(['uk-ee', 'uk-o2', 'uk-vodafone']);
  expect(first('CA').slice(0, 3)).toEqual(['ca-rogers', 'ca-bell', 'ca-telus']);
  expect(carrierForwardingCatalog[0]?.id).toBe('standard-gsm');
});

test('holds codes that can be dialed, and none where nothing is confirmed', () => {
  const faulty = carrierForwardingCatalog.flatMap(({ id, conditions, timer }) => {
    const codes = Object.values(conditions);
    const unconfirmed = codes.filter(({ evidence }) => evidence.startsWith('un'));
    // The timer is filled with 20 seconds first, so {number} must be the only placeholder left.
    const templates = [...codes.map(({ set }) => set), timer.set?.replace('{seconds}', '20')];
    const plain = codes.flatMap(({ remove, check }) => [remove, check]);
    // An unconfirmed condition may hold nothing but its evidence. The defaults '{number}' and '*'
    // take the place of codes that a row doesn't have, so a missing one passes.
    const sound =
      unconfirmed.every((condition) => Object.keys(condition).length === 1) &&
      templates.every((template = '{number}') => /^[0-9*#]*\{number\}[0-9*#]*$/.test(template)) &&
      plain.every((code = '*') => /^[0-9*#]+$/.test(code));
    return sound ? [] : [id];
  });
  expect(faulty).toEqual([]);
});
