import { type ComponentType, useCallback, useEffect, useState } from 'react';

import { network } from '@/platform/network';
import { loadLateReducers } from '@/store/lateReducers';

import { FailedScreen } from './FailedScreen';
import { LayerBoundary } from './ScreenBoundary';
import type { Screen } from './screenRegistry';

/** Runs the task once the connection has come back, if there is none now. */
function onReconnected(task: () => void) {
  let wasOffline = false;
  return network.subscribe(({ connected }) => {
    if (connected && wasOffline) task();
    wasOffline = connected === false;
  });
}

/**
 * A component whose code loads when it is first drawn. React's own `lazy` would draw it at low priority, and begin anew
 * with each change of the store meanwhile: a dozen times while the app starts.
 */
function loadedLate<P extends object>(
  load: () => Promise<ComponentType<P>>,
  isNeeded: boolean,
  Waiting?: ComponentType,
): ComponentType<P> {
  let Loaded: ComponentType<P> | undefined;
  return function LoadedLate(props: P) {
    const [Drawn, setDrawn] = useState(() => Loaded);
    const [tries, setTries] = useState({ begun: 1, failed: 0 });
    useEffect(() => {
      if (Loaded) return;
      Promise.all([load(), loadLateReducers()]).then(
        ([component]) => {
          Loaded = component;
          setDrawn(() => component);
        },
        (error: unknown) => {
          console.error(error); // without a connection, or a fault in the code itself
          setTries(({ begun }) => ({ begun, failed: begun }));
        },
      );
    }, [tries.begun]);
    const hasFailed = tries.failed === tries.begun;
    const retry = useCallback(() => setTries(({ begun, failed }) => ({ begun: begun + 1, failed })), []);
    useEffect(() => (hasFailed ? onReconnected(retry) : undefined), [hasFailed, retry]);
    if (Drawn && isNeeded) return <Drawn {...props} />;
    if (Drawn)
      return (
        <LayerBoundary>
          <Drawn {...props} />
        </LayerBoundary>
      );
    if (isNeeded && hasFailed) return <FailedScreen onRetry={retry} />;
    return Waiting ? <Waiting /> : null;
  };
}

/** `Waiting` stands there meanwhile, where an empty page would flash up between two that look alike. */
export const lazyScreen = (
  load: () => Promise<{ default: ComponentType<never> }>,
  Waiting?: ComponentType,
): Screen => loadedLate(async () => (await load()).default as ComponentType<object>, true, Waiting) as Screen;

/** For sheets and the like: one that can't be loaded, without a connection, or drawn doesn't show. */
export const lazyPart = <P extends object>(load: () => Promise<ComponentType<P>>) => loadedLate(load, false);
