/*
 * Draws one course of a list as a card that opens the course when pressed. The view model is first
 * reduced to `card`, the smaller shape that both the cover and the spoken label take, so the two
 * can't disagree. Title and author go through `HookComponent` together with custom components from
 * the registry, and the ones defined here serve as defaults. Stars depend on a site setting, the
 * progress bar on the caller and the member.
 */
import { StyleSheet, View } from 'react-native';

import { parseIntSafe } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { AccessAuthWrapper } from '@/frame/access/AccessAuthWrapper';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { CourseCover } from '@/kits/courses/cards/CourseCover';
import { useSpokenCourse } from '@/kits/courses/cards/useCourseTag';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ShortText } from '@/ui/ShortText';

import { getTutorSettings, isTutorFeaturedEnabled, TUTOR_FEATURES } from '../data/tutorSelectors';
import type { TutorCourseViewModel } from '../model/courseViewModel';
import { AverageStarRating } from './AverageStarRating';
import { TutorCourseProgress } from './TutorCourseProgress';

interface Props {
  viewModel: TutorCourseViewModel;
  navigation: ScreenNavigation;
  global: GlobalStyles;
  colors: ThemeColors;
  /**
   * Asks for the bar, but it is drawn just for a signed-in member who is enrolled in the course.
   */
  showProgressBar?: boolean;
  /**
   * Dims the cover when false; left out, the course counts as reachable.
   */
  online?: boolean;
}

interface AuthorProps {
  global: GlobalStyles;
  colors: ThemeColors;
  user?: { name?: string };
  hideAuthor: boolean;
}

/**
 * Decodes the title itself, so callers pass it as the site sent it. Decoding twice would spoil
 * some titles: "&amp;lt;" should read "&lt;", but a second pass makes it "<".
 */
const CourseTitle = ({ title, styles: look }: { title: string; styles: { title: object } }) => (
  <ShortText lines={2} style={look.title}>
    {decodeHtmlEntities(title)}
  </ShortText>
);

/**
 * Draws nothing if authors are hidden or the name is missing or empty, so no blank line is left in
 * the card.
 */
const CourseAuthor = ({ global, colors, user, hideAuthor }: AuthorProps) =>
  hideAuthor || !user?.name ? null : (
    <RichHtmlText richText={user.name} style={global.textMeta} colors={colors} />
  );

/** A course in a list: picture with how far the member is, stars, title and author. */
export function CourseWidgetItem(props: Props) {
  const { viewModel: course, navigation, global, colors, showProgressBar, online = true } = props;
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  // Selects the finished boolean instead of the settings, so a change of some other setting
  // doesn't redraw the card.
  const showRating = useAppSelector(state =>
    isTutorFeaturedEnabled(getTutorSettings(state), TUTOR_FEATURES.SHOW_COURSE_RATING),
  );
  const { coursesHooksApi, screenHooksApi } = getExternalCodeSetup();
  const percent = parseIntSafe(course.progression.completed_percent);
  // A course counts as completed here if both signs agree: 100 percent with `completed` false is
  // not completed, nor is 80 percent with it true. `isClosed` holds for a course that is for sale
  // or full.
  const card = {
    id: course.id,
    title: decodeHtmlEntities(course.title),
    featuredUrl: course.featuredUrl,
    hasAccess: course.hasAccess,
    progression: percent,
    completed: percent === 100 && course.completed,
    isClosed: course.isPurchasable || course.isCourseFull,
  };
  const { labels } = useLearnDashLabels();
  // Stands as the label of the whole card, so the texts inside need none of their own.
  const spoken = useSpokenCourse(card, labels);
  // Flattening gives one plain object that can be spread, and the theme's heading colour comes
  // last so that it wins over a colour in the style.
  const title = { ...StyleSheet.flatten(global.widgetItemTitle), color: colors.headingsColor };
  const open = () =>
    navigation.dispatch(
      navigateAction({ name: 'CoursesSingleScreen', params: { id: course.id }, key: course.id }),
    );
  // The author hook also gets `userId`, which the default `CourseAuthor` doesn't use; it is there
  // for a custom component.
  return (
    <AccessAuthWrapper item={course}>
      <AppTouchableOpacity accessibilityLabel={spoken} onPress={open} style={styles.card}>
        <CourseCover course={card} labels={labels} width={118} height={108} isDimmed={!online} />
        <View style={styles.texts}>
          {showRating ? (
            <AverageStarRating
              averageRating={course.ratings.rating_avg}
              iconSize={18}
              fillColor={colors.primaryColor}
              showText
              globalStyles={global}
            />
          ) : null}
          <HookComponent
            Custom={coursesHooksApi.CourseTitleComponent}
            Default={CourseTitle}
            title={course.title}
            styles={{ title }}
          />
          <HookComponent
            Custom={coursesHooksApi.CourseAuthorComponent}
            Default={CourseAuthor}
            {...{ global, colors }}
            user={course.author}
            userId={course.author.id}
            hideAuthor={screenHooksApi.courseSingleHideAdmin}
          />
          {showProgressBar && isLoggedIn && course.hasEnrolled ? (
            <TutorCourseProgress percent={percent} />
          ) : null}
        </View>
      </AppTouchableOpacity>
    </AccessAuthWrapper>
  );
}

/**
 * The height of 110 and the margin of 14 make 124, the `rowHeight` of the waiting rows in
 * `TutorCourseList`; change them together or the list jumps when courses arrive.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 110,
    marginTop: 14,
    marginHorizontal: GUTTER,
  },
  texts: { flex: 1, gap: 5, marginStart: 15 },
});
