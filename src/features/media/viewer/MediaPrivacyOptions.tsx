import { type ComponentProps, useEffect } from 'react';

import { isEmptyObject } from '@/common/records';
import { PrivacyOptions } from '@/kits/posts/components/header/PrivacyOptions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { mediaDetailsRequest } from '../lists/listActions';

interface Props extends Omit<ComponentProps<typeof PrivacyOptions>, 'options'> {
  type?: string; // of the medium
}

/** Who may see a photo or video of its own. Until the site tells what it offers, these are the choices of posts. */
export function MediaPrivacyOptions({ type, ...props }: Props) {
  const list = type === 'video' ? 'globalVideos' : 'globalPhotos';
  const dispatch = useAppDispatch();
  const options = useAppSelector(state => state[list].details.privacy);
  const isMissing = props.visible && isEmptyObject(options ?? {});
  useEffect(() => {
    if (isMissing) dispatch(mediaDetailsRequest(list));
  }, [dispatch, isMissing, list]);
  return <PrivacyOptions {...props} options={isMissing ? undefined : options} />;
}
