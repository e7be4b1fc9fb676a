import type { HostInstance } from 'react-native';

/** Browsers keep the field in sight by themselves. */
export const focusedField = (): HostInstance | null => null;

export const isFieldFocused = (): boolean => document.activeElement?.matches('input, textarea') ?? false;

export const isFieldInUse = isFieldFocused;
