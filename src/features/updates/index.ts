export { useDeveloperVersionTap } from './useDeveloperVersionTap';
