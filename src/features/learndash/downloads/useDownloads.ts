import { useEffect, useState } from 'react';

import type { Id } from '@/common/records';
import type { CourseRecord } from '@/records/learndash';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { getSiteId } from '@/store/site/sites';

import { mayHaveDownloads } from './hasDownloads';
import { whenOffline } from './loadOffline';
import type { DownloadState } from './manager/DownloadRecords';
import { withLateChanges } from './tables/lateChanges';
import { isOnPhone, parentDownloadId } from './types';

/** Begins once there is something to watch; gives what ends it. */
export function watch(begin: (offline: Awaited<ReturnType<typeof whenOffline>>) => () => void): () => void {
  let stop: (() => void) | undefined;
  let isOver = false;
  whenOffline().then(
    offline => {
      if (!isOver) stop = begin(offline);
    },
    () => undefined, // without its code nothing is on the phone
  );
  return () => {
    isOver = true;
    stop?.();
  };
}

export const useOwner = () => {
  const siteId = useAppSelector(state => Number(getSiteId(state)));
  const userId = useAppSelector(state => Number(state.user.userObject?.id ?? 0));
  return { siteId, userId };
};

export function useIsDownloaded(courseId: Id): boolean {
  const { siteId, userId } = useOwner();
  const [isDownloaded, setDownloaded] = useState(false);
  useEffect(() => {
    const look = ({ parentDownloads }: DownloadState) => {
      setDownloaded(isOnPhone(parentDownloads.get(parentDownloadId(siteId, userId, courseId))));
    };
    return watch(({ downloads }) => downloads.subscribeDownloadStateListener(look));
  }, [siteId, userId, courseId]);
  return isDownloaded;
}

export function useDownloadedCourses() {
  const store = useAppStore();
  const { siteId, userId } = useOwner();
  const [courses, setCourses] = useState<readonly CourseRecord[]>();
  useEffect(() => {
    let known = '';
    return watch(({ downloads, query }) =>
      downloads.subscribeDownloadStateListener(({ parentDownloads }) => {
        const own = [...parentDownloads.values()].filter(
          parent => parent.siteId === siteId && parent.userId === userId,
        );
        const now = own.map(({ id, status }) => `${id} ${status}`).join() || 'none';
        if (now === known) return;
        known = now;
        const ids = own.map(({ postId }) => postId);
        const asked = withLateChanges(query).then(kept => kept.fetchCourses(siteId, userId, ids));
        asked.then(
          kept => {
            if (now !== known) return;
            // A course whose download waits for its turn, or for Wi-Fi, isn't on the phone yet.
            const seen = store.getState().coursesCache?.byId;
            const waiting = ids.filter(id => !kept.some(course => course.id === id));
            setCourses([...kept, ...waiting.flatMap(id => seen?.get(String(id)) ?? [])]);
          },
          () => setCourses([]),
        );
      }),
    );
  }, [store, siteId, userId]);
  return { courses: courses ?? [], isLoading: courses === undefined && mayHaveDownloads() };
}
