import { useEffect, useRef } from 'react';

import { getFeaturedImage } from '@/kits/composer/uploads/featuredImage';
import { featuredImageSetExisting } from '@/kits/composer/uploads/uploadActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import type { ComposerParams } from './params';

/** A composer that this one replaced empties the state when it goes: the edited post's picture is put back. */
export function useKeptFeaturedImage({ editingActivity }: ComposerParams) {
  const dispatch = useAppDispatch();
  const edited = editingActivity?.featuredImage;
  const groupId = editingActivity?.activityData?.groupId;
  const slot = useAppSelector(state => getFeaturedImage(state, groupId));
  const isRemoved = useRef(false);
  useEffect(() => {
    if (slot.removing || slot.loading) isRemoved.current = true;
    if (edited?.id && edited.url && !slot.image && !isRemoved.current)
      dispatch(featuredImageSetExisting(edited, groupId));
  }, [slot, edited, groupId, dispatch]);
}
