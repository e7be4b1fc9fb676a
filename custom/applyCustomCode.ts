import type { ExternalCodeSetup } from '@/hooks/registry';

/** Stands in for a customer's own code, which their build record names: called once, before anything reads a hook. */
export function applyCustomCode(_app: ExternalCodeSetup): void {}
