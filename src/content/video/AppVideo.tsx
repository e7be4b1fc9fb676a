import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { getFormattedUrl, getHostUrl } from '@/common/links';
import { getVideoInfo } from '@/common/videos';
import { links } from '@/platform/links';
import { useAppSelector } from '@/store/hooks';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { imageHeaders } from '@/ui/images/imageHeaders';
import { useLocalAsset } from '@/ui/images/localAssets';

import { VideoPlayer, type VideoPlayerHandle } from './VideoPlayer';

export interface AppVideoProps {
  url: string; // an address or an embed code
  width: number;
  id?: string;
  height?: number;
  controls?: boolean;
  autoPlay?: boolean;
  poster?: string; // of a file
  isNavActive?: boolean; // false: the screen is left, and the video rests
  videoCallback?(event: { nativeEvent: { data: 'PLAYING' | 'PAUSED' | 'ENDED' } }): void; // of a file
}

const fileProvider = 'customVideoType'; // a plain file, no service's page

const playIcon = { fontIconName: 'play', weight: 600 };

function VideoFile({ url, width, poster, autoPlay, isNavActive, videoCallback }: AppVideoProps) {
  const player = useRef<VideoPlayerHandle>(null);
  useEffect(() => {
    if (isNavActive === false) player.current?.pause();
  }, [isNavActive]);
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url);
  return (
    <VideoPlayer
      ref={player}
      url={url}
      autoPlay={autoPlay}
      onPlaying={isPlaying => videoCallback?.({ nativeEvent: { data: isPlaying ? 'PLAYING' : 'PAUSED' } })}
      onEnded={() => videoCallback?.({ nativeEvent: { data: 'ENDED' } })}
      headers={imageHeaders(url, { token, serverUrl })}
      isStream={/\.m3u8(\?|#|$)/i.test(url)}
      poster={poster}
      style={[styles.file, { width }]}
    />
  );
}

/** Plays a file in place. Of a video service it shows the address, and opens it in a browser tab. */
export function AppVideo(props: AppVideoProps) {
  const { url, width } = props;
  const { url: address = url, provider } = getVideoInfo(url);
  const copy = useLocalAsset(address);
  if (provider === fileProvider || copy) return <VideoFile {...props} url={copy ?? address} />;
  const host = getFormattedUrl(getHostUrl(address));
  return (
    <AppTouchableOpacity
      role="link"
      aria-label={host}
      onPress={() => void links.openInBrowserTab(address).catch(() => undefined)}
      style={[styles.screen, { width }]}
    >
      <View style={styles.button}>
        <Icon icon={playIcon} size={28} tintColor="#fff" rtlStyleFix="handled" />
      </View>
      <Text style={styles.host}>{host}</Text>
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  file: { maxWidth: '100%', aspectRatio: 16 / 9, borderRadius: 10 },
  screen: {
    maxWidth: '100%',
    aspectRatio: 16 / 9,
    borderRadius: 10,
    backgroundColor: '#111',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
  },
  button: {
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: 'rgba(255,255,255,0.2)',
    alignItems: 'center',
    justifyContent: 'center',
  },
  host: { color: 'rgba(255,255,255,0.8)', fontSize: 13 },
});
