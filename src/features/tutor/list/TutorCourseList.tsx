/*
 * Draws a list of courses for the screens by order, tag and category, which supply the data, the
 * getters and the request. Once mounted, it also asks for the tags and categories. Each row turns
 * its cached course into a view model and draws `CourseWidgetItem`, or the custom component of the
 * registry, behind a sign-in wrapper if the site demands it.
 */
import { memo, useCallback, useEffect } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { wStyles } from '@/kits/blocks/widgets/cardGeometry';
import { useNoCourses } from '@/kits/courses/useNoCourses';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';
import { WaitingRows } from '@/ui/lists/WaitingRows';

import { fetchCategory, fetchTag } from '../data/courseActions';
import type { CachedCourse } from '../data/coursesCache';
import { getTutorSettings, isTutorFeaturedEnabled, TUTOR_FEATURES } from '../data/tutorSelectors';
import { type TutorCourseViewModel, tutorCourseToWidgetItemVM } from '../model/courseViewModel';
import { CourseWidgetItem } from './CourseWidgetItem';
import type { FilteredCoursesProps } from './TutorFilter';

interface Props extends FilteredCoursesProps, ListGetters {
  filter: string;
  data: readonly CachedCourse[];
  fetchRequest: FetchRequest;
  getCount(filter: string): number;
}

/**
 * Kept outside the row so that it is the same object at each render.
 */
const iconContainerStyle = { margin: 8 };

interface RowProps {
  course: CachedCourse;
  navigation: Props['navigation'];
}

/**
 * Memoised on the course and the navigation, so a new page doesn't redraw the rows above it. What
 * else a row needs, such as theme, network and settings, it reads by itself and so still follows
 * changes there.
 */
const CourseRow = memo(function CourseRow({ course, navigation }: RowProps) {
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const locale = useAppSelector(state => state.config.language);
  const settings = useAppSelector(getTutorSettings);
  const viewModel = tutorCourseToWidgetItemVM(course) as TutorCourseViewModel;
  // Passes more than `CourseWidgetItem` declares, such as `t`, `locale` and `wStyles`: these
  // extras are for a custom component.
  const card = (
    <HookComponent
      Custom={getExternalCodeSetup().coursesHooksApi.WidgetItemCourseComponent}
      Default={CourseWidgetItem}
      {...{ viewModel, t, global, colors, isLoggedIn, locale, online, navigation, wStyles }}
      textColor={colors.whiteColor}
      inList
      showProgressBar={isTutorFeaturedEnabled(settings, TUTOR_FEATURES.SHOW_PROGESS_BAR)}
      iconContainerStyle={iconContainerStyle}
    />
  );
  // Decided for each row, so the list itself is still drawn for guests, and a changed setting
  // takes effect without a reload.
  const isForMembers = isTutorFeaturedEnabled(settings, TUTOR_FEATURES.RESTRICT_AUTH_COURSE_VIEW);
  return isForMembers ? <AuthWrapper>{card}</AuthWrapper> : card;
});

const waiting = <WaitingRows width={118} height={108} radius={14} rowHeight={124} isLined={false} />;

/** Courses of any list, page by page. */
export function TutorCourseList(props: Props) {
  const { navigation } = props;
  const dispatch = useAppDispatch();
  useEffect(() => {
    // Waits for the next frame, so these requests don't hold up the first drawing of the list.
    const frame = requestAnimationFrame(() => {
      dispatch(fetchTag());
      dispatch(fetchCategory());
    });
    // A list that is left before that frame sends neither request.
    return () => cancelAnimationFrame(frame);
  }, [dispatch]);
  // Depends on the navigation alone, so new data doesn't change the function.
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<CachedCourse>) => <CourseRow course={item} navigation={navigation} />,
    [navigation],
  );
  const emptyText = useNoCourses();
  // The three props come after the spread and so replace what `ListPure` had prepared under those
  // names.
  return <ListPure {...props} getListProps={list => ({ ...list, renderItem, waiting, emptyText })} />;
}
