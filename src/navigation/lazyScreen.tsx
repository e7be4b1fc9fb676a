import { type ComponentType, useEffect, useState } from 'react';

import type { Screen } from './screenRegistry';

/**
 * A screen whose code loads when it is first opened. React's own `lazy` would draw it at low priority, and begin anew
 * with each change of the store meanwhile: a dozen times while the app starts.
 */
export function lazyScreen(load: () => Promise<{ default: ComponentType<never> }>): Screen {
  let Loaded: ComponentType<object> | undefined;
  return function LazyScreen(props: object) {
    const [Drawn, setDrawn] = useState(() => Loaded);
    useEffect(() => {
      if (Loaded) return;
      load().then(
        loaded => {
          Loaded = loaded.default as ComponentType<object>;
          setDrawn(() => Loaded);
        },
        (error: unknown) =>
          setDrawn(() => {
            throw error; // for the boundary around the screens
          }),
      );
    }, []);
    return Drawn ? <Drawn {...props} /> : null;
  } as Screen;
}
