import { useEffect, useState } from 'react';

import { getExternalCodeSetup } from '@/hooks/registry';

type Finder = (url: string) => Promise<string | null>;

let findCopy: Finder | undefined;

/** Offline courses say where the downloaded copy of a picture lies. */
export const setLocalAssetFinder = (finder: Finder) => {
  findCopy = finder;
};

/** Address of the picture's copy on the phone, when there is one. */
export async function localCopyOf(url: string): Promise<string | null> {
  if (!findCopy || !getExternalCodeSetup().sqliteApi.enabled) return null;
  return findCopy(url).catch(() => null);
}

export function useLocalAsset(url: string | undefined): string | null {
  const [found, setFound] = useState<{ url: string; copy: string }>();
  useEffect(() => {
    if (url) void localCopyOf(url).then(copy => copy && setFound({ url, copy }));
  }, [url]);
  return found && found.url === url ? found.copy : null;
}
