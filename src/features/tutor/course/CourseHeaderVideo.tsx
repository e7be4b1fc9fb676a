import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getVideoInfo } from '@/common/videos';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindow } from '@/config/theme/windowSize';
import { AppVideo } from '@/content/video/AppVideo';
import { device } from '@/platform/device';
import type { TutorVideoRecord } from '@/records/tutor';

import { getVideoUrl } from '../model/courseVideo';

const widest = 560; // on a tablet more would leave no room for the course
const restBeforePlayer = 1000; // ms: on Android it would hold up the screen as it moves in

/** The film that introduces a course or a lesson. */
export function CourseHeaderVideo({ video }: { video: Partial<TutorVideoRecord> }) {
  const width = useWindow(window => Math.min(window.width - 2 * GUTTER, widest));
  const [isDue, setDue] = useState(device.os === 'ios');
  useEffect(() => {
    const timer = setTimeout(() => setDue(true), restBeforePlayer);
    return () => clearTimeout(timer);
  }, []);
  const { url, id } = getVideoInfo(getVideoUrl(video));
  if (!url) return null;
  return (
    <View style={[styles.frame, { width, minHeight: (width * 9) / 16 }]}>
      {isDue ? (
        <AppVideo
          id={id}
          url={url}
          poster={video.source === 'html5' ? video.video_poster_url : undefined}
          width={width}
          controls
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    alignSelf: 'center',
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'rgba(0, 0, 0, 0.25)',
  },
});
