import { useEffect, useMemo, useRef } from 'react';

import { beforeSessionEnd } from '@/api/session';
import { files } from '@/platform/files';
import { pathOfUri } from '@/platform/files/paths';
import type { PickedMedia } from '@/platform/picker/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { onArrival } from '@/store/sending/arrivals';
import { noteMaybeInUse } from '@/store/sending/filesInUse';
import { filesIn } from '@/store/sending/matching';
import { createUnsent } from '@/ui/sharedHooks/createUnsent';

import type { PickedDocument, SelectedGif } from '../types';
import { addedTo, type Attachments, idsOf, type Uploaded } from './attachments';
import type { CreatePostProps } from './props';

/** Attached to something unsent when the app ended. */
export interface LeftAttachments extends Uploaded {
  photos: readonly PickedMedia[]; // this and the next two: on their way to the site
  videos: readonly PickedMedia[];
  documents: readonly PickedDocument[];
  gif?: SelectedGif;
  wasOnItsWay?: boolean; // when the page closed, or the app ended
}

const useUnsent = createUnsent<LeftAttachments>({
  name: 'attachments',
  isPersonal: true,
  lasting: left => left,
});

const namesOf = (left: LeftAttachments) => [...idsOf(left), left.gif?.image?.url];

let arrived: readonly string[] = []; // what the site has taken last: its page may close before it is emptied

/** An upload goes out once, a GIF as often as the member likes. */
const isSent = (left: LeftAttachments) =>
  (left.wasOnItsWay === true || idsOf(left).length > 0) &&
  filesIn(namesOf(left)).some(name => arrived.includes(name));

onArrival((_text, files) => {
  if (files.length === 0) return;
  arrived = files;
  useUnsent.forgetWhere(isSent);
});

/** Stills that the phone has made are too large to be kept: the site has its own. */
export const withoutStill = <T extends Attachments['fxVideos'][number]>(video: T): T => ({
  ...video,
  upload_thumb: video.thumb,
});

interface Held {
  attachments: Attachments;
  gif: SelectedGif | undefined; // only another than the post began with
  picked: ReadonlyMap<string, PickedMedia>;
}

/**
 * Keeps what is attached in case the app ends, and brings it back. A page that asks before it closes takes its files off
 * the site: nothing is kept after it, but what is on its way and may fail, and what the end of the session or another site
 * has closed.
 */
export function useKeptAttachments(
  props: CreatePostProps,
  { attachments, gif, picked }: Held,
  bringBack: (left: LeftAttachments) => void,
) {
  const { keptAt, initialMediaState, initialVideosState, initialFilesState } = props;
  const { isOnItsWay = false } = props;
  const wasSent = useRef(false); // an answer that gets lost leaves open whether it has arrived
  const isCutOff = useRef(false); // what the page shows from then on is another member's
  const unsent = useUnsent(keptAt ?? '');
  const now = useMemo(() => {
    const { fxMediaLocal, fxVideosLocal, fxFilesLocal } = attachments;
    const initial = { initialMediaState, initialVideosState, initialFilesState };
    const { fxVideos, ...added } = addedTo(initial, attachments);
    const pickedAt = (paths: readonly string[]) => paths.flatMap(path => picked.get(path) ?? []);
    const left = {
      ...added,
      fxVideos: fxVideos.map(withoutStill),
      photos: pickedAt(fxMediaLocal),
      videos: pickedAt(fxVideosLocal),
      documents: fxFilesLocal,
    };
    return gif || Object.values(left).some(({ length }) => length > 0) ? { ...left, gif } : undefined;
  }, [attachments, gif, picked, initialMediaState, initialVideosState, initialFilesState]);

  const begin = useEffectEvent(() => {
    const left = now ? undefined : unsent.read();
    if (!left) return;
    unsent.forget(); // another page that shows the same place must not send it, too
    if (left.wasOnItsWay && props.hasArrived) return;
    // Given up here, they must not go from a post that has arrived.
    noteMaybeInUse(filesIn(namesOf(left)));
    bringBack(left);
  });
  useEffect(() => {
    if (keptAt === undefined) return undefined;
    begin(); // a new message gets its place when it is addressed
    return () => {
      if (!isCutOff.current) unsent.forget();
    };
  }, [keptAt, unsent]);
  useEffect(() => {
    wasSent.current ||= isOnItsWay;
    if (keptAt !== undefined && !isCutOff.current)
      unsent.secure(now && { ...now, wasOnItsWay: wasSent.current });
  }, [keptAt, unsent, now, isOnItsWay]);
  const keep = useEffectEvent(() => {
    const left = now && { ...now, wasOnItsWay: isOnItsWay };
    if (keptAt !== undefined && left && !isSent(left)) unsent.keep(left);
  });
  const leave = useEffectEvent(() => {
    if ((isOnItsWay || props.waitsWhenLeft?.()) && !isCutOff.current) keep();
  });
  useEffect(() => {
    // The app closes the page by itself, and the member may come back.
    const stop = beforeSessionEnd(() => {
      keep();
      isCutOff.current = true;
    });
    return () => {
      stop();
      leave();
    };
  }, []); // after the others
}

/** Some kits encode the names in their addresses, others don't. The phone may have tidied the file away. */
async function isThere(address: string): Promise<boolean> {
  const path = pathOfUri(address);
  if (await files.exists(path)) return true;
  try {
    return await files.exists(decodeURIComponent(path));
  } catch {
    return false; // a "%" of the name itself
  }
}

export async function stillThere<T>(items: readonly T[], addressOf: (item: T) => string): Promise<T[]> {
  const found = await Promise.all(items.map(item => isThere(addressOf(item)).catch(() => false)));
  return items.filter((_item, at) => found[at]);
}
