import { filesIn } from './matching';

type Listener = (text: string, files: readonly string[]) => void;
const listeners = new Set<Listener>();

/** Hears of every text that the site has taken with its files, wherever its writer is by then. */
export const onArrival = (listener: Listener) => void listeners.add(listener);
export function tellArrival(text: string, files?: unknown) {
  for (const tell of listeners) tell(text, filesIn(files));
}
