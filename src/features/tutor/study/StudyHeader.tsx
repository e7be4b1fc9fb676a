import type { ReactNode } from 'react';

import { t } from '@/config/languages/i18n';
import { backToCourseButton, inHeader } from '@/kits/courses/backToCourseButton';
import { PrevNext, type StepHandlers } from '@/kits/courses/PrevNext';
import { useTheme } from '@/store/useTheme';
import { Header } from '@/ui/header/Header';

import type { CourseItemPlace, StudyNavigation } from './useCourseItem';

interface Props {
  place: CourseItemPlace;
  navigation: StudyNavigation;
  left?: ReactNode; // in place of the way back to the course
  clicks?: StepHandlers;
  showPrev?: boolean;
}

/** The ways back to the course and on to the neighbours. */
export function StudyHeader({ place, navigation, left, clicks = place.clicks, showPrev }: Props) {
  const { global, colors } = useTheme();
  return (
    <Header
      global={global}
      headerLeft={
        left ??
        backToCourseButton({
          // Without its course at hand the button leads one screen back.
          course: place.courseVM.id ? { ...place.courseVM, id: place.courseVM.id } : undefined,
          navigation,
          headerColor: colors.headerIconColor,
          styles: inHeader,
        })
      }
      headerRight={
        <PrevNext
          {...clicks}
          prevObject={place.prevObject}
          nextObject={place.nextObject}
          showPrev={showPrev}
          global={global}
          colors={colors}
          t={t}
        />
      }
    />
  );
}
