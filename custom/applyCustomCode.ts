import type { ExternalCodeSetup } from '@/hooks/registry';

/** The customer's own code: called once, before anything reads a hook. This build has none. */
export function applyCustomCode(_app: ExternalCodeSetup): void {}
