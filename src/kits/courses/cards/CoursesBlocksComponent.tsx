/*
 * Connects a page block to the courses widget. The block wrapper selects course records from the
 * store and maps them to data.courses; the inner component derives the ids from these same
 * records, so both lists keep one order. It passes both on to the default widget or to a custom
 * one, along with the handlers that open a course or the whole list.
 */
import { View } from 'react-native';

import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { recordsOf } from '@/kits/blocks/data/widgetSelectors';
import { blockWidgetHOC } from '@/kits/blocks/widgets/blockWidgetHOC';
import { widgetInputs } from '@/kits/blocks/widgets/widgetInputs';
import { openCourseSingleScreen, openCoursesScreen } from '@/navigation/links/shortcuts';

import { type AnyCourseRecord, getCourseById } from '../coursesMap';
import { CoursesWidget } from './CoursesWidget';

/**
 * Looks up each id with getCourseById, which reads the map of the course system in use.
 */
const createBlockCoursesSelector = recordsOf<AnyCourseRecord>(state => id => getCourseById(state, id));

/** Courses on a page of the app, of whichever course system the build has. */
export const CoursesBlocksComponent = blockWidgetHOC({
  createDataSelector: createBlockCoursesSelector,
  dataMapper: courses => ({ courses }),
})(({ data, isDataLoading, ...props }) => (
  <View style={props.norvelWrapStyle}>
    <HookComponent
      Custom={getExternalCodeSetup().appPagesHooksApi.CoursesWidgetComponent}
      Default={CoursesWidget}
      {...widgetInputs(props)}
      block={props.block}
      courses={data.courses ?? []}
      coursesIds={(data.courses ?? []).map(({ id }) => id)}
      isDataLoading={isDataLoading}
      onCourseSeeAllClick={() => openCoursesScreen(props.navigation)}
      onCourseClick={course => openCourseSingleScreen(props.navigation, course)}
      index={0}
      lastItem={false}
    />
  </View>
));
