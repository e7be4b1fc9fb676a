/*
 * Connects one course in the store with the screen that draws it. CoursesSingleScreen lets the
 * external setup change the incoming props, then gives the loading controller the state of the
 * record and a way to fetch it. LoadedCourse, wrapped by that controller, gathers the flags of the
 * course, builds its view model and passes both to CourseBody with the actions. Both components
 * find the course through useOpenCourse, so they agree on its id and record.
 */
import { useMemo } from 'react';

import { messageToShow } from '@/common/errors';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { IntercomButton } from '@/ui/buttons/IntercomButton';

import { withLoadingController } from '../../withLoadingController';
import { askForCourse } from '../data/askForCourse';
import { enrollRequested } from '../data/courseActions';
import { getLearnDashCourse } from '../data/courseSelectors';
import { shouldShowCourseContentForGuestUser } from '../data/courseTree';
import { useStepClicks } from '../useStepClicks';
import { CourseBody } from './CourseBody';
import { courseToScreenModel } from './courseScreenModel';
import type { CourseScreenProps } from './types';

export type CourseProps = CourseScreenProps & { id?: Id };

/**
 * A record with only id and title has 2 keys, and 2 >= 3 is false, so the controller is told that
 * the course isn't loaded yet.
 */
const fewestFields = 3; // a list may hand over id and title alone

function useOpenCourse({ route, ...own }: CourseProps) {
  // The id in the route goes before the one given as a prop.
  const id = route.params?.id ?? own.id ?? '';
  // The sets and maps of the slice are asked with the id as text, so 42 becomes "42". They compare
  // without converting, and a number would not match a text key.
  const key = String(id);
  // The record in the store wins. The one carried by the route only fills in while the store has
  // none, so a list can open the screen with what it already knows.
  const record = useAppSelector(state => getLearnDashCourse(state, id)) ?? route.params?.course;
  const loading = useAppSelector(state => state.singleCourse?.loading.has(key) ?? false);
  return { id, key, record, loading };
}

function LoadedCourse(props: CourseProps) {
  const { navigation, route } = props;
  const { id, key, record, loading } = useOpenCourse(props);
  const dispatch = useAppDispatch();
  const { labels } = useLearnDashLabels();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const online = useAppSelector(state => state.network.online);
  const courseTree = useAppSelector(state => state.singleCourse?.courseTree.get(key));
  const loaded = useAppSelector(state => state.singleCourse?.loaded.has(key) ?? false);
  const isEnrolling = useAppSelector(state => state.singleCourse?.isEnrolling.has(key) ?? false);
  // The slice keeps one refusal together with the id it belongs to. Comparing that id keeps the
  // refusal of another course from showing up here.
  const enrollErrorMessage = useAppSelector(({ singleCourse }) =>
    singleCourse?.refusedId === key ? singleCourse.enrollErrorMessage : null,
  );
  const isPlanLoading = useAppSelector(state => state.singleCourse?.loadingDetails.has(key) ?? false);
  // Nothing counts as failed while the record or the plan is loading. After that, an error matters
  // only if its part is missing: with the record loaded and the plan there, a leftover error code
  // gives false.
  const hasFailed = useAppSelector(({ singleCourse: state }) => {
    if (!state || loading || isPlanLoading) return false;
    return Boolean((!state.loaded.has(key) && state.errorCode) || (!courseTree && state.errorDetailsCode));
  });
  const isOpen = shouldShowCourseContentForGuestUser(record, isLoggedIn);
  const { courseRouteName } = route.params;

  // The model is a new object each time it is built, so it is kept until one of its inputs
  // changes. The external filter inside courseToScreenModel runs again only then too.
  const courseVM = useMemo(
    () => record && courseToScreenModel(record, navigation, { loading, isEnrolling, enrollErrorMessage }),
    [record, navigation, loading, isEnrolling, enrollErrorMessage],
  );
  // This hook has to stay above the early return below, because React needs the same hooks in the
  // same order on each render.
  const steps = useStepClicks(navigation, id, isOpen, courseRouteName);
  if (!record || !courseVM) return null;
  return (
    <CourseBody
      {...{
        navigation,
        route,
        courseVM,
        courseTree,
        labels,
        loading,
        isPlanLoading,
        loaded,
        hasFailed,
        online,
      }}
      {...steps}
      courseObject={record}
      isShowingOpenCourseForGuestUser={isOpen}
      placeHolders={loading && !loaded}
      enrollCourse={() => void dispatch(enrollRequested(id))}
      updateCourse={() => void dispatch(askForCourse(record))}
    />
  );
}

/**
 * Wrapped once, outside the components. Wrapping during a render would make a new component type
 * each time, and React would mount the whole screen anew and lose its state.
 */
const Controlled = withLoadingController({ reloadOnFocus: true })(LoadedCourse);

const aboveFooter = { bottom: 140 }; // with the button that leads on

/** The screen of a LearnDash course. */
export function CoursesSingleScreen(given: CourseProps) {
  // What the filter returns is spread last, so it overrides the given props, and those it leaves
  // out stay as they were. The course is looked up from the result, so a changed id is followed.
  const props = { ...given, ...getExternalCodeSetup().courseSingleApi.filterIncomingCourseProps(given) };
  const dispatch = useAppDispatch();
  const { id, record, loading } = useOpenCourse(props);
  const errorCode = useAppSelector(state => state.singleCourse?.errorCode);
  return (
    <>
      <Controlled
        {...props}
        isLoading={loading}
        isLoaded={record !== undefined && Object.keys(record).length >= fewestFields}
        error={errorCode && messageToShow(errorCode, t)}
        loadData={() => void dispatch(askForCourse({ id }))}
      />
      <IntercomButton style={aboveFooter} />
    </>
  );
}
