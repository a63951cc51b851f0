import { manufacturer } from 'expo-device';

/** Who made the phone, as it says itself; empty where it doesn't. */
export const phoneManufacturer = (): string => manufacturer ?? '';
