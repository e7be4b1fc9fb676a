/*
 * Lays out photos or videos as a grid of tiles and opens the viewer at the one pressed. A single
 * photo is treated apart: its height follows from its own proportions, taken from the record or
 * else measured. Larger sets follow a fixed layout, and what has no tile is counted on the last
 * one. The viewer gets the whole set, so hidden pictures can be reached there.
 */
import { useState } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindowWidth } from '@/config/theme/windowSize';
import { sizeInRecord } from '@/kits/posts/components/media/largeTile';
import { layoutOf, tileHeightOf } from '@/kits/posts/components/media/tiles';
import { VideoPlaceholder } from '@/kits/posts/components/media/VideoPlaceholder';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { AppTouchableWithoutFeedback } from '@/ui/buttons/AppTouchableWithoutFeedback';
import { usePictureSize } from '@/ui/images/pictureSize';
import { ProgressiveImage } from '@/ui/images/ProgressiveImage';
import { type ShownMedia, useOpenImageCollection } from '@/ui/modals/imageCollection';

import { lonePictureHeight, pictureOf, sizingPictureOf, thumbnailOf } from './attachments';

interface Props {
  item: { media?: readonly ShownMedia[]; videos?: readonly ShownMedia[] };
  navigation: ScreenNavigation;
  containerStyle?: StyleProp<ViewStyle>;
  showActionButtons?: boolean;
  pressDisabled?: boolean;
  /**
   * Runs one frame after the press, directly before the viewer is told to open.
   */
  onItemPressCallback?(): void; // before the viewer opens: a keyboard can go
}

/** The photos, or the videos, of a message or of a talk; a press opens the viewer with all of them. */
export function ImageCollection(props: Props) {
  const { item, navigation, containerStyle, showActionButtons, pressDisabled = false } = props;
  const { global, colors } = useTheme();
  const openImages = useOpenImageCollection();
  // Settled at the first draw and kept for as long as the component is mounted. Videos win where
  // an item has both.
  const [isVideo] = useState(() => (item.videos?.length ?? 0) > 0);
  const images = (isVideo ? item.videos : item.media) ?? [];
  // A single video doesn't count as lone: it keeps the height of its tile.
  const isLone = !isVideo && images.length === 1;
  const lone = isLone && images[0] ? sizingPictureOf(images[0]) : undefined;
  const recorded = isLone ? sizeInRecord(images[0]) : undefined;
  // A recorded size makes measuring needless, so no address is passed then. It also serves as the
  // default while the hook has no size to give.
  const { size = recorded } = usePictureSize(recorded ? undefined : lone);
  const largestSide = useWindowWidth() - 80;
  // Until a size is known the photo gets a square's height: in a window 400 wide that is 400 - 80
  // = 320.
  const loneHeight = (size && lonePictureHeight(size, largestSide)) ?? largestSide;
  const tiles = layoutOf(images.length, false, false);
  // Seven pictures on five tiles, for example, would leave 2, shown as "+2" on the last tile.
  const hidden = images.length - tiles.length;

  const press = (initialPage: number) => {
    // Waiting for the next frame lets the press finish before the callback and the viewer start
    // their work.
    requestAnimationFrame(() => {
      props.onItemPressCallback?.();
      openImages({
        navigation,
        mediaType: isVideo ? 'video' : 'image',
        images,
        initialPage,
        showPageIndicator: true,
        isActivityComponentEnabled: true,
        isMoveButtonEnabled: false,
        disableFooter: false,
        showActionButtons,
      });
    });
  };
  // Stands below the hooks on purpose: React needs them to run in the same order at each draw,
  // also when there is nothing to show.
  if (images.length === 0) return null;
  return (
    <View style={[styles.grid, containerStyle]}>
      {tiles.map((tile, index) => {
        // Tiles and pictures share their index, so the first tile shows the first picture, and a
        // press can pass its index on as the viewer's first page.
        const media = images[index];
        if (!media) return null;
        const height = isLone ? loneHeight : tile.height;
        // The count covers hidden pictures too, so a screen reader announces the size of the whole
        // set.
        const name = t(isVideo ? 'activities:videoOf' : 'activities:photoOf', {
          number: index + 1,
          count: images.length,
        });
        // The index in the key keeps it unique when the same picture occurs twice. A record
        // without any fields can't be pressed. On the last tile the play mark gives way to the
        // number of hidden videos, which is drawn over the middle.
        return (
          <AppTouchableWithoutFeedback
            key={`${media.id}-${index}`}
            role="button"
            accessibilityLabel={name}
            disabled={pressDisabled || Object.keys(media).length === 0}
            onPress={() => press(index)}
            style={{
              width: tile.width,
              height: isLone ? loneHeight : tileHeightOf(tile),
              padding: isVideo || images.length === 1 ? 2 : 1,
            }}
          >
            {isVideo ? (
              <VideoPlaceholder
                video={media}
                style={[styles.picture, { height }, tile.corners]}
                durationStyle={styles.duration}
                hidePlayMark={hidden > 0 && index === tiles.length - 1}
              />
            ) : (
              <ProgressiveImage
                thumbnailSource={thumbnailOf(media) ? { uri: thumbnailOf(media) } : null}
                source={{ uri: lone || pictureOf(media) }}
                resizeMode={isLone ? 'contain' : 'cover'}
                containerStyle={[
                  styles.picture,
                  { height },
                  tile.corners,
                  isLone && { backgroundColor: colors.bodyBg },
                ]}
              />
            )}
            {hidden > 0 && index === tiles.length - 1 ? (
              <View style={styles.more}>
                <Text style={global.restCount}>+{hidden}</Text>
              </View>
            ) : null}
          </AppTouchableWithoutFeedback>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  picture: { width: '100%', borderRadius: 8, overflow: 'hidden', backgroundColor: 'rgba(0,0,0,0.05)' },
  duration: { bottom: 10, start: 8, end: 'auto' },
  more: {
    ...StyleSheet.absoluteFill,
    margin: 2,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
});
