/**
 * For Babel: `import { a, b } from '@/domain'` becomes one import from '@/domain#a' and one from
 * '@/domain#b'. It reads no other file, so what the bundler has kept of its work never goes stale.
 */
module.exports = function importEachName({ types }) {
  function split(statement) {
    const { source, specifiers = [] } = statement;
    const isNamed = specifiers.length > 0 && specifiers.every(nameOf);
    if (!isNamed || !source?.value.startsWith('@/') || isType(statement)) return statement;
    return specifiers
      .filter((specifier) => !isType(specifier))
      .map((specifier) => ({
        ...statement,
        specifiers: [specifier],
        source: types.stringLiteral(`${source.value}#${nameOf(specifier)}`),
      }));
  }

  return {
    visitor: {
      Program(program) {
        program.node.body = program.node.body.flatMap(split);
        program.scope.crawl();
      },
    },
  };
};

/** The name in the other module, whether it is imported or passed on. */
const nameOf = ({ type, imported, local }) => (type === 'ExportSpecifier' ? local : imported)?.name;

const isType = ({ importKind, exportKind }) => importKind === 'type' || exportKind === 'type';
