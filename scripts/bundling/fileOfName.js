const { readFileSync } = require('node:fs');
const { basename } = require('node:path');

const PASSED_ON = /^export (?:\*|\{([^}]*)\}) from '([^']+)'/gm;

/**
 * The file that an exported name comes from, through any number of indexes. `resolve` finds the file
 * that another one means by a path. An index that makes or renames the name is its file.
 */
function fileOfName(file, name, resolve) {
  if (basename(file) !== 'index.ts') return file;
  return passedOnFrom(file, name, resolve) ?? file;
}

function passedOnFrom(index, name, resolve) {
  for (const [, listed, path] of readFileSync(index, 'utf8').matchAll(PASSED_ON)) {
    if (listed === undefined) {
      const found = passedOnFrom(resolve(index, path), name, resolve);
      if (found) return found;
    } else if (listed.includes(name)) {
      const names = listed.split(',').map((one) => one.trim());
      if (names.includes(name)) return fileOfName(resolve(index, path), name, resolve);
      if (names.some((one) => one.endsWith(` as ${name}`))) return index;
    }
  }
  return undefined;
}

module.exports = { fileOfName };
