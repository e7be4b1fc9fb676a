/*
 * Lists the files of a course, one `Attachment` for each. The list is read from the course in the
 * store, and `TabList` is given the request that fills it.
 */
import { Attachment } from '@/kits/courses/Attachment';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';

import { courseResourcesRequest } from '../../data/courseActions';
import { getCourseById } from '../../data/tutorSelectors';
import { TabList } from '../../TabList';
import type { CourseTabProps } from '../types';

/** The course's files. */
export function ResourcesTab({ courseId, tabIndex }: CourseTabProps & TabPageProps) {
  const dispatch = useAppDispatch();
  // Until the course or its resources are in the store, the empty object leaves all three values
  // undefined.
  const { data, loading, error } = useAppSelector(state => getCourseById(state)(courseId)?.resources) ?? {};
  return (
    <TabList
      tabIndex={tabIndex}
      data={data}
      loading={loading}
      errorMessage={error}
      request={() => void dispatch(courseResourcesRequest(courseId))}
      emptyTitle="course:emtptyResources"
      emptyIcon="file-times"
      renderItem={({ item }) => <Attachment file={item} />}
    />
  );
}
