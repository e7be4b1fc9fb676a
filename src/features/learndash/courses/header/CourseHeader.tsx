/*
 * Shows a course's title, author and date, each through a `HookComponent` that is given a part
 * from the external code setup and a default from here. The parent works out what may show from
 * site settings and the view model, and passes the same props whichever part is drawn. The title's
 * opacity hangs on the scroll position, held in a shared value, so that it fades while the page
 * moves.
 */
import { StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { limitCharacterUpto, titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { barTextScale } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useIsAuthorHidden } from '@/kits/courses/cards/CourseAuthor';
import { useHasProfiles, useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animation';
import type { MemberRecord } from '@/records/members';
import { useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { between } from '@/ui/header/scrollMotion';

import type { CourseScreenModel } from '../screen/courseScreenModel';

/**
 * These names also reach a custom title component, so renaming one can break external code.
 */
interface TitleProps {
  course: { title: string };
  lightStyle: boolean;
  animatedOpacity: object;
  _globalStyles: GlobalStyles;
  colors: ThemeColors;
}

/**
 * `animatedOpacity` stands last in the list because later styles win; an opacity set by an earlier
 * one would otherwise stop the fade. Over a cover the title turns white and gets a shadow to stay
 * readable on a picture.
 */
const CourseTitle = ({ course, lightStyle, animatedOpacity, _globalStyles, colors }: TitleProps) => (
  <Animated.Text
    role="heading"
    maxFontSizeMultiplier={barTextScale}
    style={[
      _globalStyles.iosStyleScreenTitle,
      styles.title,
      lightStyle ? [styles.overCover, { color: colors.whiteColor }] : { color: colors.textColor },
      animatedOpacity,
    ]}
  >
    {course.title}
  </Animated.Text>
);

interface AuthorProps {
  user?: MemberRecord;
  lightStyle: boolean;
  onPress(): void;
  global: GlobalStyles;
}

const longestName = 25; // letters

/**
 * The hooks run before the check for a user, because React needs the same hooks in every render
 * and the author may come later.
 */
function Author({ user, lightStyle, onPress, global }: AuthorProps) {
  const { colors } = useTheme();
  const pictures = usePictureSettings();
  const hasProfiles = useHasProfiles();
  if (!user) return null;
  // The first name that isn't empty is taken: an empty `profile_name` with a `fullname` of 'Ann'
  // gives 'Ann'. The label for screen readers gets this whole name, while the visible text is
  // shortened to `longestName`.
  const name = titleTrim(user.profile_name || user.fullname || user.name);
  // On a site without profiles there is nowhere to go, so the press is disabled and the button
  // role is left out too.
  return (
    <AppTouchableOpacity
      role={hasProfiles ? 'button' : undefined}
      accessibilityLabel={name}
      disabled={!hasProfiles}
      onPress={onPress}
      style={styles.author}
    >
      <AppAvatar size={26} source={getProfileImageSource(user, pictures)} />
      <Text
        maxFontSizeMultiplier={barTextScale}
        style={[global.textHeaderMeta, lightStyle && { color: colors.whiteColor }]}
      >
        {limitCharacterUpto(name, longestName, true)}
      </Text>
    </AppTouchableOpacity>
  );
}

interface DateProps {
  date: string;
  formatDateFunc(date: string): string;
  lightStyle: boolean;
  /**
   * Also true when the author is shown in principle but not known: the parent joins both cases.
   */
  hideAdmin: boolean;
  showDate: boolean;
  global: GlobalStyles;
}

/**
 * `hideAdmin` takes away just the dot, which parts the date from the author and has no use when
 * the date stands alone.
 */
function CourseDate({ date, formatDateFunc, lightStyle, hideAdmin, showDate, global }: DateProps) {
  const { colors } = useTheme();
  if (!showDate) return null;
  return (
    <>
      {hideAdmin ? null : (
        <View style={[global.dotSep, lightStyle && { backgroundColor: colors.whiteColor }]} />
      )}
      <Text
        maxFontSizeMultiplier={barTextScale}
        style={[global.textHeaderMeta, lightStyle && { color: colors.whiteColor }]}
      >
        {formatDateFunc(date)}
      </Text>
    </>
  );
}

interface Props {
  courseVM: CourseScreenModel;
  lightStyle: boolean; // over a cover
  scrollY: Readonly<SharedValue<number>>;
  scrollRange: number; // points until the title stands in the bar
  navigation: ScreenNavigation;
}

/**
 * The length of the fade at the end of the scroll range: with a range of 100 the opacity goes from
 * 1 at 80 points to 0 at 100, when the title in the bar takes over.
 */
const titleFade = 20; // points

/** What the course is called, who has written it, and when. */
export function CourseHeader({ courseVM, lightStyle, scrollY, scrollRange, navigation }: Props) {
  const { global, colors } = useTheme();
  const language = useAppSelector(state => state.config.language);
  const isDateVisible = useAppSelector(state => isFeatureEnabled(state)(Features.COURSE_DATE_VISIBLE));
  const hideAdmin = useIsAuthorHidden();
  const openProfile = useToUserBasedOnSettings(navigation);
  const api = getExternalCodeSetup().courseSingleApi;
  // `authorId` goes to a custom author part even while `author` is missing, so it can tell whose
  // record is awaited.
  const { author, authorId, date } = courseVM;
  // The shared value is read inside the animated style, which follows it without rendering the
  // header again. Read during render, the opacity would stand still between renders.
  const animatedOpacity = useAnimatedStyle(() => ({
    opacity: between(scrollY.value, [scrollRange - titleFade, scrollRange], [1, 0]),
  }));
  return (
    <View style={styles.block}>
      <HookComponent
        Custom={api.CourseTitleComponent}
        Default={CourseTitle}
        {...{ lightStyle, animatedOpacity, colors, styles }}
        _globalStyles={global}
        course={courseVM}
      />
      <View style={styles.row}>
        {hideAdmin ? null : (
          <HookComponent
            Custom={api.headerAuthorRenderer}
            Default={Author}
            {...{ lightStyle, t, global }}
            user={author}
            userId={authorId}
            loadingInProgress={undefined}
            onPress={() => {
              // The default part draws nothing without an author, but a custom one gets this
              // handler all the same and may call it early.
              if (author) openProfile(undefined, author);
            }}
          />
        )}
        <HookComponent
          Custom={api.HeaderDateComponent}
          Default={CourseDate}
          {...{ date, global, lightStyle }}
          hideAdmin={hideAdmin || !author}
          formatDateFunc={formatDate(language, false, 'll')}
          showDate={Boolean(date && isDateVisible)}
        />
      </View>
    </View>
  );
}

/**
 * The block has a least height and no fixed one, so a long title or large letters make it grow,
 * and its content sits at the bottom. The row wraps, which puts the date under the author when
 * both don't fit on a line.
 */
const styles = StyleSheet.create({
  block: { minHeight: 140, alignItems: 'center', justifyContent: 'flex-end', paddingHorizontal: 20 },
  title: { textAlign: 'center' },
  overCover: {
    textShadowColor: 'rgba(0, 0, 0, 0.5)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 6,
  },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 20,
  },
  author: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
});
