/*
 * Draws the top of a course screen from the course's view model, from the rating down to the
 * facts. The site's settings switch the rating and the instructors on or off, and external code
 * can hide the instructors as well. Names of categories and the title arrive with HTML entities
 * and are decoded before they are shown. The header has no state of its own: presses go to the
 * caller's callbacks or open a profile.
 */
import { StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { parseIntSafe } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { i18n, t } from '@/config/languages/i18n';
import { beforeNext, withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { CustomHTML } from '@/content/html/CustomHTML';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useHasProfiles, useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

import { getTutorSettings, isTutorFeaturedEnabled, TUTOR_FEATURES } from '../data/tutorSelectors';
import { AverageStarRating } from '../list/AverageStarRating';
import type { TutorCourseViewModel } from '../model/courseViewModel';
import { CourseHeaderVideo } from './CourseHeaderVideo';
import { courseFacts, type Fact } from './facts';
import type { CourseNavigation } from './types';

/**
 * The category callback gets the id as a string together with the decoded name, ready to be used
 * as a chosen filter.
 */
interface Props {
  courseVM: TutorCourseViewModel;
  navigation: CourseNavigation;
  onCategoryPressed(category: { value: string; text: string }): void;
  onSeeAllPressed(): void;
}

/**
 * Limits the row of categories; a course with more gets a link to see them all.
 */
const shownCategories = 2;

/**
 * A title with HTML is drawn by its own component, and the text beside it then holds the
 * description only. Otherwise both are joined: 'Level' and 'Beginner' become 'Level Beginner'.
 * Empty parts are filtered out first, so a missing one leaves no stray space.
 */
function MetaItem({ icon, title = '', description = '', isGood, hasHtml }: Fact) {
  const { colors, baseFontStyle } = useTheme();
  const { successColor, textColor } = colors;
  const text = [baseFontStyle(14), { color: textColor }];
  return (
    <View style={styles.fact}>
      <Icon fontIconName={icon} weight={400} size={24} tintColor={isGood ? successColor : textColor} />
      <View style={styles.words}>
        {hasHtml ? <CustomHTML source={{ html: title }} baseStyle={text} /> : null}
        <Text style={text}>{[!hasHtml && title, description].filter(Boolean).join(' ')}</Text>
      </View>
    </View>
  );
}

/**
 * Draws nothing at all without instructors, so the introducing words never stand alone.
 */
function Instructors({ courseVM, navigation }: Pick<Props, 'courseVM' | 'navigation'>) {
  const { global } = useTheme();
  const pictures = usePictureSettings();
  const openProfile = useToUserBasedOnSettings(navigation);
  // Where the site has no profiles the names are still shown, but they can't be pressed and aren't
  // announced as buttons.
  const hasProfiles = useHasProfiles();
  const { instructors } = courseVM;
  if (instructors.length === 0) return null;
  // Each name but the last goes through `beforeNext`. With three instructors that is the first
  // two.
  return (
    <View style={styles.line}>
      <Text style={global.textMeta}>{withColon(t('course:courseBy'))}</Text>
      {instructors.map(({ id, name, avatar }, index) => (
        <AppTouchableOpacity
          key={id}
          role={hasProfiles ? 'button' : undefined}
          accessibilityLabel={name}
          disabled={!hasProfiles}
          onPress={() => openProfile(undefined, { id: Number(id) })}
          style={styles.person}
        >
          <AppAvatar size={24} source={getProfileImageSource({ avatar_urls: { full: avatar } }, pictures)} />
          <Text numberOfLines={1} style={[global.textAlt, styles.name]}>
            {index < instructors.length - 1 ? beforeNext(name) : name}
          </Text>
        </AppTouchableOpacity>
      ))}
    </View>
  );
}

function Categories({ courseVM, onCategoryPressed, onSeeAllPressed }: Props) {
  const { global } = useTheme();
  const { categories } = courseVM;
  if (categories.length === 0) return null;
  // The position is compared with the shown ones, not with all. Of three categories two are drawn,
  // the second counts as the last, and the link to all follows; with exactly two there is no link.
  const shown = categories.slice(0, shownCategories);
  return (
    <View style={styles.line}>
      <Text style={global.textMeta}>{withColon(t('subFilter:categories'))}</Text>
      {shown.map(({ id, name }, index) => {
        // Decoded once for the label, the screen reader and the callback, so that all three carry
        // the same readable name.
        const text = decodeHtmlEntities(name);
        return (
          <AppTouchableOpacity
            key={id}
            accessibilityLabel={text}
            onPress={() => onCategoryPressed({ value: String(id), text })}
            style={styles.link}
          >
            <Text style={global.textAlt}>{index < shown.length - 1 ? beforeNext(text) : text}</Text>
          </AppTouchableOpacity>
        );
      })}
      {categories.length > shownCategories ? (
        <AppTouchableOpacity onPress={onSeeAllPressed} style={styles.link}>
          <Text style={global.link}>{t('home:seeAll')}</Text>
        </AppTouchableOpacity>
      ) : null}
    </View>
  );
}

/** A course in short: what members say of it, its name, who teaches it, its film or picture, and its facts. */
export function CourseHeader(props: Props) {
  const { courseVM } = props;
  const { global, colors } = useTheme();
  const settings = useAppSelector(getTutorSettings);
  // Binds the settings, so that each switch below is a single question.
  const isOn = (feature: string) => isTutorFeaturedEnabled(settings, feature);
  const { video, featuredUrl, ratings } = courseVM;
  // Set by external code, and stronger than the site's setting: the instructors appear only if the
  // setting is on and this is falsy.
  const hidesTeachers = getExternalCodeSetup().screenHooksApi.courseSingleHideAdmin;
  // A video with a source takes the place of the picture, and with neither the space is left out.
  // The facts use their icon as key, so no two facts of one course may share an icon.
  return (
    <View style={[styles.header, { backgroundColor: colors.bodyFrontBg }]}>
      {isOn(TUTOR_FEATURES.SHOW_COURSE_RATING) ? (
        <AverageStarRating
          averageRating={ratings.rating_avg}
          count={parseIntSafe(ratings.rating_count)}
          iconSize={16}
          fillColor={colors.primaryColor}
          showText
          showCount
          globalStyles={global}
        />
      ) : null}
      <Text role="heading" style={global.bigTitle}>
        {decodeHtmlEntities(courseVM.title)}
      </Text>
      {isOn(TUTOR_FEATURES.SHOW_COURSE_INSTRUCTORS) && !hidesTeachers ? <Instructors {...props} /> : null}
      <Categories {...props} />
      {video?.source ? (
        <CourseHeaderVideo video={video} />
      ) : featuredUrl ? (
        <AppImage source={{ uri: featuredUrl }} resizeMode="cover" style={styles.picture} />
      ) : null}
      <View style={styles.facts}>
        {courseFacts(courseVM, settings, t, formatDate(i18n.language, false, 'LL')).map(fact => (
          <MetaItem key={fact.icon} {...fact} />
        ))}
      </View>
    </View>
  );
}

/**
 * People and links keep a height of 44 for the finger although their text is small. `maxWidth` on
 * the person and `flexShrink` on the name let a long name be cut off instead of running out of the
 * row. The picture reserves its 16 to 9 space before it has loaded, so the facts don't jump.
 */
const styles = StyleSheet.create({
  header: { gap: 4, paddingHorizontal: GUTTER, paddingTop: GUTTER / 2 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, maxWidth: '100%' },
  name: { flexShrink: 1 },
  link: { minHeight: 44, justifyContent: 'center' },
  picture: {
    width: '100%',
    aspectRatio: 16 / 9,
    borderRadius: 10,
  },
  facts: { gap: 10, paddingVertical: GUTTER },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  words: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
});
