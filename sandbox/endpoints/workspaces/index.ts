/*
 * Joins the endpoints of the directory and of shared phones.
 */
import { workspaceDirectoryEndpoints } from './directory';
import { sharedPhoneEndpoints } from './sharedPhone';

export const sharedWorkspaceEndpoints = [...workspaceDirectoryEndpoints, ...sharedPhoneEndpoints];
