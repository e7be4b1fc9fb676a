import { useEffect, useState } from 'react';

import { isSvgUrl } from '@/common/links';
import { pictures } from '@/platform/pictures';
import type { Size } from '@/platform/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';

import { fetchCached } from '../icons/svgCache';
import { svgSize } from '../icons/svgSize';
import { localCopyOf } from './localAssets';
import { isDrawnHere, type SiteMedia, useSitePicture } from './siteMedia';

/** Of pictures seen before: in a list they come back without a jump. */
const knownSizes = new Map<string, Size>();
const manySizes = 500;

/** Copies that WordPress has cut tell their size at the end of their name. */
function sizeInName(address = ''): Size | undefined {
  const [, width, height] = /-(\d{2,5})x(\d{2,5})\.\w+$/.exec(address.replace(/[?#].*/, '')) ?? [];
  return width && height ? { width: Number(width), height: Number(height) } : undefined;
}

/** Measures the file that will be drawn: the member's copy, when there is one. */
async function measure(address: string, { uri, headers }: SiteMedia): Promise<Size> {
  if (isSvgUrl(uri) && isDrawnHere(address)) return svgSize(await fetchCached(uri));
  const copy = await localCopyOf(address);
  return copy ? pictures.size(copy) : pictures.size(uri, headers);
}

/** Of a picture whose record names none. One that failed is measured again once there is a connection, or a renewed session. */
export function usePictureSize(address: string | undefined): { size?: Size; isFailed: boolean } {
  const online = useAppSelector(state => state.network.online);
  const [measured, setMeasured] = useState<{ address: string; size: Size }>();
  const [failed, setFailed] = useState<{ address: string; online: boolean; token?: string }>();
  const picture = useSitePicture(address, undefined, failed !== undefined);
  const token = picture?.headers.accessToken;
  const isOutdated = failed?.token !== token || (online && !failed?.online);
  const isFailed = failed !== undefined && failed.address === address && !isOutdated;
  const size =
    measured && measured.address === address ? measured.size : address ? knownSizes.get(address) : undefined;

  const isNeeded = !size && !isFailed;
  const ask = useEffectEvent(async () => {
    if (!address || !picture) return undefined;
    const found = await measure(address, picture);
    if (!(found.width > 0 && found.height > 0)) throw new Error('The picture has no size');
    if (knownSizes.size >= manySizes) knownSizes.clear();
    knownSizes.set(address, found);
    return found;
  });
  const fail = useEffectEvent(() => address && setFailed({ address, online, token }));
  useEffect(() => {
    if (!address || !isNeeded) return undefined;
    let isHere = true;
    const frame = requestAnimationFrame(() => {
      ask().then(
        found => isHere && found && setMeasured({ address, size: found }),
        () => isHere && fail(),
      );
    });
    return () => {
      isHere = false;
      cancelAnimationFrame(frame);
    };
  }, [address, isNeeded]);
  return { size: size ?? (isFailed ? undefined : sizeInName(address)), isFailed };
}
