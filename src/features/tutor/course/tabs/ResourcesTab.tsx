import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppList } from '@/ui/lists/AppList';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';
import { PageList } from '@/ui/tabs/PageList';

import { Attachment } from '../../../courseKit/Attachment';
import { courseResourcesRequest } from '../../data/courseActions';
import { getCourseById } from '../../data/tutorSelectors';
import type { CourseTabProps } from '../types';
import { tabStyles } from './tabStyles';
import { useTabRequest } from './useTabRequest';

/** The course's files. */
export function ResourcesTab({ courseId, tabIndex }: CourseTabProps & TabPageProps) {
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const resources = useAppSelector(state => getCourseById(state)(courseId)?.resources);
  const request = () => void dispatch(courseResourcesRequest(courseId));
  useTabRequest(tabIndex, request);
  return (
    <AppList
      ListComponent={PageList}
      style={tabStyles.page}
      global={global}
      data={resources?.data}
      loaded={resources?.data !== undefined}
      loading={resources?.loading}
      errorMessage={resources?.error}
      onRetry={request}
      emptyText={{
        title: t('course:emtptyResources'),
        icon: { fontIconName: 'file-times', weight: 400 },
      }}
      renderItem={({ item }) => <Attachment file={item} />}
    />
  );
}
