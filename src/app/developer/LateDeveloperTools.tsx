import { useEffect, useState } from 'react';

import { isTestApp } from '@/config/build/predicates';
import { getExternalCodeSetup } from '@/hooks/registry';
import { lazyPart } from '@/navigation/lazyScreen';
import { useAppSelector } from '@/store/hooks';

const DeveloperTools = lazyPart(async () => (await import('./DeveloperTools')).DeveloperTools);

/** Builds for members have none, unless the customer's code adds to the menu of a shaken phone. */
const hasTools = () => {
  const { configApi, shakeManagerApi } = getExternalCodeSetup();
  return isTestApp() || configApi.appSwitchEnabled || shakeManagerApi.menuItems.length > 0;
};

const restOfStart = 3000; // ms

/** Nobody needs the tools before the app has started, or has failed to. */
export function LateDeveloperTools({ switchApp }: { switchApp?: () => void }) {
  const hasEnded = useAppSelector(({ appInitialisation: { isLoaded, error } }) => Boolean(isLoaded || error));
  const [isDrawn, setDrawn] = useState(false);
  useEffect(() => {
    if (!hasEnded || !hasTools()) return undefined;
    const turn = setTimeout(() => setDrawn(true), restOfStart);
    return () => clearTimeout(turn);
  }, [hasEnded]);
  return isDrawn ? <DeveloperTools switchApp={switchApp} /> : null;
}
