/*
 * Shows one picture with a remove button, or an empty field that opens the image picker. A picture
 * just picked goes before the poster that the site holds. Picking only hands the file to the
 * parent, which sends it later, whereas removing the site's poster calls onRemove right away.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { nameOfPicked } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { pickImage } from '@/kits/composer/pickers/pickers';
import type { PickedMedia } from '@/platform/picker/types';
import type { Size } from '@/platform/types';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

import type { PosterFile } from './frame';
import type { Poster } from './usePosters';

interface Props {
  uploaded: Poster | undefined; // what the site has
  isLoading: boolean;
  onPick(file: PosterFile | undefined): void;
  onRemove(attachmentId: number): void;
}

/** A picture of the member's own. */
export function VideoThumbnailUploader({ uploaded, isLoading, onPick, onRemove }: Props) {
  const { global, colors } = useTheme();
  const maxSize = useAppSelector(
    state => getPlatformSettings(state)[Settings.MAX_SIZE_ALLOWED_MEDIA] as number | undefined,
  );
  const [picked, setPicked] = useState<Size & { uri: string }>();
  // Hides the site's poster as soon as it is removed, without waiting for an answer, since
  // uploaded still holds it. Nothing here sets it back to false.
  const [isRemoved, setRemoved] = useState(false);
  // Adds uri so that a site poster and a picked image have the same shape for the code below.
  const present = uploaded && !isRemoved ? { ...uploaded, uri: uploaded.url.full ?? '' } : undefined;
  const shown = picked ?? present;

  const choose = () =>
    void pickImage({
      t,
      type: 'photo',
      maxSize,
      uploadLimit: 1,
      config: { multiple: false },
      handleSelection(chosen) {
        // Takes one item or a list: flat makes both a list, and its first item is used.
        const image = [chosen].flat()[0] as PickedMedia;
        // The picture is kept here for display, while the parent gets the path, type and name it
        // needs for sending.
        setPicked({ uri: image.path, width: image.width, height: image.height });
        onPick({ path: image.path, mimeType: image.mime, name: nameOfPicked(image) });
      },
    });
  const remove = () => {
    // A fresh pick is dropped here and in the parent, with no request; only the site's own poster
    // is deleted by its attachment_id.
    if (picked) {
      setPicked(undefined);
      onPick(undefined);
    } else if (uploaded) {
      setRemoved(true);
      onRemove(uploaded.attachment_id);
    }
  };

  // The picture keeps its own proportions: 1200 by 800 gives 1.5. A width or height of 0 counts as
  // 1, so the ratio never divides by zero.
  if (shown)
    return (
      <View>
        <AppImage
          source={{ uri: shown.uri }}
          resizeMode="cover"
          style={[styles.picture, { aspectRatio: (shown.width || 1) / (shown.height || 1) }]}
        />
        <IconButton
          icon={{ fontIconName: 'times', weight: 400 }}
          size={18}
          withUnderlay
          tintColor="white"
          accessibilityLabel={t('common:remove')}
          hitSlop={12}
          pressHandler={remove}
          touchableStyle={styles.close}
        />
      </View>
    );
  return (
    <AppTouchableOpacity
      onPress={choose}
      disabled={isLoading}
      style={[styles.empty, { borderColor: colors.borderColor, backgroundColor: colors.bodyBg }]}
    >
      {isLoading ? (
        <ActivityIndicator color={colors.linkColor} />
      ) : (
        <>
          <Icon fontIconName="plus" weight={300} size={24} tintColor={colors.linkColor} />
          <Text style={[global.text, { color: colors.linkColor }]}>{t('videos:uploadThumbImage')}</Text>
        </>
      )}
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  picture: { width: '100%', borderRadius: 6 },
  close: { position: 'absolute', top: 8, end: 8 },
  empty: {
    aspectRatio: 16 / 11,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderRadius: 6,
  },
});
