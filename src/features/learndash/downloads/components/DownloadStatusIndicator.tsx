import { type ComponentProps, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isSameId } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { DownloadStatusIndicator as Slot } from '@/kits/courses/downloads';
import { useSinglePress } from '@/kits/courses/useSinglePress';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';

import { enrollRequested } from '../../courses/data/courseActions';
import { loadOffline } from '../loadOffline';
import type { DownloadState } from '../manager/DownloadRecords';
import { type DownloadRecord, parentDownloadId, shownStatus } from '../types';
import { useOwner, watch } from '../useDownloads';
import { DownloadIcon } from './DownloadIcon';
import { DownloadProgress, DownloadUpdateProgress } from './DownloadProgress';

const leastProgress = 0.05; // the ring shows from the first moment
const hitSlop = 10;

interface Shown {
  download?: DownloadRecord;
  progress: number;
}

function shownAfter(before: Shown, id: string, { parentDownloads, childDownloads }: DownloadState): Shown {
  const download = parentDownloads.get(id);
  if (download === before.download && download?.status !== 'Started') return before;
  const children = download?.status === 'Started' ? (childDownloads.get(id) ?? []) : [];
  const done = children.filter(({ status }) => status === 'Complete').length;
  // More and more is found to fetch: the ring never runs backwards for it.
  const progress = done > 0 ? Math.max(before.progress, done / children.length) : leastProgress;
  return download === before.download && progress === before.progress ? before : { download, progress };
}

/** Where a member keeps a course on the phone, sees how far that is, and deletes it again. */
export function DownloadStatusIndicator(props: ComponentProps<typeof Slot>) {
  const { postId, size, lightStyle, iconColor, iconContainerStyle, hookApi, withUnderlay } = props;
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const { siteId, userId } = useOwner();
  const isOffered = useAppSelector(state => isFeatureEnabled(state)(Features.OFFLINE_SUPPORT));
  const [{ download, progress }, setShown] = useState<Shown>({ progress: leastProgress });
  const [isUpdating, setUpdating] = useState(false);
  const id = parentDownloadId(siteId, userId, postId);
  const press = useSinglePress(download?.dateAdded ?? 0, undefined); // the second of two would take the first back

  useEffect(
    () =>
      watch(({ downloads, queue }) => {
        const ends = [
          downloads.subscribeDownloadStateListener(state =>
            setShown(before => shownAfter(before, id, state)),
          ),
          queue.subscribeCourseUpdating(courseId => setUpdating(isSameId(courseId, postId))),
        ];
        return () => ends.forEach(end => end());
      }),
    [id, postId],
  );

  const api = getExternalCodeSetup();
  if (!api.sqliteApi.enabled || !isOffered) return null;

  const start = () => {
    dispatch(enrollRequested(postId));
    void loadOffline().then(({ downloads }) => downloads.queueParentDownload(Number(postId)));
  };
  const cancel = () => {
    if (download) void loadOffline().then(({ downloads }) => downloads.cancel(download));
  };
  const openOptions = async () => {
    const options = [t('course:delete'), t('course:cancel')];
    const choice = { options, cancelIndex: 1, destructiveIndex: 0 };
    if ((await dialogs.choose(choice)) === 0) cancel();
  };

  const custom = hookApi && api[hookApi];
  const status = shownStatus(download);
  const shared = { colors, lightStyle, hitSlop };
  const disc = withUnderlay
    ? [styles.disc, { backgroundColor: colors.headerBg }]
    : lightStyle && !iconColor && styles.overPicture;
  return (
    <View style={[styles.box, disc]}>
      {isUpdating || status === 'Update' ? (
        <DownloadUpdateProgress {...{ size, colors, lightStyle }} color={iconColor} />
      ) : status === 'Started' ? (
        <HookComponent
          Custom={custom?.DownloadProgressComponent}
          Default={DownloadProgress}
          {...shared}
          onPress={press(cancel)}
          progress={progress}
          title={props.title}
          color={iconColor}
          size={28}
          containerStyle={[styles.box, iconContainerStyle]}
        />
      ) : (
        <HookComponent
          Custom={custom?.DownloadIcon}
          Default={DownloadIcon}
          {...props}
          {...shared}
          {...{ status, start, openOptions, size }}
          cancel={press(cancel)}
          idleIconColor={iconColor}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  disc: { width: 44, height: 44, borderRadius: 22 },
  overPicture: { width: 34, height: 34, borderRadius: 17, backgroundColor: 'rgba(0, 0, 0, 0.45)' },
});
