/*
 * Turns single key presses in a terminal into calls and texts for the first of `people`. One
 * listener looks the key up in a table, runs its action on the sandbox and prints either what
 * happened or why it was refused. The same table supplies the greeting's lines, so a key added
 * there is announced as well.
 */
import { contacts } from './demo/cast';
import type { Service } from './endpoint';
import { IncomingCall, receiveCall } from './endpoints/calls/incoming';
import { people } from './people';
import { phoneOf } from './phone';
import { receiveText } from './textCarrier';

type Key = { tells: string; act(sandbox: Service): void };

const { elena, tom } = contacts;
const owner = people[0].name.split(' ')[0];
const ownerOf = (sandbox: Service) => sandbox.account(people[0].id);

function ring(sandbox: Service, wish: object): void {
  receiveCall(sandbox, ownerOf(sandbox), IncomingCall.parse({ ...wish, wordByWord: true }));
}

const keys: Record<string, Key> = {
  s: {
    tells: 'Dana from Ridgeway Cycles calls',
    act: (sandbox) => ring(sandbox, { ask: true }),
  },
  c: {
    tells: `${elena.name} calls`,
    act: (sandbox) => ring(sandbox, { from: elena.number, known: true }),
  },
  t: {
    tells: `${tom.name} texts ${owner}`,
    act(sandbox) {
      const owner = ownerOf(sandbox);
      const lineId = [...phoneOf(owner).lines.values()].find(({ sms }) => sms)?.id ?? '';
      const text = 'A parcel came for you. I’m home all evening if you want to pick it up.';
      receiveText(owner, { lineId, from: tom.number, text });
    },
  },
};

/**
 * Lets single keys in the terminal make something happen to the demo's owner. Gives the lines of
 * the greeting that name them, or none where nobody can press any.
 */
export function startTerminalKeys(
  currentSandbox: () => Service,
  input: NodeJS.ReadStream = process.stdin,
): string[] {
  if (!input.isTTY) return [];
  input.setRawMode(true);
  input.on('data', (pressed) => {
    const name = String(pressed).toLowerCase();
    // In raw mode Ctrl-C is a key like any other.
    if (name === '\u0003') process.exit(0);
    // A chunk can hold more than one character, as after a paste. `hasOwn` keeps an inherited name
    // such as `constructor` from counting as a key.
    const key = Object.hasOwn(keys, name) ? keys[name] : undefined;
    // An error that left the listener would end the process; caught, it is printed and the keys go
    // on working.
    try {
      // Asked for at each press, because a restart in `start.ts` replaces the sandbox while this
      // listener stays.
      key?.act(currentSandbox());
      if (key) console.log(`${name}  ${key.tells}`);
    } catch (refusal) {
      console.log(`${name}  ${refusal instanceof Error ? refusal.message : refusal}`);
    }
  });
  return [
    '',
    `Once ${owner} is signed in, press a key here:`,
    ...Object.entries(keys).map(([name, { tells }]) => `  ${name}  ${tells}`),
  ];
}
