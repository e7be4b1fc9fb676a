/*
 * Shows the video of a lesson or topic in the app's player or in a customer's Video slot. The
 * site's settings decide on autoplay and controls, the window on the size, and the end of the
 * video is reported through onEnd.
 */
import { PixelRatio } from 'react-native';

import { getVideoInfo } from '@/common/videos';
import { readingWidth, useWindow } from '@/config/theme/windowSize';
import { AppVideo } from '@/content/video/AppVideo';
import type { AppVideoProps } from '@/content/video/types';
import { HookComponent } from '@/hooks/HookComponent';
import type { VideoProgressRecord } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';

import { slotsOf } from './slots';
import type { StudyItem } from './StudyPage';

type PlayerHandler = NonNullable<AppVideoProps['videoCallback']>;
/**
 * Here videoCallback is a function that returns the handler. Player calls it while rendering and
 * gives AppVideo the result; a customer's player has to make the same call.
 */
type PlayerProps = Omit<AppVideoProps, 'videoCallback'> & { videoCallback(): PlayerHandler };

const Player = ({ url, videoCallback, ...props }: PlayerProps) => {
  // Where no id or url is found, the address as given stands in for it.
  const info = getVideoInfo(url);
  return <AppVideo {...props} id={info.id ?? url} url={info.url ?? url} videoCallback={videoCallback()} />;
};

interface Props {
  item: StudyItem;
  isActive: boolean; // the page is in front
  onEnd(): void;
  hooks: object; // what customers' players are given beside the rest
}

/** The video of a lesson or topic, played as the site wants it. */
export function StudyVideo({ item, isActive, onEnd, hooks }: Props) {
  const { kind, vm, rules, isWatched } = item;
  const { global } = useTheme();
  const width = useWindow(readingWidth);
  const video: VideoProgressRecord = vm.settings.video ?? {};
  const follow: PlayerHandler = ({ nativeEvent }) => {
    if (nativeEvent.data === 'ENDED') onEnd();
  };
  // Without autoplay the controls are shown even if the site turns them off, so that there is a
  // way to start the video. The height keeps 16:9: a width of 400 gives 225.
  return (
    <HookComponent
      Custom={slotsOf(kind).Video}
      Default={Player}
      {...hooks}
      {...{ [kind]: vm }}
      url={vm.videoUrl ?? ''}
      autoPlay={video.auto_start}
      controls={video.show_controls || !video.auto_start}
      width={width}
      height={PixelRatio.roundToNearestPixel((width * 9) / 16)}
      global={global}
      isNavActive={isActive}
      showVideo={rules.showVideo}
      videoWatched={isWatched}
      videoCallback={() => follow}
    />
  );
}
