/*
 * Finds an item's place in the course tree and works out from it the titles, the neighbours and
 * whether the item may be opened. Course and tree come from the store and are requested after the
 * first frame if they aren't there. An item that seems locked is checked against a newly requested
 * tree before the member is told and sent back.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { courseTreeRequest, fetchSingleCourse } from '../data/courseActions';
import { getCoursesMap } from '../data/coursesCache';
import { backToCourse, getCurriculumPrevNextObject, handleCurriculumItemClick } from '../data/curriculum';
import { getCourseTree, mayOpenAll } from '../data/selectors';
import { mpCourseToWidgetItemVM } from '../data/viewModels';

export type StudyNavigation = ScreenNavigation & {
  isFocused(): boolean;
  goBack(): void;
};

/** Where a lesson, assignment or quiz stands in its course, and the ways from there. */
export function useStudyPlace(navigation: StudyNavigation, courseId: string, itemId: string) {
  const known = mpCourseToWidgetItemVM(useAppSelector(state => getCoursesMap(state).get(courseId)));
  // Without a cached course the id from the route fills in, so toCourse still has one. known keeps
  // its empty id, which tells loadCourse that the course has to be fetched.
  const courseVM = known.id ? known : { ...known, id: courseId };
  const sections = useAppSelector(state => getCourseTree(state, courseId));
  const isReloading = useAppSelector(({ mplms }) => mplms.singleCourse.courseTreeLoading.has(courseId));
  const isAdmin = useAppSelector(mayOpenAll);
  const place = getCurriculumPrevNextObject(sections, itemId);
  const { prev, next, nextAvailable, currentItem, linearCompleteItem } = place;
  // An item that isn't found in the tree counts as unlocked, so nobody is refused while the tree
  // is still empty. One completed earlier may come out false here; isLocked makes the exception
  // for it.
  const isUnlocked =
    !courseVM.linearProgressionEnabled || !currentItem || currentItem.id === linearCompleteItem?.id;

  // Titles stay those that the screen began with, or that came first.
  const readTitles = () => {
    const section = sections.findLast(({ lessons }) => lessons?.some(({ id }) => String(id) === itemId));
    return {
      title: decodeHtmlEntities(currentItem?.title),
      sectionTitle: decodeHtmlEntities(section?.title),
    };
  };
  // If the item isn't in the tree yet, the titles are read once more when it turns up.
  const [{ isKnown, titles }, setTitles] = useState(() => ({
    isKnown: currentItem !== undefined,
    titles: readTitles(),
  }));
  // Setting state while rendering makes React render again at once, before the old titles are
  // shown. isKnown keeps this from repeating.
  if (!isKnown && currentItem) setTitles({ isKnown: true, titles: readTitles() });

  // Just after something was completed the curriculum still tells of before.
  const isLocked = !isUnlocked && !isAdmin && !isReloading && !currentItem?.completed;
  const isFocused = useIsFocused(); // an answer that comes late is none of the next screen's business
  const dispatch = useAppDispatch();
  // Whoever comes by a link hasn't been at the course, which loads both.
  const loadCourse = useEffectEvent(() => {
    if (!known.id) dispatch(fetchSingleCourse(courseId));
    if (sections.length === 0 && !isReloading) dispatch(courseTreeRequest(courseId));
  });
  // Runs once per mount; the effect event still sees the values of the latest render when the
  // frame comes.
  useEffect(() => {
    const frame = requestAnimationFrame(() => loadCourse());
    return () => cancelAnimationFrame(frame);
  }, []);
  const isAsked = useRef(false);
  // Takes two rounds. The first only requests the tree, and isLocked is false while that loads. If
  // it turns true again afterwards, the effect below calls this a second time, and now the alert
  // appears.
  const refuse = useEffectEvent(() => {
    // What comes before may have been completed on another device.
    if (!isAsked.current) {
      isAsked.current = true;
      dispatch(courseTreeRequest(courseId));
      return;
    }
    const leave = () => {
      // The member may be elsewhere by the time the alert is answered, and going back would then
      // close the wrong screen.
      if (navigation.isFocused()) navigation.goBack();
    };
    dialogs.alert(
      t('common:errorAlertTitle'),
      t('lesson:nextLessonLockedDefaultMessage', { label: decodeHtmlEntities(currentItem?.title) }),
      [{ text: t('common:ok'), onPress: leave }],
      { cancelable: false },
    );
  });
  useEffect(() => {
    if (!isLocked || !isFocused) return undefined;
    const frame = requestAnimationFrame(() => refuse());
    return () => cancelAnimationFrame(frame);
  }, [isLocked, isFocused]);

  // A next item that is already completed stays open even when linear progression would point to
  // another.
  const isNextOpen =
    !courseVM.linearProgressionEnabled || isAdmin || next?.completed || next?.id === linearCompleteItem?.id;

  const open = handleCurriculumItemClick(navigation, courseId);
  const toCourse = () => backToCourse(navigation, courseVM);
  return {
    ...titles,
    courseVM,
    next,
    nextAvailable,
    isNextOpen,
    isUnlocked,
    toCourse,
    goToPrevious: () => (prev ? open(prev) : toCourse()),
    // Does nothing at the end of the course or when nextAvailable is false. isNextOpen isn't
    // consulted here; it is only returned.
    goToNext() {
      if (next && nextAvailable) open(next);
    },
  };
}

export type StudyPlace = ReturnType<typeof useStudyPlace>;
