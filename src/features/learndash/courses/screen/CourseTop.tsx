/*
 * Draws the cover of a course with its title, and the controls at its right end, in a header that
 * follows the scroll position. The cover controller reports through onCoverStyle which status bar
 * style suits the image. The owner keeps that style and hands one back as contentStyle, which the
 * download indicator needs, so the loop closes outside this component. The header calls
 * renderHeaderRight with its own look, which is joined with the course data for HeaderRight or a
 * registered replacement.
 */
import { t } from '@/config/languages/i18n';
import { CoverImageStatusBarController } from '@/content/webViews/CoverImageStatusBarController';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { DownloadStatusIndicator } from '@/kits/courses/downloads';
import type { SharedValue } from '@/platform/animation';
import type { BarStyle } from '@/platform/screen/types';
import { useTheme } from '@/store/useTheme';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AnimatedHeader, type HeaderRightLook } from '@/ui/header/AnimatedHeader';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

import type { BodyProps } from './types';

export const coverHeight = 310; // points
/**
 * 310 / 3 is about 103.3 points. It doesn't grow with the title, though the height of the cover
 * does.
 */
export const scrollRange = coverHeight / 3;

/** Each line that a long title needs makes the cover taller. */
const headerHeightOf = (title: string, scale: number) => coverHeight + (title.length / 12) * (scale / 5);

interface RightProps {
  courseVM: BodyProps['courseVM'];
  isShowingOpenCourseForGuestUser: boolean;
  contentStyle: string;
  completionPageLoading: boolean;
}

function HeaderRight(props: RightProps & HeaderRightLook) {
  const { courseVM, isShowingOpenCourseForGuestUser, contentStyle, completionPageLoading } = props;
  // These two come from the header at the moment it draws, not from the course: with an underlay
  // the indicator takes size 26, without one 30.
  const { headerColor, withUnderlay } = props;
  const { colors } = useTheme();
  // Without access, or with offline use disabled, the spinner for the completion page is left out
  // along with the download indicator.
  if (!courseVM.hasAccess || courseVM.offlineDisabled) return null;
  return (
    <AuthWrapper actionOnGuestLogin={isShowingOpenCourseForGuestUser ? null : 'showAuthScreen'}>
      {completionPageLoading ? (
        <AppActivityIndicator colors={colors} size="small" color={headerColor} />
      ) : null}
      <DownloadStatusIndicator
        postId={courseVM.id}
        postType="course"
        size={withUnderlay ? 26 : 30}
        iconColor={headerColor}
        lightStyle={contentStyle === 'light-content'}
        withUnderlay={withUnderlay}
        hookApi="courseSingleApi"
      />
    </AuthWrapper>
  );
}

interface Props extends RightProps, Pick<BodyProps, 'navigation' | 'route'> {
  accessHeader: boolean;
  scrollY: Readonly<SharedValue<number>>;
  onCoverStyle(style: BarStyle): void; // the status bar that can be read over the cover
}

/** The cover of a course, and the bar that closes over it. */
export function CourseTop(props: Props) {
  const { courseVM, isShowingOpenCourseForGuestUser, contentStyle, completionPageLoading } = props;
  const { accessHeader, scrollY, onCoverStyle, navigation, route } = props;
  // Where the theme has no scale for the header title, 100 is taken. A title of 24 characters then
  // gives 310 + (24 / 12) * (100 / 5) = 350 points.
  const { global, colors, typography } = useTheme();
  const api = getExternalCodeSetup().courseSingleApi;
  // A course without a cover still gets the header, but with the gradient turned off.
  const { coverUrl } = courseVM;
  return (
    <>
      <CoverImageStatusBarController
        image={coverUrl}
        backgroundColor={colors.coursesBg}
        onSetStatusStyle={onCoverStyle}
      />
      <AnimatedHeader
        height={headerHeightOf(courseVM.title, typography.appHeaderTitle?.scale ?? 100)}
        source={coverUrl}
        enableGradient={Boolean(coverUrl)}
        y={scrollY}
        scrollRange={scrollRange}
        title={courseVM.title}
        accessHeader={accessHeader}
        navigation={navigation}
        route={route}
        colors={colors}
        headerRightAuthWrapperProps={{ actionOnGuestLogin: null }}
        renderHeaderRight={bar => (
          <HookComponent
            Custom={api.HeaderRightComponent}
            Default={HeaderRight}
            {...bar}
            {...{ global, colors, t }}
            {...{ courseVM, isShowingOpenCourseForGuestUser, contentStyle }}
            completionPageLoading={completionPageLoading}
          />
        )}
      />
    </>
  );
}
