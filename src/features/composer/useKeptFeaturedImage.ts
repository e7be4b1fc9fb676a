import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import type { Id } from '@/common/records';
import { getFeaturedImage, slotOf } from '@/kits/composer/uploads/featuredImage';
import { featuredImageReset, featuredImageSetExisting } from '@/kits/composer/uploads/uploadActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { type ComposerParams, isOnComment } from './params';

type Image = Parameters<typeof featuredImageSetExisting>[0];

/**
 * The app has one place for the picture above a post, and other pages empty it when they go: what this composer holds is
 * put back when the member returns to it.
 */
export function useKeptFeaturedImage(params: ComposerParams, groupId: Id | undefined) {
  const { editingActivity } = params;
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const slot = useAppSelector(state => getFeaturedImage(state, groupId));
  const edited = editingActivity?.featuredImage;
  const place = slotOf(groupId); // each has a picture of its own
  const kept = useRef<{ place: string; image?: Image }>({
    place,
    image: edited?.id && edited.url ? edited : undefined,
  });

  const isNewPost = !editingActivity && !isOnComment(params);
  useEffect(() => {
    if (isNewPost) dispatch(featuredImageReset()); // a composer below may hold one
  }, [isNewPost, dispatch]);

  useEffect(() => {
    if (!navigation.isFocused()) return; // the hook's word comes later than the next page's own picture
    const { image } = kept.current;
    if (slot.loading || slot.removing) kept.current = { place };
    else if (slot.image) kept.current = { place, image: slot.image.media };
    else if (image && kept.current.place === place) dispatch(featuredImageSetExisting(image, groupId));
  }, [slot, place, groupId, isFocused, navigation, dispatch]);
}
