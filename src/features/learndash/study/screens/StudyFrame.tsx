/*
 * Puts a loading gate around a study screen. The result of useStudyLoading is spread into the
 * controlled wrapper, which is given render for the finished page and renderLoading for the
 * outline with the title known so far. On an error a plain header is added above it, which keeps a
 * back button on the screen.
 */
import type { ReactNode } from 'react';

import type { Id } from '@/common/records';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { Header } from '@/ui/header/Header';

import { withLoadingController } from '../../withLoadingController';
import { StudyFirstLoad } from './StudyFirstLoad';
import { useStudyLoading } from './useStudyLoading';
import type { StudyNavigation } from './useStudyPlace';

/** What a customer's own screen says when it holds a lesson or topic. */
export interface OwnPlace {
  courseId?: Id;
  lessonId?: Id;
  hidePrevNext?: boolean;
  hideBackToCourse?: boolean;
}

interface Props {
  own: OwnPlace;
  request: Parameters<typeof useStudyLoading>[0];
  navigation: StudyNavigation;
  children(shown: Pick<OwnPlace, 'hidePrevNext' | 'hideBackToCourse'>): ReactNode;
}

/**
 * Made once for the module: built inside StudyFrame it would be a new component type on each
 * render, and React would remount the page and lose its state.
 */
const Controlled = withLoadingController()(({ render }: { render(): ReactNode }) => render());
const aboveButtons = { bottom: 100 }; // previous, next and complete

/** Loads what a lesson or topic needs around it, then draws it. */
export function StudyFrame({ own, request, navigation, children }: Props) {
  // The flags that hide buttons count only if both ids are given. With a courseId but no lessonId,
  // children gets an empty object.
  const isPlaced = own.courseId !== undefined && own.lessonId !== undefined;
  const { hidePrevNext, hideBackToCourse } = own;
  const loading = useStudyLoading(request);
  const { global, colors } = useTheme();
  return (
    <>
      {loading.error ? (
        <Header
          global={global}
          style={global.header}
          headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
        />
      ) : null}
      <Controlled
        {...loading}
        render={() => children(isPlaced ? { hidePrevNext, hideBackToCourse } : {})}
        renderLoading={() => <StudyFirstLoad navigation={navigation} title={request.lesson?.title} />}
      />
      <IntercomButton style={aboveButtons} />
    </>
  );
}
