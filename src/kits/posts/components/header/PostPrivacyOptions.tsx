import { useState } from 'react';

import type { Audience } from '@/records/common';
import { useAppDispatch } from '@/store/hooks';

import { activityUpdateRequest } from '../../actions';
import { PrivacyOptions } from './PrivacyOptions';

interface Props {
  post: { id: number; privacy?: Audience } | null;
  visible?: boolean;
  onClose(): void;
}

/** Changes who may see a post that is there already. */
export function PostPrivacyOptions({ post, visible = post !== null, onClose }: Props) {
  const dispatch = useAppDispatch();
  const [isDrawn, setDrawn] = useState(visible); // each feed has one, and few members ever open it
  if (visible && !isDrawn) setDrawn(true);
  if (!isDrawn) return null;
  return (
    <PrivacyOptions
      visible={visible}
      selectedPrivacy={post?.privacy}
      onRequestClose={onClose}
      onPrivacySelect={({ value }) => {
        if (post && value !== post.privacy) dispatch(activityUpdateRequest(post, { privacy: value }));
        onClose();
      }}
    />
  );
}
