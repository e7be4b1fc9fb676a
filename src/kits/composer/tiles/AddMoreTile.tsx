/*
 * Draws the plus tile that adds another attachment of the kind the composer already holds, and
 * draws nothing while no photos, videos or files are active. The three flags choose both the
 * picker and the size. Where several are set, photos win over videos and videos over files.
 */
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';

import { chooseSource } from '../pickers/KeyboardOptionsBar';
import type { ComposerOptionsProps } from '../types';
import { photoTile, videoTile } from './sizes';

/** Begins the strip of attachments: one more of the same kind. */
export function AddMoreTile({ composer }: { composer: ComposerOptionsProps }) {
  const { colors } = useTheme();
  const { mediaActive, videoActive, fileActive } = composer;
  if (!mediaActive && !videoActive && !fileActive) return null;
  const press = () => {
    // Runs ahead of the picker for each of the three kinds, files too, despite its name.
    composer.onUploadImagePress();
    if (mediaActive) void chooseSource(t, composer.pickImage, composer.takePicture);
    else if (videoActive) void chooseSource(t, composer.pickVideo, composer.takeVideo);
    else composer.pickFile();
  };
  // With videos alone the square takes the height of their tiles: 91.2 where a photo's side is 80.
  const size = videoActive && !mediaActive ? videoTile().height : photoTile();
  return (
    <IconButton
      icon={{ fontIconName: 'plus', weight: 300 }}
      size={26}
      accessibilityLabel={t('messages:addAttachment')}
      tintColor={colors.textIconColor}
      pressHandler={press}
      touchableStyle={[styles.tile, { width: size, height: size, backgroundColor: colors.bodyBg }]}
    />
  );
}

const styles = StyleSheet.create({
  tile: { marginTop: 5, marginEnd: 5, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
});
