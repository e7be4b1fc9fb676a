/*
 * Draws a member's avatar with an online dot and, for one's own account, makes it a button that
 * opens the picture picker. Ownership and the site's upload setting together decide between the
 * two forms. A chosen picture is dispatched as an upload request, and the store's uploadingImage
 * flag then lays a spinner over the avatar until it is cleared.
 */
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { MemberViewModel } from '@/store/viewModels/members';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AvatarImageUpload } from '@/ui/avatars/AvatarImageUpload';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { profileImageRequested } from './pictureActions';

interface Props {
  user: Pick<MemberViewModel, 'id' | 'fullname' | 'avatar_urls'>;
  isOwnAccount?: boolean; // a press offers to change the picture
  size?: number;
  style?: StyleProp<ViewStyle>;
  imagePickerProps?: object;
}

const large = 120; // points
const roundCrop = { cropping: true, cropperCircleOverlay: true };

/** A member's picture; one's own can be changed where the site allows it. */
export function ProfileAvatarUpload(props: Props) {
  const { user, isOwnAccount, size = large, imagePickerProps = roundCrop } = props;
  const dispatch = useAppDispatch();
  // The flag is shared through the store and not tied to this component, so an upload begun on
  // another screen shows here too.
  const isUploading = useAppSelector(state => state.user.uploadingImage);
  const isClosed = useAppSelector(state =>
    Boolean(getPlatformSettings(state)[Settings.DISABLE_PROFILE_AVATAR_UPLOADS]),
  );
  const pictures = usePictureSettings();
  // avatar_urls can also be a plain string. It is then treated as having no addresses, because the
  // picture helper is given an object.
  const urls = typeof user.avatar_urls === 'string' ? {} : user.avatar_urls;
  // One value governs the press, the picker and the name, so they can't disagree.
  const mayChange = Boolean(isOwnAccount) && !isClosed;
  // At the default size of 120 the dot is 16 wide with a radius of 8, set in by 120 / 14, about
  // 8.6. At 70 it is 14 wide and set in by 5.
  const dot = size < large ? 14 : 16;
  // The key gives another member a fresh avatar instead of reusing the last one's. The name is
  // passed only where the picture can't be changed; otherwise the button around it carries a label
  // of its own.
  const avatar = (
    <AppAvatar
      key={user.id}
      size={size}
      name={mayChange ? undefined : user.fullname}
      source={getProfileImageSource({ avatar_urls: urls }, pictures)}
      onlineStatusId={user.id}
      onlineStatusStyle={{
        width: dot,
        height: dot,
        borderRadius: dot / 2,
        top: size / 14,
        end: size / 14,
      }}
    />
  );
  // The picker hands its children the function that opens it. The upload request names no kind,
  // which means the profile photo.
  return (
    <AvatarImageUpload
      t={t}
      title={t('profile:photoOptionsTitle')}
      disable={!mayChange}
      imagePickerProps={imagePickerProps}
      imageRequested={(path, kind) => dispatch(profileImageRequested(path, kind))}
      style={props.style}
    >
      {open => (
        <>
          {mayChange ? (
            <AppTouchableOpacity
              accessibilityLabel={t('profile:photoOptionsTitle')}
              activeOpacity={0.9}
              onPress={() => void open()}
            >
              {avatar}
            </AppTouchableOpacity>
          ) : (
            avatar
          )}
          {isUploading ? (
            <View style={[styles.waiting, { width: size, height: size }]}>
              <ActivityIndicator size="small" color="white" />
            </View>
          ) : null}
        </>
      )}
    </AvatarImageUpload>
  );
}

/**
 * The overlay starts in the same corner as the avatar and is given its size when rendered, so the
 * spinner sits in the middle.
 */
const styles = StyleSheet.create({
  waiting: {
    position: 'absolute',
    top: 0,
    start: 0,
    zIndex: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
