import { Platform } from 'react-native';

/** What only a developer has a use for: members' phones don't log it. */
export function tellDeveloper(words: string) {
  if (__DEV__ || Platform.constants.isTesting) console.warn(words);
}

/** Ends what the app writes into the phone's log, which other apps and everybody with a cable can read. */
export function silenceConsole() {
  if (__DEV__) return; // Its developer is reading along.
  const silent = () => undefined;
  Object.assign(console, { log: silent, warn: silent, error: silent });
}
