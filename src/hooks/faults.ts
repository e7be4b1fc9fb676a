type AnyFunction = (...args: never[]) => unknown;

const early: unknown[] = []; // some hooks are read while the script loads
let report = (error: unknown): void => void early.push(error);

/** Hears of the faults in a customer's code; meant for the crash reporter. */
export const setHookFaultListener = (listener: typeof report) => {
  report = listener;
  early.splice(0).forEach(listener);
};

const told = new WeakSet<object>();

/** Once for each hook: some run with every change of the store. */
export function tellHookFault(hook: object, error: unknown) {
  if (told.has(hook)) return;
  told.add(hook);
  console.error(error); // most builds have no account for reports
  report(error);
}

/** The customer's function; where it throws, the app's own answers in its place. */
export const orOwn = <F extends AnyFunction>(theirs: F, own: F): F =>
  ((...args: Parameters<F>) => {
    try {
      return theirs(...args);
    } catch (error) {
      tellHookFault(theirs, error);
      return own(...args);
    }
  }) as F;
