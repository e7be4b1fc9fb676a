import { useEffect, useMemo } from 'react';

import { files } from '@/platform/files';
import { pathOfUri } from '@/platform/files/paths';
import type { PickedMedia } from '@/platform/picker/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { noteMaybeInUse } from '@/store/sendOnce';
import { createUnsent } from '@/ui/sharedHooks/createUnsent';

import type { PickedDocument, SelectedGif } from '../types';
import type { Attachments, Uploaded } from './attachments';
import type { CreatePostProps } from './props';

/** Attached to something unsent when the app ended. */
export interface LeftAttachments extends Uploaded {
  photos: readonly PickedMedia[]; // this and the next two: on their way to the site
  videos: readonly PickedMedia[];
  documents: readonly PickedDocument[];
  gif?: SelectedGif;
}

const useUnsent = createUnsent<LeftAttachments>({
  name: 'attachments',
  isPersonal: true,
  lasting: left => left,
});

const without = <T>(all: readonly T[], initial: readonly T[] = [], idOf: (item: T) => unknown) => {
  const known = new Set(initial.map(idOf));
  return all.filter(item => !known.has(idOf(item)));
};

/** Stills that the phone has made are too large to be kept: the site has its own. */
const withoutStill = <T extends Attachments['fxVideos'][number]>(video: T): T => ({
  ...video,
  upload_thumb: video.thumb,
});

interface Held {
  attachments: Attachments;
  gif: SelectedGif | undefined; // only another than the post began with
  picked: ReadonlyMap<string, PickedMedia>;
}

/**
 * Keeps what is attached for the case that the app ends, and brings it back. A page that closes takes its files off the
 * site: nothing is kept after it.
 */
export function useKeptAttachments(
  props: CreatePostProps,
  { attachments, gif, picked }: Held,
  bringBack: (left: LeftAttachments) => void,
) {
  const { keptAt, initialMediaState, initialVideosState, initialFilesState } = props;
  const unsent = useUnsent(keptAt ?? '');
  const now = useMemo(() => {
    const { fxMedia, fxVideos, fxFiles, fxMediaLocal, fxVideosLocal, fxFilesLocal } = attachments;
    const pickedAt = (paths: readonly string[]) => paths.flatMap(path => picked.get(path) ?? []);
    const left = {
      fxMedia: without(fxMedia, initialMediaState, photo => photo.upload_id),
      fxVideos: without(fxVideos, initialVideosState, video => video.upload_id).map(withoutStill),
      fxFiles: without(fxFiles, initialFilesState, file => file.id),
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
    // Given up here, they must not go from a post that has arrived.
    noteMaybeInUse([
      ...[...left.fxMedia, ...left.fxVideos].map(({ upload_id: id }) => id),
      ...left.fxFiles.map(({ id }) => id),
    ]);
    bringBack(left);
  });
  useEffect(() => {
    if (keptAt === undefined) return undefined;
    begin(); // a new message gets its place when it is addressed
    return () => unsent.forget();
  }, [keptAt, unsent]);
  useEffect(() => {
    if (keptAt !== undefined) unsent.secure(now);
  }, [keptAt, unsent, now]);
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
