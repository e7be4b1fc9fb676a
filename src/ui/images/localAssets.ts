import { useEffect, useState } from 'react';

import { getExternalCodeSetup } from '@/hooks/registry';

type Finder = (url: string) => Promise<string | null>;

let findCopy: Finder | undefined;

/** Offline courses say where the downloaded copy of a picture lies. */
export const setLocalAssetFinder = (finder: Finder) => {
  findCopy = finder;
};

/** Address of the picture's copy on the phone, when there is one. Looked up once. */
export function useLocalAsset(url: string | undefined): string | null {
  const [copy, setCopy] = useState<string | null>(null);
  useEffect(() => {
    if (!url || !findCopy || !getExternalCodeSetup().sqliteApi.enabled) return;
    findCopy(url).then(setCopy, () => undefined);
  }, []); // oxlint-disable-line react/exhaustive-deps -- once for each mounted picture
  return copy;
}
