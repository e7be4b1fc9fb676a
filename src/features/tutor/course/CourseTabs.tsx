/*
 * Builds the tab bar of a course from two sources: the fixed list of pages that the app can draw,
 * and the tabs object that comes with the course. Their overlap becomes the tabs, and AnimatedTabs
 * receives it with the course, navigation and theme that the pages take as props.
 */
import { type ReactNode, useMemo } from 'react';

import { decodeHtmlEntities } from '@/common/text';
import { useTheme } from '@/store/useTheme';
import { AnimatedTabs, type TabPageProps, type TabRecord } from '@/ui/tabs/AnimatedTabs';

import { sortByTabsOrder } from '../model/courseItems';
import type { TutorCourseViewModel } from '../model/courseViewModel';
import { AnnouncementsTab } from './tabs/AnnouncementsTab';
import { CourseInfo } from './tabs/CourseInfo';
import { GradebookTab } from './tabs/GradebookTab';
import { QandA } from './tabs/QandA';
import { ResourcesTab } from './tabs/ResourcesTab';
import { ReviewsTab } from './tabs/ReviewsTab';
import type { CourseNavigation, CourseTabProps } from './types';

type Tab = TabRecord<CourseTabProps>;
type Page = CourseTabProps & TabPageProps;

const pages: readonly Pick<Tab, 'key' | 'render'>[] = [
  { key: 'info', render: (props: Page) => <CourseInfo {...props} /> },
  { key: 'reviews', render: (props: Page) => <ReviewsTab {...props} /> },
  { key: 'questions', render: (props: Page) => <QandA {...props} /> },
  { key: 'announcements', render: (props: Page) => <AnnouncementsTab {...props} /> },
  { key: 'resources', render: (props: Page) => <ResourcesTab {...props} /> },
  { key: 'gradebook', render: (props: Page) => <GradebookTab {...props} /> },
];

/** The site decides which tabs a course has, in which order and under which names. */
export const courseTabs = (tabs: TutorCourseViewModel['tabs']): Tab[] => {
  const order = Object.keys(tabs);
  // A key needs both sides to become a tab: one that has no page here is dropped, and a page that
  // the site leaves out stays hidden. The sort works in place, but on the new array from filter,
  // so the shared pages list keeps its order.
  return pages
    .filter(({ key }) => order.includes(key))
    .sort(sortByTabsOrder(order))
    .map(page => ({ ...page, title: decodeHtmlEntities(tabs[page.key]?.title) }));
};

interface Props {
  courseVM: TutorCourseViewModel;
  navigation: CourseNavigation;
  renderHeader(): ReactNode;
}

export function CourseTabs({ courseVM, navigation, renderHeader }: Props) {
  const { global, colors } = useTheme();
  // Keeps the same array until the tabs object changes, so other renders do not hand over new
  // tabs.
  const tabs = useMemo(() => courseTabs(courseVM.tabs), [courseVM.tabs]);
  return (
    <AnimatedTabs
      tabs={tabs}
      courseVM={courseVM}
      courseId={courseVM.id}
      navigation={navigation}
      renderHeader={renderHeader}
      colors={colors}
      globalStyles={global}
    />
  );
}
