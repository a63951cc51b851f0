import { createElement, type ComponentType, type PropsWithChildren } from 'react';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';

export { act };

type Options<Props> = { props?: Props; wrapper?: ComponentType<PropsWithChildren> };

/** Runs a hook in plain Node. `current` is what it gave at its latest drawing. */
export function renderHook<Value, Props = undefined>(
  useHook: (props: Props) => Value,
  { props, wrapper }: Options<Props> = {},
) {
  let renderer!: ReactTestRenderer;
  const hook = {
    current: undefined as Value,
    drawings: 0,
    rerender: (next: Props) => atOnce(() => renderer.update(tree(next))),
    unmount: () => atOnce(() => renderer.unmount()),
  };
  function Host({ given }: { given: Props }) {
    hook.current = useHook(given);
    hook.drawings += 1;
    return null;
  }
  const tree = (given: Props) => {
    const host = createElement(Host, { given });
    return wrapper ? createElement(wrapper, null, host) : host;
  };
  atOnce(() => (renderer = create(tree(props as Props))));
  return hook;
}

/** Draws before it returns. Outside of it, React draws by itself as it does in the app. */
function atOnce(change: () => unknown): void {
  const quiet = jest.spyOn(console, 'error').mockImplementation(() => {});
  try {
    act(() => void change());
  } finally {
    quiet.mockRestore();
  }
}

/** Lets promises run and React draw. It counts turns, not time, so a busy machine changes nothing. */
export async function settled(): Promise<void> {
  for (let turn = 0; turn < 20; turn += 1) await new Promise((resolve) => setImmediate(resolve));
}
