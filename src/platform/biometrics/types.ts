export interface Biometrics {
  // prompt may reject; codes "user_cancel", "passcode_not_set", "not_available"
  hasHardware(): Promise<boolean>;
  types(): Promise<('fingerprint' | 'face' | 'iris')[]>;
  isEnrolled(): Promise<boolean>;
  prompt(message: string, fallbackLabel: string): Promise<{ success: boolean; error?: string }>;
}
