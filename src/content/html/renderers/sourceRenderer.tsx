/*
 * Plays what the `src` of an element points to, inside a web view. The renderer passes on the
 * screen's settings; the component makes the address absolute, has a page of HTML built around it
 * and shows that page. If focus, address or page is missing, the result is null and nothing is
 * drawn.
 */
import { useCallback, useSyncExternalStore } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { getBaseUrl } from '@/common/links';
import { GUTTER } from '@/config/theme/dimensions';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { windowSize } from '@/config/theme/windowSize';
import { WebView } from '@/platform/webView';

import { absoluteAddress } from '../addresses';
import { mediaPage, mediaTypeOf } from '../mediaPages';
import type { HtmlRenderer, HtmlRendererProps } from '../renderer';

type Look = { width?: number | string; backgroundColor?: string };
const lookOf = (style: StyleProp<ViewStyle>) => StyleSheet.flatten(style) as Look | undefined;

interface FocusHandle {
  isFocused(): boolean;
  addListener?(event: 'focus' | 'blur', listener: () => void): () => void;
}

function useFocusOf(navigation: FocusHandle | undefined): boolean {
  // React subscribes anew when this function changes, so it stays the same for as long as the
  // navigation does.
  const subscribe = useCallback(
    (listener: () => void) => {
      // A handle may lack addListener. Its entries are then undefined, and the cleanup skips them.
      const ends = (['focus', 'blur'] as const).map(event => navigation?.addListener?.(event, listener));
      return () => ends.forEach(end => end?.());
    },
    [navigation],
  );
  // Without a navigation this is false, so nothing is ever drawn.
  return useSyncExternalStore(subscribe, () => navigation?.isFocused() ?? false);
}

interface Props extends Pick<HtmlRendererProps, 'element' | 'style'> {
  navigation: FocusHandle | undefined;
  ground: string;
  width: number;
  audioStyle: StyleProp<ViewStyle>;
  videoStyle: StyleProp<ViewStyle>;
}

function MediaSource({ element, style, navigation, ground, width, audioStyle, videoStyle }: Props) {
  const isFocused = useFocusOf(navigation);
  const given = element.attribs.src;
  if (!isFocused || !given) return null;
  const src = absoluteAddress(given);
  const [audio, video] = [lookOf(audioStyle), lookOf(videoStyle)];
  // A film takes the width of its style only if that is a number: "100%" falls back to the usual
  // width.
  const page = mediaPage(
    src,
    mediaTypeOf(element.attribs),
    { backgroundColor: audio?.backgroundColor ?? ground, width: audio?.width },
    {
      backgroundColor: video?.backgroundColor ?? ground,
      width: typeof video?.width === 'number' ? video.width : width,
    },
  );
  if (!page) return null;
  const isAudio = page.kind === 'audio';
  // Later styles win, so a height in audioStyle replaces the 55, and one in videoStyle the 200.
  return (
    <WebView
      source={{ html: page.html, baseUrl: getBaseUrl(src) }}
      originWhitelist={['*']}
      allowsFullscreenVideo
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction
      scrollEnabled={false}
      style={[
        { height: isAudio ? 55 : 200, width, backgroundColor: ground },
        style,
        isAudio ? audioStyle : videoStyle,
      ]}
    />
  );
}

/** Sounds and films in a text. They live only while their screen is in focus, so that leaving it ends them. */
export const sourceRenderer =
  (
    navigation: FocusHandle | undefined,
    colors: Pick<ThemeColors, 'bodyBg'>,
    width = windowSize().width - 2 * GUTTER,
    audioStyle: StyleProp<ViewStyle> = {},
    videoStyle: StyleProp<ViewStyle> = {},
  ): HtmlRenderer =>
  ({ element, style }) => (
    <MediaSource
      element={element}
      style={style}
      navigation={navigation}
      ground={colors.bodyBg}
      width={width}
      audioStyle={audioStyle}
      videoStyle={videoStyle}
    />
  );
