/*
 * Shows all courses in the order chosen in `TutorFilter`. The filter renders the list component
 * given to it and passes down `order` and `narrowedTo`; the list reads the courses of that order
 * from the store and requests more with the same selections.
 */
import { useCallback } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { tutorRequestCourses } from '../data/courseActions';
import { getCourses } from '../data/tutorSelectors';
import { getTutor } from '../data/tutorSlice';
import { useCoursesLabel } from './labels';
import { TutorCourseList } from './TutorCourseList';
import { type FilteredCoursesProps, TutorFilter } from './TutorFilter';

function TutorCoursesByOrderList(props: FilteredCoursesProps) {
  const { order, narrowedTo } = props;
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => getCourses(state, order));
  const getters = useListGetters(order, state => getListState(getTutor(state), 'courses'));
  // The selections come from `narrowedTo`, not from the params of the request. As a dependency
  // they give a new `fetchRequest` whenever they change, so a request can't go out with old ones.
  const fetchRequest = useCallback<FetchRequest>(
    (filter, _params, refresh, searchTerm) =>
      dispatch(tutorRequestCourses(filter, narrowedTo, refresh, searchTerm)),
    [dispatch, narrowedTo],
  );
  // `filter` follows the spreads so that the order names the list, whatever the props carry.
  return <TutorCourseList {...props} {...getters} filter={order} data={data} fetchRequest={fetchRequest} />;
}

/** All courses of the site. */
export function CoursesScreen(props: ListScreenProps) {
  return <TutorFilter {...props} screenTitle={useCoursesLabel()} List={TutorCoursesByOrderList} />;
}
