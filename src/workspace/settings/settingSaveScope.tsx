import {
  createContext,
  useContext,
  useLayoutEffect,
  useMemo,
  useRef,
  type PropsWithChildren,
} from 'react';
import { nativeCredentialLifetime } from '@/api/auth/authClient';

/** Tells a save whether the account it began in is still shown. Once it isn't, it never is again. */
export type SettingSaveScope = {
  key: string;
  /** What the device keeps for that account goes by it. */
  workspaceIdentity: string;
  isCurrent(): boolean;
  /**
   * Whether what was chosen in it is still to be saved. That goes on after Android has ended the app's
   * view, for as long as the same person is signed in.
   */
  takesSaves(): boolean;
};

const storedCredential = () => nativeCredentialLifetime.getSnapshot().version;

export function useScopeOf(accountId: string, workspaceIdentity: string): SettingSaveScope {
  const token = useMemo(
    () => ({ key: JSON.stringify([accountId, workspaceIdentity]) }),
    [accountId, workspaceIdentity],
  );
  const last = useRef(token);
  useLayoutEffect(() => {
    last.current = token;
  }, [token]);
  /** The credential that the view ended with. */
  const endedWith = useRef<number>(undefined);
  useLayoutEffect(() => {
    endedWith.current = undefined;
    return () => {
      endedWith.current = storedCredential();
    };
  }, []);
  return useMemo(() => {
    const isCurrent = () => last.current === token && endedWith.current === undefined;
    const hasEnded = () => last.current === token && endedWith.current === storedCredential();
    const takesSaves = () => isCurrent() || hasEnded();
    return { key: token.key, workspaceIdentity, isCurrent, takesSaves };
  }, [token, workspaceIdentity]);
}

const ScopeContext = createContext<SettingSaveScope>({
  key: 'standalone-settings',
  workspaceIdentity: '',
  isCurrent: () => true,
  takesSaves: () => true,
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
