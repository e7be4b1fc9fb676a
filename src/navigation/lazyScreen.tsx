import { type ComponentType, useEffect, useState } from 'react';

import { loadLateReducers } from '@/store/lateReducers';

import type { Screen } from './screenRegistry';

/**
 * A component whose code loads when it is first drawn. React's own `lazy` would draw it at low priority, and begin anew
 * with each change of the store meanwhile: a dozen times while the app starts.
 */
function loadedLate<P extends object>(
  load: () => Promise<ComponentType<P>>,
  isNeeded: boolean,
): ComponentType<P> {
  let Loaded: ComponentType<P> | undefined;
  return function LoadedLate(props: P) {
    const [Drawn, setDrawn] = useState(() => Loaded);
    useEffect(() => {
      if (Loaded) return;
      Promise.all([load(), loadLateReducers()]).then(
        ([component]) => {
          Loaded = component;
          setDrawn(() => component);
        },
        (error: unknown) => {
          if (isNeeded)
            setDrawn(() => {
              throw error; // for the boundary around the screens
            });
        },
      );
    }, []);
    return Drawn ? <Drawn {...props} /> : null;
  };
}

export const lazyScreen = (load: () => Promise<{ default: ComponentType<never> }>): Screen =>
  loadedLate(async () => (await load()).default as ComponentType<object>, true) as Screen;

/** For sheets and the like: one that can't be loaded, without a connection, doesn't show. */
export const lazyPart = <P extends object>(load: () => Promise<ComponentType<P>>) => loadedLate(load, false);
