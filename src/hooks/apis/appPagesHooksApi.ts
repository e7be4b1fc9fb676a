import type { ConfigImage } from '@/config/build/types';

import { field, hookApi, slot } from '../define';

type Title =
  'title icon WidgetIcon headerTextColor seeMoreHidden seeMoreHandler seeMoreLabel colors global t navigation';

/** Widgets of the app's pages. */
export const createAppPagesHooksApi = () =>
  hookApi({
    /** Logo in the header of the first tab, where the site has set one. */
    homePageTitleIcon: field<ConfigImage | null>(null),

    /** Pages of the app give the courses themselves, lists of categories the ids and their category. */
    CoursesWidgetComponent:
      slot<'courses? coursesIds category? block? onCourseClick onCourseSeeAllClick index lastItem'>(),
    ActivitiesWidgetComponent: slot<'activities onActivitiesSeeAllClick t'>(),
    TopicsWidgetComponent: slot<'topics onTopicSeeAllClick onTopicClick onAvatarClick t navigation'>(),

    CoursesWidgetTitle: slot<Title>(),
    TopicsWidgetTitle: slot<Title>(),
    ForumsWidgetTitle: slot<Title>(),
    GroupsWidgetTitle: slot<Title>(),
    MembersWidgetTitle: slot<Title>(),
    ActivitiesWidgetTitle: slot<Title>(),
    NotificationsWidgetTitle: slot<Title>(),
    LinksWidgetTitle: slot<Title>(),
    BlogWidgetTitle: slot<Title>(),

    ActivitiesItemWidgetComponent: slot<'t hidePrivacy user item global colors attemptDeepLink'>(),
    TopicItemWidgetComponent: slot<'isLast topic colors global textColor'>(),
    TopicsItemWidgetDetailsComponent: slot<'styles global topic'>(),
    CoursesItemWidgetDetailsComponent: slot<'styles course global colors hideAuthor'>(),
    BlogItemWidgetDetailsComponent: slot<'styles global blog'>(),
  });
