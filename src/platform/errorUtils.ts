type ErrorHandler = (error: unknown, isFatal?: boolean) => void;

interface ErrorUtils {
  getGlobalHandler(): ErrorHandler;
  setGlobalHandler(handler: ErrorHandler): void;
}

/** To whom the script engine tells what nobody has caught. Browsers and tests have none. */
export const { ErrorUtils: errorUtils } = globalThis as { ErrorUtils?: ErrorUtils };
