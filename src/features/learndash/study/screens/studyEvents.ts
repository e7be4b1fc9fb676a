import { useEffect, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';

import { useEffectEvent } from '@/platform/useEffectEvent';
import type { VideoProgressRecord } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

import type { Completion } from '../../courses/data/courseActions';

interface Loading {
  isActive: boolean;
  isLoading: boolean;
  hasFailed: boolean;
  reload(): void;
}

/** Whoever comes back from a topic or quiz sees what it has changed. Without a connection the phone is asked. */
function useReload({ isActive, isLoading, hasFailed, reload }: Loading) {
  const lookAgain = useEffectEvent(() => {
    if (!isLoading) reload();
  });
  useEffect(() => {
    if (isActive) lookAgain();
  }, [isActive]);

  const online = useAppSelector(state => state.network.online);
  useEndOf(online, () => {
    if (isLoading || hasFailed) reload();
  });
}

interface Watching {
  video: VideoProgressRecord | undefined;
  isWatched: boolean;
  watch(): void;
  reload(): void;
  complete(action: Completion): void;
}

/** The first time that a video ends, the site opens what follows it, and may want the step to be done by itself. */
const useVideoEnd =
  ({ video, isWatched, watch, reload, complete }: Watching) =>
  () => {
    if (isWatched) return;
    watch();
    reload();
    if (video?.shown !== 'AFTER' || !video.shown_after_lesson_video_auto_complete) return;
    const seconds = Number(video.shown_after_lesson_video_auto_complete_delay) || 0;
    setTimeout(() => complete('complete'), seconds * 1000);
  };

/** What lessons and topics go through alike while they are open, as their page wants it. */
export function useStudyVisit({ isActive, hasFailed, isLoading, ...watching }: Loading & Watching) {
  const [isTimeOver, setTimeOver] = useState(false);
  const scrollRef = useRef<ScrollView>(null);
  useReload({ isActive, isLoading, hasFailed, reload: watching.reload });
  const onVideoEnd = useVideoEnd(watching);
  return { isTimeOver, onTimeOver: () => setTimeOver(true), scrollRef, onVideoEnd };
}
