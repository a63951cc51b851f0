/** What the device keeps for an account. */
export {
  accountWorkspaceIdentity,
  accountWorkspaceIdentityInput,
  knownAccountWorkspaceIdentity,
} from './accountWorkspaceIdentity';
export { trackWrites, workspaceCacheStore, type TrackedStorage } from './workspaceCacheStore';
