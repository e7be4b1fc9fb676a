/*
 * Fetches the posters of a video, measures each one, and splits them by can_delete into suggested
 * and uploaded. State is set once all are measured. If the fetch fails, the lists are empty and
 * loading ends.
 */
import { useEffect, useState } from 'react';

import { getApi } from '@/api/getApi';
import { pictures } from '@/platform/pictures';
import type { Size } from '@/platform/types';
import type { PosterRecord } from '@/records/media';
import { useAppSelector } from '@/store/hooks';
import { type Sender, siteMedia } from '@/ui/images/siteMedia';

export type Poster = PosterRecord & Size;

async function measured(poster: PosterRecord, sender: Sender): Promise<Poster[]> {
  try {
    const { uri, headers } = siteMedia(poster.url.full ?? '', sender);
    // A list of one or none lets flat drop the failures: [a], [] and [c] become a and c, in order.
    return [{ ...poster, ...(await pictures.size(uri, headers)) }];
  } catch {
    return []; // one that can't be seen can't be chosen
  }
}

/** The frames that the site suggests for a video, and the posters that members have sent for it. */
export function usePosters(videoId: number) {
  const config = useAppSelector(state => state.config);
  const token = useAppSelector(state => state.auth.token);
  const [state, setState] = useState<{ posters: readonly Poster[]; isLoading: boolean }>({
    posters: [],
    isLoading: true,
  });
  useEffect(() => {
    // Cleared on unmount or when an input changes, so a late answer can't overwrite newer state.
    let isHere = true;
    const load = async () => {
      const records = await getApi(config).getVideoThumbnails(videoId);
      const sender = { token, serverUrl: config.server_url };
      return (await Promise.all(records.map(poster => measured(poster, sender)))).flat();
    };
    const show = (posters: readonly Poster[]) => isHere && setState({ posters, isLoading: false });
    load().then(show, () => show([]));
    return () => {
      isHere = false;
    };
  }, [config, token, videoId]);
  // The comparisons are strict, so a poster whose can_delete is missing lands in neither list.
  return {
    isLoading: state.isLoading,
    suggested: state.posters.filter(poster => poster.can_delete === false),
    uploaded: state.posters.filter(poster => poster.can_delete === true),
  };
}
