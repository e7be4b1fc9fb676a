import type { Route } from '@react-navigation/native';

type Listener = (before: Route<string> | null, now: Route<string> | null) => void;

const listeners = new Set<Listener>();

/** Hears which screen has the focus, after each change. */
export const onRouteChange = (listener: Listener) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

export const tellRouteChange: Listener = (before, now) => {
  for (const tell of listeners) tell(before, now);
};
