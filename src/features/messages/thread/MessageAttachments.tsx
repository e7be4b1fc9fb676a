/*
 * Draws what stands under a message's text in a fixed order: pictures and videos together, a GIF,
 * documents, then a line of group text. Each block appears only if the message has something for
 * it, so a plain message gives an empty fragment. The widths are worked out here, and shared
 * components do the drawing. For a live message, presses on pictures and documents are turned off.
 */
import { StyleSheet, View } from 'react-native';

import { useWindowHeight, useWindowWidth } from '@/config/theme/windowSize';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { GifVideoPlayer } from '@/kits/composer/gifs/GifVideoPlayer';
import { Piece } from '@/kits/pieces';
import { ActivityContentFXMedia, type Pictured } from '@/kits/posts/components/media/ActivityContentFXMedia';
import { sizeInRecord } from '@/kits/posts/components/media/largeTile';
import type { Linking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

import type { MessageViewModel } from '../data/messageViewModel';

interface Props extends Pick<Linking, 'attemptDeepLink'> {
  message: MessageViewModel;
  width: number;
  navigation: ScreenNavigation;
  hideKeyboard(): void;
}

const shareOfGif = 0.76; // of the screen's width
const widest = 420; // points: on a tablet pictures stay beside their words
const narrowest = 120;
const tallest = 0.45; // of its height
const viewer = {
  isActivityComponentEnabled: false,
  isMoveButtonEnabled: false,
  showActionButtons: false,
  parentActivityId: undefined,
};

/** A tall picture alone leaves room for the words around it. */
function widthOf({ media, videos }: Pictured, room: number, highest: number): number {
  // The room counts only up to `widest`: 600 points give 420, while 300 stay 300.
  const most = Math.min(room, widest);
  // Only a single picture without videos is sized by its own shape. Several, or one whose size
  // isn't known, take the full `most`.
  const size = videos.length === 0 && media.length === 1 ? sizeInRecord(media[0]) : undefined;
  // This is the width at which the picture is `highest` tall. With highest 360, a picture of 600
  // by 1200 gets 360 * 600 / 1200 = 180. One of 200 by 1200 would get 60 and is held at 120.
  return size ? Math.max(narrowest, Math.min(most, (highest * size.width) / size.height)) : most;
}

/** All that a message brings besides its text. */
export function MessageAttachments({ message, width, navigation, attemptDeepLink, hideKeyboard }: Props) {
  const { global, colors } = useTheme();
  const highest = useWindowHeight() * tallest;
  // The GIF goes by the window and not by `width`: a window of 400 points gives 304, and from
  // about 553 on it stays at 420.
  const gifWidth = Math.min(useWindowWidth() * shareOfGif, widest);
  const { id, media = [], videos = [], documents = [], gif, groupText } = message;
  const pictured: Pictured = { id, media: [...media], videos: [...videos], feature_media: null };
  // Links in the group text take just the font family and weight from here; the rest comes from
  // `itemMeta`.
  const { fontFamily, fontWeight } = StyleSheet.flatten(global.textAltMedium);
  return (
    <>
      {media.length + videos.length > 0 ? (
        <ActivityContentFXMedia
          item={pictured}
          viewer={viewer}
          maxWidth={widthOf(pictured, width, highest)}
          navigation={navigation}
          disableImagePress={message.isLiveMessage}
          onImagePressCallback={hideKeyboard}
          containerStyle={styles.below}
        />
      ) : null}
      {gif?.video_url ? (
        <View style={styles.below}>
          <GifVideoPlayer url={gif.video_url} poster={gif.preview_url} width={gifWidth} />
        </View>
      ) : null}
      {documents.length > 0 ? (
        <View style={styles.below}>
          <Piece
            piece="ActivityDocuments"
            documents={documents}
            navigation={navigation}
            pressDisabled={message.isLiveMessage}
            onItemPressCallback={hideKeyboard}
          />
        </View>
      ) : null}
      {groupText ? (
        <View style={styles.group}>
          <Icon fontIconName="users" weight={400} size={16} tintColor={colors.descLightTextColor} />
          <RichHtmlText
            richText={groupText}
            style={global.itemMeta}
            limitLines={false}
            colors={colors}
            tagsStyles={{ a: [global.itemMeta, { fontFamily, fontWeight, textDecorationLine: 'none' }] }}
            onLinkPress={url => void attemptDeepLink(false)(null, url)}
          />
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  below: { marginTop: 10 },
  group: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 8 },
});
