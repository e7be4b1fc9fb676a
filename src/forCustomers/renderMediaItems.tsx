/*
 * Draws media records as a strip of pictures that can be pressed. It is a plain function that
 * returns elements and calls no hooks, so it can be called in the middle of another component's
 * render. What a press does is left to the caller, who gets the item and its index.
 */
import { type ImageStyle, ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import type { MediaRecord } from '@/records/media';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AppImage } from '@/ui/images/AppImage';

/**
 * The strip reads only the title, as the label for screen readers, and the thumbnail. Neither
 * identifies an item, and the keys are positions in the list.
 */
type MediaItem = Pick<MediaRecord, 'title' | 'attachment_data'>;

/** Photos and videos in a row that scrolls sideways. */
export const renderMediaItems = <T extends MediaItem>(
  items: readonly T[],
  imageStyle: StyleProp<ImageStyle>,
  onPress: (item: T, index: number) => void,
  containerStyle?: StyleProp<ViewStyle>,
) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} style={[styles.strip, containerStyle]}>
    {items.map((item, index) => (
      <AppTouchableOpacity key={index} aria-label={item.title} onPress={() => onPress(item, index)}>
        <AppImage source={{ uri: item.attachment_data?.thumb }} style={imageStyle} />
      </AppTouchableOpacity>
    ))}
  </ScrollView>
);

const styles = StyleSheet.create({ strip: { marginVertical: 8 } });
