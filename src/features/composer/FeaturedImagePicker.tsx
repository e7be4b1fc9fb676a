import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { nameOfPicked } from '@/common/files';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { chooseSource } from '@/kits/composer/pickers/KeyboardOptionsBar';
import { pickImage, takePicture } from '@/kits/composer/pickers/pickers';
import { getFeaturedImage } from '@/kits/composer/uploads/featuredImage';
import { featuredImageRemoved, featuredImageUploadRequested } from '@/kits/composer/uploads/uploadActions';
import type { PickedMedia } from '@/platform/picker/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

interface Props {
  ref?: Ref<{ openImageSelector(): void }>;
  group_id?: Id;
  maxSize?: number; // MB
}

const compressed = { maxWidth: 1200, maxHeight: 1200, quality: 0.8, multiple: false } as const;
const lastLook = 100; // ms for which the picked picture stays, until the uploaded one is drawn

function usePickedImage(groupId: Props['group_id'], maxSize: number) {
  const dispatch = useAppDispatch();
  const isUploading = useAppSelector(state => getFeaturedImage(state, groupId).loading);
  const [local, setLocal] = useState<string | null>(null);
  useEffect(() => {
    if (isUploading || local === null) return undefined;
    const timer = setTimeout(() => setLocal(null), lastLook);
    return () => clearTimeout(timer);
  }, [isUploading, local]);

  const upload = (picked: PickedMedia | readonly PickedMedia[]) => {
    const photo = (Array.isArray(picked) ? picked[0] : picked) as PickedMedia | undefined;
    if (!photo) return;
    const { path, mime, height, width } = photo;
    setLocal(path);
    dispatch(
      featuredImageUploadRequested(path, mime, nameOfPicked(photo), 'uri', groupId, { height, width }),
    );
  };
  const limits = {
    t,
    maxSize,
    uploadLimit: 1,
    uploadedImagesCount: 0,
    config: { kind: 'photo' as const, ...compressed },
    handleSelection: upload,
  };
  const choose = () =>
    chooseSource(
      t,
      () => void pickImage({ ...limits, type: 'photo' }),
      () => void takePicture(limits),
    );
  return { local, choose };
}

/** The wide picture above a post: picked, uploaded at once, and taken away again. */
export function FeaturedImagePicker({ ref, group_id: groupId, maxSize = 10.485_76 }: Props) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const { image, progress } = useAppSelector(state => getFeaturedImage(state, groupId));
  const { local, choose } = usePickedImage(groupId, maxSize);
  useImperativeHandle(ref, () => ({ openImageSelector: () => void choose() }));

  if (local !== null)
    return (
      <View style={styles.box}>
        <AppImage source={{ uri: local }} style={styles.picture} resizeMode="cover" />
        <View style={[StyleSheet.absoluteFill, styles.middle]}>
          <ActivityIndicator color={colors.whiteColor} />
        </View>
        <View style={styles.band}>
          <Text style={[global.textSmall, { color: colors.whiteColor }]}>
            {t('activities:uploadFeaturedImageProgress', { progress: Math.min(100, Math.trunc(progress)) })}
          </Text>
        </View>
      </View>
    );
  if (!image)
    return (
      <AppTouchableOpacity
        onPress={() => void choose()}
        style={[styles.box, styles.middle, { backgroundColor: colors.bodyBg }]}
      >
        <Icon fontIconName="camera" weight={200} size={48} tintColor={colors.linkColor} />
        <Text style={[global.text, { color: colors.linkColor }]}>{t('activities:uploadFeaturedImage')}</Text>
      </AppTouchableOpacity>
    );
  const { media } = image;
  const remove = () =>
    dispatch(featuredImageRemoved({ upload_id: media.id || media.upload_id, ...media }, true, groupId));
  return (
    <View style={styles.box}>
      <AppImage
        source={{ uri: media.url || media.medium || media.thumb || '' }}
        style={styles.picture}
        resizeMode="cover"
      />
      {media.can_edit_feature_image === false ? null : (
        <IconButton
          icon={{ fontIconName: 'times', weight: 300 }}
          size={18}
          withUnderlay
          accessibilityLabel={t('common:remove')}
          tintColor={colors.whiteColor}
          hitSlop={10}
          pressHandler={remove}
          touchableStyle={styles.remove}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { height: 115, borderRadius: 10, overflow: 'hidden', marginVertical: 10 },
  middle: { alignItems: 'center', justifyContent: 'center' },
  picture: { width: '100%', height: '100%' },
  band: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    padding: 4,
    alignItems: 'center',
    backgroundColor: '#000a',
  },
  remove: { position: 'absolute', top: 8, end: 8 },
});
