import type { ExternalCodeSetup } from './registry';

declare global {
  interface Window {
    /** In the browser the page can pose as another customer. */
    customerCode?(app: ExternalCodeSetup): void;
  }
}

export const runPosedCode = (app: ExternalCodeSetup) => globalThis.window?.customerCode?.(app);
