/*
 * Shows the profile photo and the cover on a screen each, with buttons to send a new picture or
 * remove the present one. Both screens read the signed-in user from the store and pass the
 * picture's address and kind to the shared Buttons, which dispatches the requests. Nothing is
 * returned to the screens directly: the uploadingImage flag and the user record in the store
 * change, and the screens render again. That one flag drives both the busy buttons and the spinner
 * over the picture.
 */
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';

import { isColorDark, readableOn } from '@/common/colors';
import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { PictureButtons } from '@/kits/people/pictures/PictureButtons';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import {
  getProfileCoverImageSource,
  getProfileImageSource,
  usePictureSettings,
} from '@/ui/avatars/memberPictures';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { AppImage } from '@/ui/images/AppImage';

import { deleteProfilePhotoRequested, profileImageRequested } from './pictureActions';

interface Props {
  navigation: ScreenNavigation;
}

interface ButtonsProps {
  /**
   * Goes unchanged into the upload and delete requests, where 'cover' selects the cover and
   * 'photo' the profile photo.
   */
  action: 'photo' | 'cover';
  title: TextKey;
  canDelete: boolean;
  address?: string; // of the picture; without one there is nothing to remove
  imagePickerProps?: object;
}

/**
 * Only the photo is cropped to a circle; the cover passes no picker options.
 */
const roundCrop = { cropping: true, cropperCircleOverlay: true };

/** One picture at a time is sent or removed, whichever of the two it is. */
function Buttons({ action, address, ...shown }: ButtonsProps) {
  const { secondaryButtonBg, secondaryButtonColor, warningColor } = useTheme().colors;
  const dispatch = useAppDispatch();
  const isBusy = useAppSelector(state => state.user.uploadingImage);
  const userId = useAppSelector(state => state.user.userObject?.id);
  // On a dark button the delete label takes the button's ordinary text colour. On a light one it
  // takes the warning colour, passed through readableOn with the button's background.
  const deleteColor = isColorDark(secondaryButtonBg)
    ? secondaryButtonColor
    : readableOn(warningColor, secondaryButtonBg);
  return (
    <PictureButtons
      {...shown}
      isBusy={isBusy}
      imageRequested={(path, kind) => dispatch(profileImageRequested(path, kind, action))}
      deleteLabel="profile:deletePhoto"
      deleteLabelStyle={{ color: deleteColor }}
      remove={() => {
        // The press does nothing without an address or before the user is known, even if the
        // button is shown.
        if (address && userId !== undefined) dispatch(deleteProfilePhotoRequested(userId, action));
      }}
    />
  );
}

/**
 * The spinner is stretched over its parent by zero offsets, so it has to be placed in the same
 * view as the picture it covers.
 */
const Waiting = () =>
  useAppSelector(state => state.user.uploadingImage) ? (
    <ActivityIndicator size="large" color="white" style={styles.waiting} />
  ) : null;

export function Photo({ navigation }: Props) {
  const readingColumn = useReadingColumn();
  const { colors } = useTheme();
  const user = useAppSelector(state => state.user.userObject);
  const source = getProfileImageSource(user ?? {}, usePictureSettings());
  // Without a user both values are undefined. The photo can be deleted only if is_default is
  // exactly false, so an unknown state offers no deletion. The address is also the avatar's key: a
  // new one mounts the image afresh.
  const { full, is_default: isDefault } = user?.avatar_urls ?? {};
  return (
    <ManageFrame navigation={navigation} title="profile:profilePhoto">
      <ScrollView contentContainerStyle={[readingColumn, styles.body]}>
        <View style={[styles.ring, { borderColor: colors.borderColor }]}>
          <AppAvatar key={full} size={photoSize} source={source} />
          <Waiting />
        </View>
        <Buttons
          action="photo"
          title="profile:photoOptionsTitle"
          canDelete={isDefault === false}
          address={full}
          imagePickerProps={roundCrop}
        />
      </ScrollView>
    </ManageFrame>
  );
}

export function Cover({ navigation }: Props) {
  const readingColumn = useReadingColumn();
  const { global, colors } = useTheme();
  const user = useAppSelector(state => state.user.userObject);
  // This text comes from the site and is left out when empty.
  const advice = useAppSelector(state => getPlatformSettings(state).cover_image_warning);
  const source = getProfileCoverImageSource(user ?? {}, usePictureSettings());
  // Unlike the photo, the cover offers deletion unless it is known to be the default. If the flag
  // is missing the button can appear, and the address check in Buttons still applies.
  const { cover_url: address, cover_is_default: isDefault } = user ?? {};
  return (
    <ManageFrame navigation={navigation} title="group:itemCoverPhoto">
      <ScrollView>
        <View style={[styles.cover, { backgroundColor: colors.coverImageBg }]}>
          <AppImage key={address} source={source} style={styles.cover} />
          <Waiting />
        </View>
        <View style={[readingColumn, styles.body]}>
          <View style={styles.texts}>
            <Text style={global.itemTitle}>{t('profile:coverPhotoText')}</Text>
            {advice ? <Text style={global.itemAltDesc}>{advice}</Text> : null}
          </View>
          <Buttons
            action="cover"
            title="profile:coverPhotoOptionsTitle"
            canDelete={isDefault !== true}
            address={address}
          />
        </View>
      </ScrollView>
    </ManageFrame>
  );
}

/**
 * The components above can use this and the styles because they read them when rendering, after
 * the module has loaded. As a radius it exceeds half the ring's width, 140 + 2 × 4 + 2 × 2 = 152,
 * so the ring is a full circle.
 */
const photoSize = 140;
const styles = StyleSheet.create({
  body: { padding: GUTTER, paddingTop: 28, gap: 28, alignItems: 'center' },
  ring: { padding: 4, borderWidth: 2, borderRadius: photoSize },
  waiting: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  cover: { width: '100%', height: 260 },
  texts: { gap: 6, alignSelf: 'stretch' },
});
