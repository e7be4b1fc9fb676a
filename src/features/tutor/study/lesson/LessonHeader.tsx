import { useIsFocused } from '@react-navigation/native';
import { PixelRatio, StyleSheet, View } from 'react-native';

import { DEVICE_WIDTH, GUTTER } from '@/config/theme/dimensions';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';
import { AppImage } from '@/ui/images/AppImage';

import { CourseHeaderVideo } from '../../course/CourseHeaderVideo';
import { getVideoUrl } from '../../model/courseVideo';
import type { Lesson } from './types';

const width = DEVICE_WIDTH - 2 * GUTTER;
const height = PixelRatio.roundToNearestPixel((DEVICE_WIDTH * 9) / 16);
const nothing = () => undefined;

/** The lesson's film, or else its picture. */
export function LessonHeader({ lesson }: { lesson: Lesson }) {
  const { global } = useTheme();
  const isNavActive = useIsFocused();
  const { video = {}, featuredImage } = lesson;
  const url = getVideoUrl(video);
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
          height={height}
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
  picture: { width, height, borderRadius: 10 },
});
