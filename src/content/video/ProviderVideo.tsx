/*
 * Shows a video in its service's own player, inside a web view that loads the page it is given.
 * Messages from that page arrive in `hear`, which passes fullscreen changes to `turnScreen` and
 * playback states to `useMediaTurn` and the callbacks; in the other direction, an injected script
 * pauses the page's player. The frame takes its shape from `useRatio`, and the same ratio decides
 * how the screen may turn. A notice takes the player's place while the app is offline and nothing
 * has loaded yet.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { getLinkFromUrl, type VideoInfo } from '@/common/videos';
import { t } from '@/config/languages/i18n';
import { handleVideoRequest } from '@/navigation/links/openLink';
import { getNavigationService } from '@/navigation/service';
import { device } from '@/platform/device';
import { screen } from '@/platform/screen';
import { WebView } from '@/platform/webView';
import type { WebViewHandle } from '@/platform/webView/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

import { useMediaTurn } from '../useMediaTurn';
import type { ProviderPage } from './providerPages';
import { type AppVideoProps, isVideoState, type VideoState } from './types';
import { usualRatio, useFrame } from './useFrame';
import { getVimeoEmbedData } from './vimeoEmbed';

interface Props extends AppVideoProps {
  info: VideoInfo;
  page: ProviderPage;
}

/** Vimeo tells the shape of a video beforehand; the others fit theirs into the usual one. */
function useRatio({ provider, url = '' }: VideoInfo): number {
  const [ratio, setRatio] = useState(usualRatio);
  const link = provider === 'vimeo' ? getLinkFromUrl(decodeHtmlEntities(url))?.[0] : undefined;
  // Services other than Vimeo have no link here and keep 16 / 9. An answer of 1080 by 1920 gives
  // 0.5625; one that lacks a width or height changes nothing.
  useEffect(() => {
    if (!link) return undefined;
    // An answer that comes after the link has changed or the view has gone must not set the ratio.
    let isHere = true;
    getVimeoEmbedData(link).then(
      video => isHere && video?.width && video.height && setRatio(video.width / video.height),
      () => undefined, // it is shown in the usual shape
    );
    return () => {
      isHere = false;
    };
  }, [link]);
  return ratio;
}

/** A film that fills the screen may turn it; everything else in the app stands upright. */
async function turnScreen(isFullscreen: boolean, isPortrait: boolean) {
  if (!isFullscreen) return screen.lockPortrait();
  // Unlocking comes before the orientation is read. On Android a film that isn't upright is then
  // held on the side the phone is turned to: 'landscape-left' gives 'left'. If the phone is held
  // upright, nothing matches and the screen stays unlocked.
  screen.unlock();
  if (device.os !== 'android' || isPortrait) return undefined;
  const side = /^landscape-(left|right)$/.exec(await screen.orientation())?.[1];
  return side ? screen.lockLandscape(side as 'left' | 'right') : undefined;
}

/** A video in its service's own player, which stands in a page. */
export function ProviderVideo(props: Props) {
  const { info, page, id, width, autoPlay, videoCallback } = props;
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  const view = useRef<WebViewHandle>(null);
  const [isLoaded, setLoaded] = useState(false);
  // The last state heard, kept in a ref because a change of it draws nothing by itself; `hear`
  // uses it to drop repeats.
  const state = useRef<VideoState>(null);
  const ratio = useRatio(info);

  const tellPlaying = useMediaTurn(id, 'film', () =>
    view.current?.injectJavaScript('window.player && window.player.pause(); true;'),
  );
  const hear = (message: string) => {
    // The whole message must be this JSON without spaces, just as `JSON.stringify` writes it in
    // the page. Anything else has to be one of the known states or is ignored.
    const isFullscreen = /^\{"isFullscreen":(true|false)\}$/.exec(message)?.[1];
    if (isFullscreen) return void turnScreen(isFullscreen === 'true', ratio < 1).catch(() => undefined);
    if (!isVideoState(message) || message === state.current) return undefined;
    state.current = message;
    // Its length may become known only after somebody has pressed play.
    if (message !== 'LOADED') tellPlaying(message === 'PLAYING');
    if (message === 'PLAYING') props.onPlay?.();
    return videoCallback?.({ nativeEvent: { data: message } });
  };

  const frame = [styles.frame, useFrame(width, ratio)];
  // What has come goes on playing when the connection doesn't.
  if (!online && !isLoaded)
    return (
      <View style={[frame, global.offlineVideoContainer]}>
        <Icon fontIconName="wifi-slash" weight={400} size={25} tintColor="#fff" />
        <Text style={[global.smallText, styles.notice]}>{t('videos:notAvailableOffline')}</Text>
      </View>
    );
  const needsPress = !autoPlay && info.provider !== 'wistia' && !device.iPad;
  return (
    <View style={frame}>
      <WebView
        ref={view}
        source={page}
        accessibilityLabel={t('videos:one')}
        originWhitelist={['*']}
        scrollEnabled={false}
        allowsFullscreenVideo
        allowsInlineMediaPlayback
        mediaPlaybackRequiresUserAction={needsPress}
        startInLoadingState
        renderLoading={() => <ActivityIndicator size="large" color={colors.primaryColor} />}
        onShouldStartLoadWithRequest={request => handleVideoRequest(request, getNavigationService())}
        onMessage={({ nativeEvent }) => hear(nativeEvent.data)}
        onLoadStart={props.onLoadStart}
        onLoadEnd={() => {
          // Nothing sets this back to false, so a connection lost later doesn't replace the web
          // view with the notice.
          setLoaded(true);
          props.onLoadEnd?.();
        }}
        style={[StyleSheet.absoluteFill, global.webVideoPlayer]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', backgroundColor: '#000' },
  notice: { color: '#fff', textAlign: 'center', marginTop: 8, paddingHorizontal: 20 },
});
