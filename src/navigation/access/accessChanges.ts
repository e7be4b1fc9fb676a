type Listener = (kinds: readonly string[]) => void;

const listeners = new Set<Listener>();

/** Hears which kinds of content got new access rules; the site tells so by a silent push. */
export const onAccessChange = (listener: Listener) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

export const tellAccessChange: Listener = kinds => {
  for (const tell of listeners) tell(kinds);
};
