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
