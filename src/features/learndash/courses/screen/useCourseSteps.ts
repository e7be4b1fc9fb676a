/*
 * Decides what the button at the bottom of a course does. startOf sorts the course into a case,
 * and start answers that case with an alert, an enrolment or the choice to go to the site.
 * Continuing looks for the first unfinished step in the plan and opens it, or refuses if it is
 * disabled. Both actions go through takeOver together with the registered action, which is handed
 * the built-in one as an argument.
 */
import { useMemo } from 'react';

import { messageToShow } from '@/common/errors';
import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import { takeOver } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import { onObjectClick } from '@/kits/courses/PrevNext';
import { dialogs } from '@/platform/dialogs';
import { links } from '@/platform/links';
import { useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';

import { getSingleNav, makeLookUpTable } from '../data/courseTree';
import { refuse } from '../stepClicks';
import type { CourseScreenModel } from './courseScreenModel';
import type { BodyProps } from './types';

/**
 * Codes are compared as a whole, so each spelling needs its own entry.
 */
const memberPressRefusals = [
  'learndash_json_memberpress_course_access_invaild', // the plugin's own spelling
  'learndash_json_memberpress_course_access_invalid',
];

/** How a member gets into the course. */
export function startOf(course: CourseScreenModel, sellsInApp: boolean) {
  const { purchasable, hasAccess, isClosed, error } = course;
  // The order of these checks matters. A closed course that can be bought isn't turned away here:
  // without access it goes on to 'buy' or 'onSite', unless the next check stops it.
  if (!purchasable && !hasAccess && isClosed) return 'closed';
  // Comes before the check of access, so a course refused with one of these codes is
  // 'unauthorized' even where hasAccess is true.
  if (memberPressRefusals.includes(error.code ?? '')) return 'unauthorized';
  if (!purchasable || hasAccess) return 'enroll';
  return sellsInApp ? 'buy' : 'onSite';
}

/** The button at the bottom: joins the course, or goes on where the member stopped. */
export function useCourseSteps(props: BodyProps) {
  const { courseVM, courseTree, labels, isShowingOpenCourseForGuestUser, updateCourse, enrollCourse } = props;
  const sellsInApp = useAppSelector(state => isFeatureEnabled(state)(Features.IN_APP_PURCHASES));
  const api = getExternalCodeSetup().courseSingleApi;
  // Built again only for a new plan. It stays undefined until the plan has lessons, and the code
  // below has to allow for that.
  const lookUpTable = useMemo(
    () => (courseTree?.lessons ? makeLookUpTable(courseTree) : undefined),
    [courseTree],
  );

  const start = () => {
    const label = labels.course;
    const turnAway = (reason: TextKey) =>
      dialogs.alert(t('course:enrollErrorTitle', { label }), t(reason, { label }));
    switch (startOf(courseVM, sellsInApp)) {
      case 'closed':
        return turnAway('course:closedErrorMessage');
      case 'unauthorized':
        return turnAway('course:unauthorizedErrorMessage');
      case 'enroll':
        return enrollCourse();
      case 'onSite': {
        const lower = { label: withinSentence(label) };
        // A link that fails to open ends in an alert; without the catch the rejection would go
        // unhandled.
        const openSite = () =>
          void links
            .open(courseVM.link ?? '')
            .catch((error: unknown) => dialogs.alert(t('course:cantOpenLink'), messageToShow(error, t)));
        // The second choice enrols nobody. It asks for the course again, so that access gained on
        // the site in the meantime can show.
        return dialogs.alert(t('course:paidCourseTitle', lower), t('course:paidCourseMessage', lower), [
          { text: t('course:paidCourseGoToWeb', lower), onPress: openSite },
          { text: t('course:paidCourseStart', lower), onPress: updateCourse },
        ]);
      }
      default:
        return undefined; // the price stands beside the button
    }
  };

  const goOn = () => {
    // With steps done, done, open, open, this is the third. It is undefined if all are done or
    // there is no plan.
    const current = courseTree?.prenext.find(({ completed }) => !completed);
    const continueCourse = () => {
      // Without a plan there is no current step either, so the press only asks for the course and
      // ends at the next line.
      if (!courseTree) updateCourse();
      if (!current) return;
      const { currentObject } = getSingleNav({
        id: current.id,
        courseTree,
        isShowingOpenCourseForGuestUser,
        lookUpTableDefault: lookUpTable,
      });
      // A disabled step isn't opened. Its entry in the table goes to refuse, or an empty object
      // where the table has none.
      if (currentObject === 'disabled') refuse(lookUpTable?.[current.type].get(current.id) ?? {});
      else onObjectClick(currentObject, props);
    };
    takeOver(api.continueCourseAction, continueCourse, own => ({
      continueCourse: own,
      course: lookUpTable,
      current: current && lookUpTable?.[current.type].get(current.id),
    }));
  };

  return {
    lookUpTable,
    // The external action gets the view model here, while the one for continuing gets the look-up
    // table under the same name, course.
    startCourse() {
      takeOver(api.startCourseAction, start, own => ({ startCourse: own, course: courseVM }));
    },
    continueCourse: goOn,
  };
}
