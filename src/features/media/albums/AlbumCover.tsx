/*
 * Draws one album as a square cover with its title and date below, reading the album from the
 * cache by id. The parent passes only an id, a size and a handler, so memo can skip covers whose
 * album and props haven't changed.
 */
import { memo, useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { i18n } from '@/config/languages/i18n';
import { FontWeights } from '@/config/theme/fontWeights';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';
import { ShortText } from '@/ui/ShortText';

import { getAlbumsMap } from '../cache/albumsCache';
import { albumToViewModel } from '../cache/viewModels';

interface Props {
  id: number;
  size: number; // points
  /**
   * Gets the id back, so a list can share one stable function among its covers instead of making
   * one for each, which would defeat memo.
   */
  onPress(id: number): void;
}

/** An album shows its newest photo. */
export const AlbumCover = memo(function AlbumCover({ id, size, onPress }: Props) {
  const { global, colors } = useTheme();
  const record = useAppSelector(state => getAlbumsMap(state).get(String(id)));
  // The view model is a new object at each conversion, so it is kept until the cached record
  // itself changes.
  const album = useMemo(() => record && albumToViewModel({ config: i18n })(record), [record]);
  // An album missing from the cache takes up no space at all.
  if (!album) return null;
  const picture = album.photos[0]?.attachment_data;
  // The large picture is preferred, then the thumbnail. Empty addresses are skipped like missing
  // ones, and an album without photos ends up with the icon.
  const cover = picture?.large || picture?.thumb;
  const standIn = <Icon fontIconName="images" weight={300} size={40} tintColor={colors.borderColor} />;
  return (
    <Pressable role="button" aria-label={album.title} onPress={() => onPress(id)} style={{ width: size }}>
      <View style={[styles.cover, { height: size, backgroundColor: colors.bodyBg }]}>
        {cover ? (
          <AppImage
            source={{ uri: cover }}
            resizeMode="cover"
            standIn={standIn}
            style={StyleSheet.absoluteFill}
          />
        ) : (
          standIn
        )}
      </View>
      <ShortText lines={1} style={[global.text, styles.title]}>
        {album.title}
      </ShortText>
      <ShortText lines={1} style={[global.textSmall, { color: colors.descLightTextColor }]}>
        {album.dateCreated}
      </ShortText>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  cover: { borderRadius: 16, overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  title: { marginTop: 8, fontWeight: FontWeights.semiBold },
});
