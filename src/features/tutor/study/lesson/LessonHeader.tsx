/*
 * Draws what stands above the tabs of a lesson: a player if the lesson has a video address, or
 * else its picture. The player can be replaced through the hook registry, so it is handed more
 * props than the default may need.
 */
import { useIsFocused } from '@react-navigation/native';
import { PixelRatio, StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';
import { AppImage } from '@/ui/images/AppImage';

import { CourseHeaderVideo } from '../../course/CourseHeaderVideo';
import { getVideoUrl } from '../../model/courseVideo';
import type { Lesson } from './types';

/**
 * Fills the callbacks that a replacing component may call; here nothing follows from them.
 */
const nothing = () => undefined;

/** The lesson's film, or else its picture. */
export function LessonHeader({ lesson }: { lesson: Lesson }) {
  const { global } = useTheme();
  // The gutters match the padding of the block. The height follows at 16 to 9, so a width of 320
  // gives 180, rounded to whole device pixels.
  const width = useWindowWidth() - 2 * GUTTER;
  // Tells the player whether this screen is in front, as it stays mounted beneath others.
  const isNavActive = useIsFocused();
  const { video = {}, featuredImage } = lesson;
  const url = getVideoUrl(video);
  // Returns before the block is drawn, since its padding would leave a gap without video or
  // picture.
  if (!url && !featuredImage) return null;
  return (
    <View style={styles.block}>
      {url ? (
        <HookComponent
          Custom={getExternalCodeSetup().lessonSingleScreenApi.VideoProgressionComponent}
          Default={CourseHeaderVideo}
          video={video}
          lesson={lesson}
          url={url}
          controls
          autoPlay={false}
          showVideo
          global={global}
          videoWatched={false}
          setVideoWatched={nothing}
          completeLesson={nothing}
          videoCallback={nothing}
          onCompleteButtonClick={nothing}
          width={width}
          height={PixelRatio.roundToNearestPixel((width * 9) / 16)}
          isNavActive={isNavActive}
          lessonVideoStyle={styles.video}
        />
      ) : (
        <AppImage source={{ uri: featuredImage }} style={styles.picture} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { paddingTop: GUTTER, paddingHorizontal: GUTTER },
  video: { borderRadius: 10, overflow: 'hidden' },
  picture: { width: '100%', aspectRatio: 16 / 9, borderRadius: 10 },
});
