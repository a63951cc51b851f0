const namedTypes = [
  'Error',
  'TypeError',
  'RangeError',
  'ReferenceError',
  'SyntaxError',
  'UnhandledRejection',
  'BrowserError',
  'ScriptError',
  'ResizeObserverError',
];

/** The app's source files, its bundle and the compiled script; no other file's name is sent. */
const ownCodeFile = /^[A-Za-z0-9_.-]+\.(?:tsx?|jsx?|bundle|hbc)$/;
const codeName = /^[A-Za-z0-9_.$<>]{1,100}$/;

type Fields = Readonly<Record<string, unknown>>;

/** What an exception report may say: the kind of each error and where in our code it arose. */
export function reducedExceptionList(list: unknown): Fields[] {
  return listed(list).slice(0, 5).map(reducedException);
}

function reducedException(entry: unknown): Fields {
  const { type, stacktrace } = fieldsOf(entry);
  return {
    type: namedTypes.includes(type as string) ? type : 'Error',
    value: 'Application exception (message omitted)',
    stacktrace: { frames: listed(fieldsOf(stacktrace).frames).slice(-40).map(reducedFrame) },
  };
}

function reducedFrame(frame: unknown): Fields {
  const { filename, function: name, lineno, colno } = fieldsOf(frame);
  const file = typeof filename === 'string' ? fileOf(filename) : '';
  return {
    ...(ownCodeFile.test(file) && { filename: file }),
    ...(typeof name === 'string' && codeName.test(name) && { function: name }),
    ...(typeof lineno === 'number' && { lineno }),
    ...(typeof colno === 'number' && { colno }),
  };
}

/** A path's or an address's last part, without query and fragment. */
const fileOf = (path: string) => path.split(/[?#]/, 1)[0]!.split('/').at(-1)!;

const listed = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

const fieldsOf = (value: unknown): Fields =>
  typeof value === 'object' && value !== null ? (value as Fields) : {};
