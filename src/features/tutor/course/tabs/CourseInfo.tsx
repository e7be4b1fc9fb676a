/*
 * Lays out the information tab of a course as one column of sections. The view model supplies the
 * texts, the plugin settings decide which of them may show, and a section whose data is empty is
 * left out, except for the course content, whose section is there in every case. Presses on
 * prerequisites and tags dispatch navigation actions, while links inside the description go to the
 * deep link handler. The small components above CourseInfo draw one kind of section each and hold
 * no state.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { decodeHtmlEntities, type TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { onPagesAndTint } from '@/config/theme/palette';
import { useLinking } from '@/navigation/links/useLinking';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';
import { ShortText } from '@/ui/ShortText';

import {
  getCourseTopics,
  getTutorSettings,
  isTutorFeaturedEnabled,
  TUTOR_FEATURES,
} from '../../data/tutorSelectors';
import { TUTOR_COLORS } from '../../model/courseItems';
import type { CourseTabProps } from '../types';
import { CourseContent } from './CourseContent';
import { CourseDescription } from './CourseDescription';

/**
 * Without isLined the second style is undefined or false, which React Native skips, so only the
 * gap between children remains.
 */
function Section({ isLined, children }: { isLined?: boolean; children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View style={[styles.section, isLined && [styles.lined, { borderTopColor: colors.borderColor }]]}>
      {children}
    </View>
  );
}

/**
 * Uses the same text style as the default heading in CourseDescription, so the headings of the tab
 * look alike.
 */
function SectionTitle({ title }: { title: string }) {
  const { global } = useTheme();
  return (
    <Text role="heading" style={global.courseRoundBoxTitleAbove}>
      {title}
    </Text>
  );
}

interface MetaProps {
  title: string;
  content: readonly string[];
  icon?: GlyphName;
  iconSize?: number;
}

/**
 * The texts are plain strings that may repeat, so the position serves as the key. Text doesn't
 * read HTML, hence the decoding: "Pens &amp; paper" becomes "Pens & paper".
 */
function CourseMetaInfo({ title, content, icon = 'circle', iconSize = 12 }: MetaProps) {
  const { global, colors } = useTheme();
  return (
    <>
      <SectionTitle title={title} />
      {content.map((text, at) => (
        <View key={at} style={styles.row}>
          <Icon fontIconName={icon} weight={300} size={iconSize} tintColor={colors.descTextColor} />
          <Text style={[global.desc, styles.text]}>{decodeHtmlEntities(text)}</Text>
        </View>
      ))}
    </>
  );
}

/**
 * A row's label joins the title with the word for completed, because the check mark alone would
 * say nothing to a screen reader; an unfinished course has just its title. The id goes into the
 * action as a string, both as a parameter and as the key, so that courses sharing one screen name
 * can be told apart.
 */
function Prerequisites({ courseVM, navigation }: CourseTabProps) {
  const { global, colors } = useTheme();
  // This one colour serves the border, the icon and the text, and shadeColor makes the background
  // from it with the same 0.1. Change both numbers together, since the text stands on that
  // background.
  const warning = onPagesAndTint(TUTOR_COLORS.warning, 0.1, colors);
  return (
    <>
      <SectionTitle title={t('course:prerequisite')} />
      <View style={[styles.warning, { borderColor: warning, backgroundColor: shadeColor(warning, 0.1) }]}>
        <Icon fontIconName="exclamation-triangle" weight={300} size={18} tintColor={warning} />
        <Text style={[global.textAlt, styles.text, { color: warning }]}>
          {t('course:prerequisiteMessage')}
        </Text>
      </View>
      {courseVM.prerequisites.map(({ id, title, thumb, completed }) => (
        <AppTouchableOpacity
          key={id}
          accessibilityLabel={[decodeHtmlEntities(title), completed && t('course:completed')]
            .filter(Boolean)
            .join(', ')}
          onPress={() =>
            navigation.dispatch(
              navigateAction({ name: 'CoursesSingleScreen', params: { id: String(id) }, key: String(id) }),
            )
          }
          style={styles.course}
        >
          {thumb ? <AppImage source={{ uri: thumb }} resizeMode="cover" style={styles.thumb} /> : null}
          <ShortText lines={2} style={[global.text, styles.text]}>
            {decodeHtmlEntities(title)}
          </ShortText>
          {completed ? (
            <Icon fontIconName="check" weight={300} size={18} tintColor={colors.primaryColor} />
          ) : null}
        </AppTouchableOpacity>
      ))}
    </>
  );
}

/**
 * The hitSlop of 7 goes with the gap of 14 in styles.tags: two neighbours reach 7 each into the
 * gap, so their touch areas meet without overlapping. A larger hitSlop or a smaller gap would make
 * them compete for a press.
 */
