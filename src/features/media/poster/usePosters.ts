import { useEffect, useState } from 'react';

import { getApi } from '@/api/getApi';
import type { PosterRecord } from '@/api/records/media';
import { pictures } from '@/platform/pictures';
import type { Size } from '@/platform/types';
import { useAppSelector } from '@/store/hooks';

export type Poster = PosterRecord & Size;

async function measured(poster: PosterRecord): Promise<Poster[]> {
  try {
    return [{ ...poster, ...(await pictures.size(poster.url.full ?? '')) }];
  } catch {
    return []; // one that can't be seen can't be chosen
  }
}

/** The frames that the site suggests for a video, and the posters that members have sent for it. */
export function usePosters(videoId: number) {
  const config = useAppSelector(state => state.config);
  const [state, setState] = useState<{ posters: readonly Poster[]; isLoading: boolean }>({
    posters: [],
    isLoading: true,
  });
  useEffect(() => {
    let isHere = true;
    const load = async () => {
      const records = await getApi(config).getVideoThumbnails(videoId);
      return (await Promise.all(records.map(measured))).flat();
    };
    const show = (posters: readonly Poster[]) => isHere && setState({ posters, isLoading: false });
    load().then(show, () => show([]));
    return () => {
      isHere = false;
    };
  }, [config, videoId]);
  return {
    isLoading: state.isLoading,
    suggested: state.posters.filter(poster => poster.can_delete === false),
    uploaded: state.posters.filter(poster => poster.can_delete === true),
  };
}
