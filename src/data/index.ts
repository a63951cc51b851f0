/** What the device keeps for an account. */
export {
  accountWorkspaceIdentity,
  accountWorkspaceIdentityInput,
  knownAccountWorkspaceIdentity,
} from './accountWorkspaceIdentity';
export { forgetAccountOnDevice } from './forgetAccountOnDevice';
export { trackWrites, workspaceCacheStore, type TrackedStorage } from './workspaceCacheStore';
