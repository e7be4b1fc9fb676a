import type { ExternalCodeSetup } from './registry';

/** On phones the app is its own customer's alone: nothing outside the build reaches the registry. */
export function runPosedCode(_app: ExternalCodeSetup): void {}
