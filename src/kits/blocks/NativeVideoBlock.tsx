/*
 * Plays one video file in a frame whose height follows the shape of the film. A hidden second view
 * of the same address, paused and muted, loads just to report its measurements. Once these are
 * kept as a ratio that view is dropped, and the player's height is worked out again from the given
 * width. Until then the frame is 16 / 9.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { VideoPlayer } from '@/content/video/VideoPlayer';
import { getExternalCodeSetup } from '@/hooks/registry';
import { VideoView } from '@/platform/video';
import { useOrientation } from '@/ui/sharedHooks/useOrientation';

interface Props {
  url: string;
  width: number;
  poster?: string;
  autoPlay: boolean;
  loop: boolean;
  muted: boolean;
  hasFullscreen: boolean;
}

const usualRatio = 16 / 9;

/** Addresses that are escaped already stay as they are. */
const escaped = (url: string) => encodeURI(url).replace(/%25([\da-f]{2})/gi, '%$1');

/** A file, played by the phone itself, in a frame of its own shape. */
export function NativeVideoBlock({ url, width, ...player }: Props) {
  const [ratio, setRatio] = useState<number>();
  const { lockToPortraitOrientation, unlockAllOrientations } = useOrientation();
  // "a b%20c.mp4" first becomes "a%20b%2520c.mp4", then "a%20b%20c.mp4".
  const source = escaped(url);
  return (
    <View>
      {ratio === undefined ? (
        <VideoView
          source={{ uri: source }}
          paused
          muted
          style={probe}
          onLoad={video => {
            // Without both measurements the ratio stays undefined, which avoids a division by zero
            // and keeps the usual shape.
            if (!video.width || !video.height) return;
            const sides = [video.width, video.height].sort((one, other) => one - other) as [number, number];
            // An upright film may be reported lying, as 1920 by 1080. Sorting gives 1080 / 1920 =
            // 0.5625, so a width of 360 gets a height of 640.
            setRatio(video.orientation === 'portrait' ? sides[0] / sides[1] : video.width / video.height);
          }}
        />
      ) : null}
      <VideoPlayer
        {...player}
        url={source}
        isStream={url.toLowerCase().includes('.m3u8')}
        style={{ width, height: Math.round(width / (ratio ?? usualRatio)), maxWidth: '100%' }}
        onPlaying={isPlaying => {
          if (!isPlaying) lockToPortraitOrientation();
        }}
        onFullscreen={step => {
          if (step === 'willShow') void unlockAllOrientations();
          if (step === 'willHide') lockToPortraitOrientation();
        }}
        {...getExternalCodeSetup().screenHooksApi.videoPlayerModalProps()}
      />
    </View>
  );
}

const probe = { position: 'absolute', width: 0, height: 0 } as const;
