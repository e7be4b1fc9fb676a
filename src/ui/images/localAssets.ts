import { useEffect, useState } from 'react';

import { getExternalCodeSetup } from '@/hooks/registry';

type Finder = (url: string) => Promise<string | null>;

let findCopy: Finder | undefined;

/** Offline courses say where the downloaded copy of a picture lies. */
export const setLocalAssetFinder = (finder: Finder) => {
  findCopy = finder;
};

/** Address of the picture's copy on the phone, when there is one. */
export function useLocalAsset(url: string | undefined): string | null {
  const [found, setFound] = useState<{ url: string; copy: string | null }>();
  useEffect(() => {
    if (!url || !findCopy || !getExternalCodeSetup().sqliteApi.enabled) return;
    findCopy(url).then(
      copy => setFound({ url, copy }),
      () => undefined,
    );
  }, [url]);
  return found && found.url === url ? found.copy : null;
}
