import {
  createContext,
  useContext,
  useLayoutEffect,
  useMemo,
  useRef,
  type PropsWithChildren,
} from 'react';

/** Tells a save whether the account it began in is still shown. Once it isn't, it never is again. */
export type SettingSaveScope = {
  key: string;
  /** What the device keeps for that account goes by it. */
  workspaceIdentity: string;
  isCurrent(): boolean;
};

export function useScopeOf(accountId: string, workspaceIdentity: string): SettingSaveScope {
  const token = useMemo(
    () => ({ key: JSON.stringify([accountId, workspaceIdentity]) }),
    [accountId, workspaceIdentity],
  );
  const inForce = useRef<object | null>(token);
  useLayoutEffect(() => {
    inForce.current = token;
    return () => {
      inForce.current = null;
    };
  }, [token]);
  return useMemo(
    () => ({ key: token.key, workspaceIdentity, isCurrent: () => inForce.current === token }),
    [token, workspaceIdentity],
  );
}

const ScopeContext = createContext<SettingSaveScope>({
  key: 'standalone-settings',
  workspaceIdentity: '',
  isCurrent: () => true,
});

export function SettingSaveScopeProvider({
  accountId,
  workspaceIdentity,
  children,
}: PropsWithChildren<{ accountId: string; workspaceIdentity: string }>) {
  return <ScopeContext value={useScopeOf(accountId, workspaceIdentity)}>{children}</ScopeContext>;
}

export function useSettingSaveScope(): SettingSaveScope {
  return useContext(ScopeContext);
}
