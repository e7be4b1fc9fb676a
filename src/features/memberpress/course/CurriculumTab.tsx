import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import { Folding } from '@/kits/courses/Folding';
import { FoldingArrow } from '@/kits/courses/FoldingArrow';
import {
  Animated,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { dialogs } from '@/platform/dialogs';
import type { MpCurriculumItem, MpSectionsRecord } from '@/records/memberpress';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { ShortText } from '@/ui/ShortText';

import { courseTreeRequest, fetchSingleCourse } from '../data/courseActions';
import { getCurriculumPrevNextObject, handleCurriculumItemClick } from '../data/curriculum';
import { getCourseTree, mayOpenAll } from '../data/selectors';
import { Bars } from '../parts/Bars';
import { getCourseActionHeight } from './courseActionHeight';
import { isAccessible, pressOn } from './curriculumRules';
import type { CourseTabProps } from './types';

const moving = { duration: 500 };
const rowHeight = 60; // points, about

const glyphs: Readonly<Record<string, { fontIconName: string; weight: number }>> = {
  quiz: { fontIconName: 'question', weight: 100 },
  assignment: { fontIconName: 'file-checklist', weight: 400 },
};
const lessonGlyph = { fontIconName: 'file-doc', weight: 400 };

interface ItemProps {
  item: MpCurriculumItem;
  index: number; // in its section
  isOpen: boolean;
  isFresh: boolean; // the section has just been opened
  isNext: boolean;
  accessible: boolean;
  onPress(item: MpCurriculumItem): void;
}

function StatusBox({ item, accessible }: Pick<ItemProps, 'item' | 'accessible'>) {
  const { colors } = useTheme();
  if (item.completed)
    return (
      <View style={[styles.box, { backgroundColor: colors.primaryColor, borderColor: colors.primaryColor }]}>
        <Icon fontIconName="check" weight={300} size={14} tintColor={colors.bodyFrontBg} />
      </View>
    );
  if (accessible) return <View style={[styles.box, { borderColor: colors.borderColor }]} />;
  return <Icon fontIconName="lock" weight={300} size={20} tintColor={colors.textIconColor} />;
}

/** An item slides out from under those above it. */
function TopicItem({ item, index, isOpen, isFresh, isNext, accessible, onPress }: ItemProps) {
  const { global, colors, calcFontSize } = useTheme();
  const opacity = useSharedValue(isFresh ? 0 : 1);
  const offset = useSharedValue(isFresh ? -(index + 1) * rowHeight : 0);
  useEffect(() => {
    opacity.set(withTiming(isOpen ? 1 : 0, { duration: index * 300 }));
    offset.set(withTiming(isOpen ? 0 : -(index + 1) * rowHeight, moving));
  }, [isOpen, index, opacity, offset]);
  const sliding = useAnimatedStyle(() => ({
    opacity: opacity.value,
    transform: [{ translateY: offset.value }],
  }));
  const title = decodeHtmlEntities(item.title);
  const state = item.completed ? t('course:completed') : accessible ? '' : t('course:locked');
  return (
    <Animated.View style={sliding}>
      <AppTouchableOpacity
        accessibilityLabel={[title, state].filter(Boolean).join(', ')}
        onPress={() => onPress(item)}
        style={[
          styles.item,
          isNext && [styles.next, { backgroundColor: colors.bodyBg }],
          isNext && index === 0 && styles.first,
        ]}
      >
        <StatusBox item={item} accessible={accessible} />
        <Icon
          icon={glyphs[item.type] ?? lessonGlyph}
          size={20}
          tintColor={colors.textIconColor}
          rtlStyleFix="handled" // there are letters on it
        />
        <ShortText
          lines={2}
          style={[
            global.heading,
            styles.title,
            { fontSize: calcFontSize(15, 'appHeadings') },
            isNext && { color: colors.primaryColor },
            !accessible && styles.dimmed,
          ]}
        >
          {title}
        </ShortText>
      </AppTouchableOpacity>
    </Animated.View>
  );
}

interface SectionProps {
  section: MpSectionsRecord['sections'][number];
  isInitiallyOpen: boolean;
  isLast: boolean;
  renderItem(item: MpCurriculumItem, index: number, isOpen: boolean, isFresh: boolean): ReactNode;
}

function SectionHead({ title, open }: { title: string; open: SharedValue<number> }) {
  const { global, colors, calcFontSize } = useTheme();
  const tinting = useAnimatedStyle(() => ({
    color: interpolateColor(open.value, [0, 1], [colors.textColor, colors.primaryColor]),
  }));
  return (
    <>
      <Animated.Text
        style={[global.heading, styles.title, { fontSize: calcFontSize(17, 'appHeadings') }, tinting]}
      >
        {title}
      </Animated.Text>
      <FoldingArrow isUpright open={open} color={colors.primaryColor} />
    </>
  );
}

function SectionItem({ section, isInitiallyOpen, isLast, renderItem }: SectionProps) {
  const { colors } = useTheme();
  const { lessons = [] } = section;
  const title = decodeHtmlEntities(section.title);
  return (
    <View style={[styles.section, { borderColor: colors.borderColor }, isLast && styles.last]}>
      <Folding
        title={title}
        isInitiallyOpen={isInitiallyOpen}
        renderHead={({ open }) => <SectionHead title={title} open={open} />}
        style={styles.head}
        bodyStyle={lessons.length > 0 && [styles.items, { borderColor: colors.borderColor }]}
      >
        {(isOpen, isFresh) => lessons.map((item, index) => renderItem(item, index, isOpen, isFresh))}
      </Folding>
    </View>
  );
}

const placeholder = [
  [['40%', 30]],
  [['100%', 30]],
  [['100%', 30]],
  [['40%', 30]],
  [['100%', 30]],
  [['100%', 30]],
] as const;

/** What there is to study, in order, with what is done, what comes next and what is locked. */
export function Curriculum({ courseVM, navigation }: CourseTabProps) {
  const { id, hasAccess, linearProgressionEnabled: isOrdered } = courseVM;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const sections = useAppSelector(state => getCourseTree(state, id));
  const isLoaded = useAppSelector(({ mplms }) => mplms.singleCourse.courseTreeLoaded.has(String(id)));
  const isLoading = useAppSelector(({ mplms }) => mplms.singleCourse.courseTreeLoading.has(String(id)));
  const hasFailed = useAppSelector(({ mplms }) => Boolean(mplms.singleCourse.errorMessage));
  const isAdmin = useAppSelector(mayOpenAll);
  const next = isLoaded ? getCurriculumPrevNextObject(sections).linearCompleteItem : undefined;
  const openSection = Math.max(
    0,
    sections.findIndex(({ lessons }) => lessons?.some(item => item === next)),
  );
  const [paddingBottom] = useState(getCourseActionHeight);
  if (isLoading && !isLoaded)
    return (
      <View style={styles.frame}>
        <Bars rows={placeholder} color={colors.headingsColor} />
      </View>
    );
  if (sections.length === 0)
    return (
      <FirstLoad
        isHere={isLoaded}
        loading={isLoading}
        hasFailed={hasFailed}
        onRetry={() => void dispatch(courseTreeRequest(String(id)))}
      >
        <EmptyList
          global={global}
          online
          emptyText={{ title: t('course:noLessons'), icon: { fontIconName: 'file-times', weight: 400 } }}
        />
      </FirstLoad>
    );

  const standing = { hasAccess, isOrdered, isAdmin, nextId: next?.id };
  const press = (item: MpCurriculumItem) => {
    const title = decodeHtmlEntities(item.title);
    const outcome = pressOn(item, standing);
    if (outcome === 'open') handleCurriculumItemClick(navigation, id)(item);
    else if (outcome === 'noAccess') dialogs.alert('', t('course:noAccessMessage'));
    else {
      dialogs.alert(
        t('common:errorAlertTitle'),
        t('lesson:nextLessonLockedDefaultMessage', { label: title }),
        [{ text: t('common:ok') }],
      );
      // What comes before may have been completed on another device.
      dispatch(fetchSingleCourse(String(id)));
      dispatch(courseTreeRequest(String(id)));
    }
  };
  return (
    <View style={[styles.frame, { paddingBottom }]}>
      {next ? (
        <AppTouchableOpacity
          onPress={() => press(next)}
          style={[styles.start, { backgroundColor: colors.secondaryButtonBg }]}
        >
          <View style={styles.startLabel}>
            <Text style={[global.textAltSemi, { color: colors.secondaryButtonColor }]}>
              {t('course:startNextLesson')}
            </Text>
            <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.secondaryButtonColor} />
          </View>
          <ShortText lines={1} style={[global.textMeta, { color: colors.secondaryButtonColor }]}>
            {decodeHtmlEntities(next.title)}
          </ShortText>
        </AppTouchableOpacity>
      ) : null}
      {sections.map((section, at) => (
        <SectionItem
          key={section.id}
          section={section}
          isInitiallyOpen={at === openSection}
          isLast={at === sections.length - 1}
          renderItem={(item, index, isOpen, isFresh) => (
            <TopicItem
              key={item.id}
              {...{ item, index, isOpen, isFresh }}
              isNext={item.id === next?.id}
              accessible={isAccessible(item, standing)}
              onPress={press}
            />
          )}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { padding: GUTTER },
  start: {
    borderRadius: 10,
    paddingVertical: 10,
    paddingHorizontal: GUTTER,
    marginBottom: 8,
    alignItems: 'center',
    gap: 2,
  },
  startLabel: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  section: { borderBottomWidth: StyleSheet.hairlineWidth },
  last: { borderBottomWidth: 0, marginBottom: GUTTER },
  head: { minHeight: 56, paddingVertical: 8, gap: 10 },
  items: { borderTopWidth: StyleSheet.hairlineWidth },
  item: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52, padding: 8 },
  next: { borderRadius: 8, marginBottom: GUTTER / 2 },
  first: { marginTop: GUTTER },
  title: { flex: 1 },
  dimmed: { opacity: 0.5 },
  box: {
    width: 20,
    height: 20,
    borderRadius: 4,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
