import {
  createContext,
  useContext,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type PropsWithChildren,
} from 'react';
import { heldSession } from '@/api';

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

export function useScopeOf(accountId: string, workspaceIdentity: string): SettingSaveScope {
  const token = useMemo(
    () => ({ key: JSON.stringify([accountId, workspaceIdentity]) }),
    [accountId, workspaceIdentity],
  );
  const last = useRef(token);
  useLayoutEffect(() => {
    last.current = token;
  }, [token]);
  // From the first: another's session may be what ends the view.
  const [stillSignedIn] = useState(heldSession);
  const ended = useRef(false);
  useLayoutEffect(() => {
    ended.current = false;
    return () => {
      ended.current = true;
    };
  }, []);
  return useMemo(() => {
    const isCurrent = () => last.current === token && !ended.current;
    const takesSaves = () => isCurrent() || (last.current === token && stillSignedIn());
    return { key: token.key, workspaceIdentity, isCurrent, takesSaves };
  }, [token, stillSignedIn, workspaceIdentity]);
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
