/*
 * Chooses the picture of a notification row, either an image address or a font icon for groups,
 * and draws it with the name of the item's user.
 */
import { getAvatar } from '@/common/links';
import { AppAvatar, type AvatarSource } from '@/ui/avatars/AppAvatar';

import type { NotificationViewModel } from './notificationViewModel';

const groupIcon = { fontIconName: 'user-friends', weight: 300 };

/**
 * The icon needs both conditions; a group notification on a site with group avatars still gets a
 * uri, even when avatar_urls is missing.
 */
export const notificationAvatarSource = (
  { component, avatar_urls: urls }: NotificationViewModel,
  disableGroupAvatarUpload: boolean,
): AvatarSource =>
  component === 'groups' && disableGroupAvatarUpload ? groupIcon : { uri: getAvatar(urls?.full, 96) };

interface Props {
  item: NotificationViewModel;
  notificationAvatarSource: AvatarSource;
}

export const AvatarComponent = ({ item, notificationAvatarSource: source }: Props) => (
  <AppAvatar size={50} source={source} name={item.user?.name} />
);
