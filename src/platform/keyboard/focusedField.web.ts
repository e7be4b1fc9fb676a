import type { HostInstance } from 'react-native';

/** Browsers keep the field in sight by themselves. */
export const focusedField = (): HostInstance | null => null;
