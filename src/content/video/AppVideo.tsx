/*
 * Chooses how a video is played and ties the player to the caller's callbacks. A plain file goes
 * to `VideoFile`; a service's video goes to `ProviderVideo`, or to `VideoFile` as well if there is
 * a local copy. The address is the key of the whole, so another one starts afresh, without the
 * ratio learnt from the last film.
 */
import { useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';

import { getVideoInfo } from '@/common/videos';
import { useAppSelector } from '@/store/hooks';
import { useLocalAsset } from '@/ui/images/localAssets';
import { siteMedia } from '@/ui/images/siteMedia';

import { providerPage } from './providerPages';
import { ProviderVideo } from './ProviderVideo';
import type { AppVideoProps } from './types';
import { usualRatio, useFrame } from './useFrame';
import { usePosterOfCopy } from './usePosterOfCopy';
import { VideoPlayer } from './VideoPlayer';

const fileProvider = 'customVideoType'; // a plain file, no service's page

/** Some sites write a whole media element where an address belongs. */
const addressIn = (text: string) => /<[a-z][^<>]*?\ssrc="([^"]*)"/i.exec(text)?.[1] ?? text;

function VideoFile(props: AppVideoProps) {
  const { url, id, width, poster, autoPlay, controls, loop, muted, videoCallback } = props;
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url);
  // The player gets the address and headers from here, but whether it is a stream is read from the
  // address as given.
  const { uri, headers } = siteMedia(url, { token, serverUrl });
  const [ratio, setRatio] = useState(usualRatio);
  const frame = useFrame(width, ratio);
  return (
    <VideoPlayer
      id={id}
      url={uri}
      autoPlay={autoPlay}
      loop={loop}
      muted={muted}
      hasBar={controls}
      onLoadStart={props.onLoadStart}
      onLoadEnd={video => {
        // Only upright films change the frame: 720 by 1280 gives 0.5625. Others keep the usual
        // ratio.
        if (video.height > video.width) setRatio(video.width / video.height);
        props.onLoadEnd?.();
      }}
      onPlaying={isPlaying => {
        videoCallback?.({ nativeEvent: { data: isPlaying ? 'PLAYING' : 'PAUSED' } });
        if (isPlaying) props.onPlay?.();
      }}
      onEnded={() => videoCallback?.({ nativeEvent: { data: 'ENDED' } })}
      headers={headers}
      isStream={/\.m3u8(\?|#|$)/i.test(url)}
      poster={poster}
      style={[styles.file, frame]}
    />
  );
}

/**
 * The poster is looked up by the original address, because `url` is replaced by that of the copy.
 */
const VideoCopy = ({ copy, ...props }: AppVideoProps & { copy: string }) => (
  <VideoFile {...props} url={copy} poster={usePosterOfCopy(props.url) ?? props.poster} />
);

function Video(props: AppVideoProps) {
  const { url, autoPlay, controls, loop, muted } = props;
  const info = getVideoInfo(url);
  const page = useMemo(
    () => providerPage(info, { autoPlay, controls, loop, muted }),
    [info, autoPlay, controls, loop, muted],
  );
  const copy = useLocalAsset(info.url);
  // A copy comes first, then the address inside a written element: <video src="a.mp4"> gives
  // a.mp4. Other text is taken as it is.
  if (info.provider === fileProvider)
    return <VideoFile {...props} url={copy ?? addressIn(info.url ?? url)} />;
  if (!page) return null;
  return copy ? <VideoCopy {...props} copy={copy} /> : <ProviderVideo {...props} info={info} page={page} />;
}

/** Plays a video in place: a file, what the member has downloaded, or the page of a service that the app knows. */
export const AppVideo = (props: AppVideoProps) => <Video key={props.url} {...props} />;

const styles = StyleSheet.create({
  file: { borderRadius: 10 },
});
