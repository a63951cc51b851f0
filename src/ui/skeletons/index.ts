export { PhoneLoading } from './PhoneLoading';
export { Skeleton, SkeletonBlock, SkeletonRows, type SkeletonRowsProps } from './Skeleton';
