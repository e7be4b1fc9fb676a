import type { ComponentType } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';

import type { Id } from '@/common/records';
import { HookComponent } from '@/hooks/HookComponent';
import type { CourseRecord } from '@/records/learndash';

interface IndicatorProps {
  postId: Id;
  postType: 'course';
  title?: string; // spoken, where several courses stand on one page
  size: number;
  lightStyle?: boolean;
  iconColor?: string;
  iconContainerStyle?: StyleProp<ImageStyle>;
  withUnderlay?: boolean;
  hookApi?: 'courseSingleApi';
}

interface DownloadedCourses {
  courses: readonly CourseRecord[];
  isLoading: boolean;
}

/** What keeping courses on the phone adds to their rows and screens. */
interface DownloadParts {
  DownloadStatusIndicator: ComponentType<IndicatorProps>;
  useIsDownloaded(courseId: Id): boolean;
  useDownloadedCourses(): DownloadedCourses;
}

let parts: DownloadParts | undefined;

/** Before the first screen is drawn. */
export const registerDownloadParts = (given: DownloadParts) => {
  parts = given;
};

export const hasDownloads = (): boolean => parts !== undefined;

/** Where a member keeps a course on the phone, or sees how far that is. */
export const DownloadStatusIndicator = (props: IndicatorProps) => (
  <HookComponent Default={parts?.DownloadStatusIndicator} {...props} />
);

export const useIsDownloaded = (courseId: Id): boolean => parts?.useIsDownloaded(courseId) ?? false;

const none: DownloadedCourses = { courses: [], isLoading: false };
export const useDownloadedCourses = (): DownloadedCourses => parts?.useDownloadedCourses() ?? none;
