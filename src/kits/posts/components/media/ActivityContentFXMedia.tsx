/*
 * Shows the pictures or videos of a post as a collage whose tiles open a viewer. The media are
 * chosen first, then brought up to date from the shared cache, and their number and kind decide
 * the layout. Only as many as the layout has tiles are drawn, and the last tile tells how many
 * remain. The viewer gets the complete list, so the hidden ones can be reached there too.
 */
import type { Map } from 'immutable';
import { memo, useMemo } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { shallowEqual } from 'react-redux';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { AppTouchableWithoutFeedback } from '@/ui/buttons/AppTouchableWithoutFeedback';
import { type ImageCollectionProps, useOpenImageCollection } from '@/ui/modals/imageCollection';

import type { ActivityViewModel } from '../../viewModel';
import { ActivityImage } from './ActivityImage';
import { useLargeTile } from './largeTile';
import { layoutOf, type Media, pictureAddress, thumbnailAddress, type Tile, tileHeightOf } from './tiles';
import { VideoPlaceholder } from './VideoPlaceholder';

/** A post, or anything else that carries pictures. */
export type Pictured = Pick<ActivityViewModel, 'id' | 'media' | 'videos' | 'feature_media'>;

interface Props {
  item: Pictured;
  /**
   * Its values are spread last into the request for the viewer and so replace those meant for a
   * post, such as parentActivityId.
   */
  viewer?: ImageCollectionProps; // what isn't a post is opened otherwise
  maxWidth: number;
  navigation: ScreenNavigation;
  containerStyle?: StyleProp<ViewStyle>;
  isComment?: boolean;
  disableImagePress?: boolean;
  onImagePressCallback?(index: number): void;
}

/**
 * The cache is typed as optional at both levels, and the lookup copes with its absence by giving
 * undefined for each photo.
 */
type MediaCache = { mediaCache?: { byId?: Map<string, Media> } };
/** Photos that were opened or changed since are newer in the cache that all media share. */
const cachedMedia =
  ({ media }: Pictured) =>
  (state: RootState) => {
    const cache = (state as MediaCache).mediaCache?.byId;
    // The result has the order and length of the post's media, with undefined where nothing is
    // cached. Ids are made strings to match the keys of the map.
    return media.map(({ id }) => cache?.get(String(id)));
  };

/** Pictures or videos of a post as a small collage; a press opens the viewer with all of them. */
export const ActivityContentFXMedia = memo(function ActivityContentFXMedia(props: Props) {
  const { item, maxWidth, navigation, containerStyle, isComment = false } = props;
  const { global } = useTheme();
  // The selector builds a new array on each run. Without the shallow comparison, each change in
  // the store would render the collage again.
  const newer = useAppSelector(cachedMedia(item), shallowEqual);
  const openImages = useOpenImageCollection();

  // A featured picture wins over videos, and videos over photos; the kinds are never mixed in one
  // collage.
  const isVideo = !item.feature_media && item.videos.length > 0;
  const tiles = useMemo<readonly Media[]>(() => {
    if (item.feature_media) return [item.feature_media];
    if (isVideo) return item.videos;
    // Cached fields lie over those of the post, matched by position. A photo that isn't cached
    // keeps its own, since spreading undefined adds nothing.
    return item.media.map((media, index) => ({ ...media, ...newer[index] }));
  }, [item, isVideo, newer]);
  const layout = layoutOf(tiles.length, isVideo);
  const shown = useMemo(() => tiles.slice(0, layout.length), [tiles, layout.length]);
  // This hook must stay above the return for an empty collage, or the number of hooks would differ
  // between renders.
  const large = useLargeTile(item, shown, maxWidth, isComment);
  if (shown.length === 0) return null;

  const press = (index: number) => {
    if (props.disableImagePress) return;
    // The viewer is asked for in the next frame, so the callback below runs before it opens. The
    // index counts in the full list as well, because the shown tiles are its beginning.
    requestAnimationFrame(() =>
      openImages({
        navigation,
        mediaType: isVideo ? 'video' : 'photo',
        images: tiles,
        initialPage: index,
        isActivityComponentEnabled: true,
        isMoveButtonEnabled: true,
        parentActivityId: item.id,
        ...props.viewer,
      }),
    );
    props.onImagePressCallback?.(index);
  };

  // With 9 pictures and a layout of 5 tiles, 5 are shown and 4 hidden, so the tile at index 4 is
  // covered and reads "+4".
  const hidden = tiles.length - shown.length;
  return (
    <View style={[styles.grid, { width: maxWidth }, containerStyle]}>
      {layout.map((tile, index) => {
        const media = shown[index];
        if (!media) return null;
        const isCovered = hidden > 0 && index === shown.length - 1;
        // The first picture takes its height from useLargeTile instead of the layout. Videos
        // don't, nor does a pair of pictures, where both tiles keep the heights of the layout.
        const isLarge = index === 0 && !isVideo && tiles.length !== 2;
        return (
          <AppTouchableWithoutFeedback
            key={media.id ?? index}
            role="button"
            accessibilityLabel={t(isVideo ? 'activities:videoOf' : 'activities:photoOf', {
              number: index + 1,
              count: tiles.length,
            })}
            disabled={props.disableImagePress}
            onPress={() => press(index)}
            style={[
              { width: tile.width, height: isLarge ? large.height : tileHeightOf(tile) },
              !isLarge && styles.gap,
            ]}
          >
            {isVideo ? (
              <VideoPlaceholder
                video={media}
                style={[styles.picture, { height: tile.height }, tile.corners]}
                durationStyle={styles.duration}
                hidePlayMark={isCovered}
              />
            ) : (
              <Photo media={media} tile={tile} large={isLarge ? large : undefined} />
            )}
            {isCovered ? (
              <View style={[styles.more, tile.corners]}>
                <Text style={global.restCount}>+{hidden}</Text>
              </View>
            ) : null}
          </AppTouchableWithoutFeedback>
        );
      })}
    </View>
  );
});

/**
 * Hands one picture to the app's image component or to a customer's. Missing addresses are passed
 * as empty strings, so either component can count on strings.
 */
function Photo({
  media,
  tile,
  large,
}: {
  media: Media;
  tile: Tile;
  large?: ReturnType<typeof useLargeTile>;
}) {
  // The large tile brings its own height and way of fitting the picture; the others use the
  // layout's height and are cropped to cover it.
  const box = large ? { height: large.height } : { height: tile.height };
  return (
    <HookComponent
      Custom={getHookApiByName('activitiesScreenApi')?.ActivityImageComponent}
      Default={ActivityImage}
      thumbnail={thumbnailAddress(media) ?? ''}
      source={pictureAddress(media) ?? ''}
      resizeMode={large ? large.resizeMode : 'cover'}
      styles={{ image: styles.fill, container: [styles.picture, box, tile.corners] }}
    />
  );
}

/**
 * The padding of 1 around a tile and the margin of 1 on the cover belong together: if one changes
 * alone, the cover no longer lies exactly over the picture.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 2 },
  gap: { padding: 1 },
  picture: { width: '100%', borderRadius: 8, overflow: 'hidden', backgroundColor: 'rgba(0,0,0,0.05)' },
  fill: { width: '100%', height: '100%' },
  duration: { bottom: 10, start: 10, end: 'auto' },
  more: {
    ...StyleSheet.absoluteFill,
    margin: 1, // the gap around the picture stays free
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
});
