/** Ends what the app writes into the phone's log, which other apps and everybody with a cable can read. */
export function silenceConsole() {
  if (__DEV__) return; // Its developer is reading along.
  const silent = () => undefined;
  Object.assign(console, { log: silent, warn: silent, error: silent });
}
