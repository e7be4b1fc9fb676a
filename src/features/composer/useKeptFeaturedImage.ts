import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import type { Id } from '@/common/records';
import { getFeaturedImage, slotOf } from '@/kits/composer/uploads/featuredImage';
import { featuredImageReset, featuredImageSetExisting } from '@/kits/composer/uploads/uploadActions';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { FeaturedImageRecord } from '@/records/media';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { noteMaybeInUse } from '@/store/sending/filesInUse';

import { type ComposerParams, isOnComment } from './params';

interface Held {
  place: string; // each has a picture of its own
  image?: FeaturedImageRecord;
}

/**
 * Keeps the picture above a post with its composer, and gives it for the unsent post. The app has one place for it, which
 * every composer empties on closing: this one puts its picture back when the member returns, and begins with the one that
 * was `left` with an unsent post.
 */
export function useKeptFeaturedImage(
  params: ComposerParams,
  groupId: Id | undefined,
  left: FeaturedImageRecord | undefined,
): FeaturedImageRecord | undefined {
  const { editingActivity } = params;
  const { dispatch, getState } = useAppStore();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const slot = useAppSelector(state => getFeaturedImage(state, groupId));
  const edited = editingActivity?.featuredImage;
  const place = slotOf(groupId);
  const [held, setHeld] = useState<Held>({
    place,
    image: left ?? (edited?.id && edited.url ? edited : undefined),
  });

  const isPost = !isOnComment(params);
  const isNewPost = !editingActivity && isPost;
  useEffect(() => {
    if (isNewPost) dispatch(featuredImageReset()); // a composer below may hold one
  }, [isNewPost, dispatch]);
  useEffect(() => {
    if (left) noteMaybeInUse([left.id]); // the post may have arrived with it
  }, [left]);

  const follow = useEffectEvent(() => {
    if (!navigation.isFocused()) return; // the hook's word comes later than the next page's own picture
    const now = getFeaturedImage(getState(), groupId); // a new post has just emptied it
    if (now.loading || now.removing) setHeld({ place });
    else if (now.image) setHeld({ place, image: now.image.media });
    else if (now.isRemoved) setHeld({ place });
    else if (held.image && held.place === place) dispatch(featuredImageSetExisting(held.image, groupId));
  });
  useEffect(() => follow(), [slot, place, groupId, isFocused]);

  const isOwn = held.place === place && held.image?.id !== edited?.id;
  return isPost && isOwn ? held.image : undefined;
}