function CategoryTags({ courseVM, navigation }: CourseTabProps) {
  const { global, colors } = useTheme();
  return (
    <View style={styles.tags}>
      {courseVM.tags.map(({ id, name }) => {
        // Decoded once, as the same words are the label, the visible text and the title handed to
        // the next screen.
        const title = decodeHtmlEntities(name);
        return (
          <AppTouchableOpacity
            key={id}
            accessibilityLabel={title}
            hitSlop={7}
            onPress={() =>
              navigation.dispatch(
                navigateAction({ name: 'CoursesTagsSingleScreen', params: { title, tagId: String(id) } }),
              )
            }
            style={[global.courseCategoryTag, styles.tag]}
          >
            <Text style={global.courseCategoryTagInner}>{title}</Text>
            <Icon fontIconName="angle-right" weight={400} size={28} tintColor={colors.secondaryButtonColor} />
          </AppTouchableOpacity>
        );
      })}
    </View>
  );
}

/** The first tab of a course: what it is about and what it holds. */
export function CourseInfo(props: CourseTabProps) {
  const { courseVM, courseId, navigation } = props;
  const settings = useAppSelector(getTutorSettings);
  // The selector returns a boolean rather than the topics, so a change in the topics draws this
  // tab again only when the answer flips.
  const hasCourseContent = useAppSelector(state => getCourseTopics(state, courseId).length > 0);
  const { attemptDeepLink } = useLinking(navigation);
  // Takes a key of TUTOR_FEATURES, so a misspelt name fails at compile time.
  const isOn = (name: keyof typeof TUTOR_FEATURES) => isTutorFeaturedEnabled(settings, TUTOR_FEATURES[name]);
  // Both switches must be on for the description. The result also decides whether the benefits get
  // a line above them, and it counts for the line above the course content.
  const isAbout = isOn('SHOW_ABOUT_COURSE') && isOn('SHOW_COURSE_DESCRIPTION');
  const hasBenefits = isOn('SHOW_COURSE_BENEFITS');
  const { prerequisites, content, benefits, material, requirements, tags, target_audience } = courseVM;
  // Builds the sections that differ only in switch, title and texts. With the switch on, ["Book"]
  // gives a lined section with one row; an empty array gives null, so no lonely heading appears.
  // The benefits are written out below because they have their own icon and their own rule for the
  // line.
  const list = (isShown: boolean, title: TextKey, texts: readonly string[]) =>
    isShown && texts.length > 0 ? (
      <Section isLined>
        <CourseMetaInfo title={t(title)} content={texts} />
      </Section>
    ) : null;
  return (
    <View style={styles.column}>
      {prerequisites.length > 0 ? (
        <Section>
          <Prerequisites {...props} />
        </Section>
      ) : null}
      {isAbout && content ? (
        <Section>
          <CourseDescription
            courseVM={courseVM}
            showSummary={isOn('SHOW_COURSE_SUMMARY')}
            onLinkPress={attemptDeepLink(false)}
          />
        </Section>
      ) : null}
      {hasBenefits && benefits.length > 0 ? (
        <Section isLined={isAbout}>
          <CourseMetaInfo
            title={t('course:what_you_will_learn')}
            content={benefits}
            icon="check"
            iconSize={18}
          />
        </Section>
      ) : null}
      <Section isLined={(isAbout || hasBenefits) && hasCourseContent}>
        <CourseContent course={courseVM} navigation={navigation} />
      </Section>
      {list(isOn('SHOW_COURSE_MATERIAL'), 'course:materialIncludes', material)}
      {list(isOn('SHOW_COURSE_REQUIREMENTS'), 'course:requirements', requirements)}
      {tags.length > 0 ? (
        <Section isLined>
          <SectionTitle title={t('course:tags')} />
          <CategoryTags {...props} />
        </Section>
      ) : null}
      {list(isOn('SHOW_COURSE_TARGET_AUDIENCE'), 'course:audience', target_audience)}
    </View>
  );
}

/**
 * The column's gap puts one GUTTER above the line of a lined section and paddingTop puts another
 * below it, so the line sits midway between two sections. In a row, flex: 1 makes a long text wrap
 * beside its icon instead of pushing past the edge.
 */
const styles = StyleSheet.create({
  column: { margin: GUTTER, gap: GUTTER },
  section: { gap: 8 },
  lined: { paddingTop: GUTTER, borderTopWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flex: 1 },
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 10,
    borderWidth: 1,
    borderRadius: 8,
  },
  course: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  thumb: { width: 30, height: 30, borderRadius: 6 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 14 },
  tag: { flexDirection: 'row', paddingEnd: 4 },
});
