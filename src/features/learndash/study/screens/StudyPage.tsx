/*
 * Lays out a lesson or topic from the data and handlers its caller supplies: header, title with an
 * optional countdown, a scroll area, and the complete button beneath. Replaceable parts go through
 * customers' slots chosen by kind, and header and title share one set of props. The subject of the
 * comments card links the parts: the header button and the assignments set it, and it opens the
 * card over the page. isOpen holds back the item's video, content, sections, assignments,
 * countdown and action, while header, title and access wrapper are drawn regardless.
 */
import type { ReactNode, Ref } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Id } from '@/common/records';
import type { Translate } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useReadingColumn } from '@/config/theme/windowSize';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import AccessWrapper from '@/frame/access/AccessWrapper';
import { HookComponent } from '@/hooks/HookComponent';
import { AnimatedCourseHeaderTitle } from '@/kits/courses/AnimatedCourseHeaderTitle';
import { backToCourseButton, inHeader } from '@/kits/courses/backToCourseButton';
import { PrevNext } from '@/kits/courses/PrevNext';
import { PAGES } from '@/navigation/access/records';
import { useLinking } from '@/navigation/links/useLinking';
import { useTheme } from '@/store/useTheme';
import type { LessonViewModel, TopicScreenViewModel } from '@/store/viewModels/courses';
import { IconButton } from '@/ui/buttons/IconButton';
import { Header } from '@/ui/header/Header';
import { Icon } from '@/ui/icons/Icon';
import { ContentPlaceholder, longestWait } from '@/ui/loaders/ContentPlaceholder';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { ModalBgState } from '@/ui/modals/modalBgState';

import { useLockedNext } from '../../courses/useLockedNext';
import { CourseAssignments } from '../assignments/CourseAssignments';
import type { videoRules } from '../rules';
import { TimeCounterAutoPause } from '../TimeCounter';
import { CourseCreateComment } from './CourseCreateComment';
import { hookNames, slotsOf } from './slots';
import { StudyContent } from './StudyContent';
import { StudySections } from './StudySections';
import { StudyVideo } from './StudyVideo';
import { useCommentsCard } from './useCommentsCard';
import type { StudyPlace } from './useStudyPlace';

/** What a lesson and a topic have in common. */
export interface StudyItem {
  /**
   * Serves three ends: it picks the slots, it is the key into hookNames, and it is the name of the
   * prop under which vm reaches customers' components.
   */
  kind: 'lesson' | 'topic';
  id: Id;
  vm: LessonViewModel | TopicScreenViewModel;
  subtitle: string;
  rules: ReturnType<typeof videoRules>;
  isOpen: boolean; // the site has nothing against showing it
  isWatched: boolean;
  isLoading: boolean;
  isLight: boolean; // as a list told of it: the rest is on its way
  secondsNeeded: number; // 0: none
  canComment: boolean;
  wantsUpload: boolean;
  materials?: string;
}

interface Props {
  item: StudyItem;
  place: StudyPlace;
  steps: ReactNode; // what hangs below it; null while there is nothing to show
  stepsTitle: string;
  action: ReactNode;
  /**
   * Drawn even while the item isn't open, so the caller has to hold it back where that matters.
   */
  afterContent?: ReactNode;
  nextLockedAlert(): void;
  /**
   * Reached from the counter's hideTimer and from onTimePassed. The page keeps no such state
   * itself: the caller has to answer by setting isTimeOver, which takes the countdown away.
   */
  onTimeOver(): void;
  isTimeOver: boolean;
  onVideoEnd(): void;
  videoHooks: object; // what customers' players are given beside the rest
  titleHooks?: object; // and their headers and titles
  courseRouteName?: string;
  openComments?: boolean;
  hidePrevNext?: boolean;
  hideBackToCourse?: boolean;
  scrollRef: Ref<ScrollView>;
}

interface TitleProps {
  title: string;
  subtitle: string;
  countdown: ReactNode;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}
/**
 * Stands in the Title slot when no customer's component does. Of the shared props it uses only
 * these six, and the countdown lands to the right of the title.
 */
const StudyTitle = ({ title, subtitle, countdown, global, colors }: TitleProps) => (
  <AnimatedCourseHeaderTitle
    title={title}
    subtitle={<Text style={[global.courseHeaderSubTitle, { color: colors.descTextColor }]}>{subtitle}</Text>}
    headerRight={countdown}
    showTopBorder
    paddingTop={8}
    global={global}
    colors={colors}
  />
);

/** The screen of a lesson or topic. */
export function StudyPage(props: Props) {
  const { item, place, steps, isTimeOver, onTimeOver } = props;
  const { kind, id, vm, rules, isOpen, materials, secondsNeeded } = item;
  const { navigation, courseId, course, labels, clicks, nextObject, prevObject } = place;
  const { global, colors } = useTheme();
  const readingColumn = useReadingColumn();
  const insets = useSafeAreaInsets();
  const { attemptDeepLink } = useLinking(navigation);
  // openComments is only the start value of the card's state: changing it after the first render
  // neither opens nor closes the card.
  const comments = useCommentsCard(Boolean(props.openComments), navigation.isActive);
  const slots = slotsOf(kind);

  // The header, the title and the step buttons get this wrapped handler through neighbours, not
  // the nextLockedAlert that came in as a prop.
  const nextLockedAlert = useLockedNext(navigation, place, clicks, props.nextLockedAlert);
  const look = { global, colors, t };
  const neighbours = { ...clicks, prevObject, nextObject, nextLockedAlert, courseId };
  // An icon in the colour of the page would vanish on it, so an exact match falls back to the
  // header's background colour. The values are compared as they are written: '#fff' and '#ffffff'
  // count as different.
  const headerColor =
    colors.headerIconColor === colors.bodyFrontBg ? colors.headerBg : colors.headerIconColor;
  const backToCourse = props.hideBackToCourse
    ? null
    : backToCourseButton({
        course,
        navigation,
        headerColor,
        courseRouteName: props.courseRouteName,
        styles: inHeader,
      });
  // Goes two ways: to the header as headerRight, and within the shared props as prevNext for
  // customers' components. hidePrevNext takes away the step buttons alone; the comments button
  // depends on canComment.
  const prevNext = (
    <View style={styles.buttons}>
      {item.canComment ? (
        <IconButton
          icon={{ fontIconName: 'comment-square-dots', weight: 400 }}
          size={25}
          tintColor={headerColor}
          accessibilityLabel={t('lesson:comments')}
          pressHandler={() => comments.setSubject('page')}
          touchableStyle={styles.button}
        />
      ) : null}
      {props.hidePrevNext ? null : (
        <HookComponent Custom={slots.PrevNext} Default={PrevNext} {...look} {...neighbours} />
      )}
    </View>
  );
  // Needs an open item that isn't loading and has time left to run. With secondsNeeded at 90 the
  // counter starts from 90; with 0, or once isTimeOver is set, there is none. It is paused while
  // the page isn't in front, so time spent on another screen doesn't count.
  const countdown =
    isOpen && secondsNeeded > 0 && !item.isLoading && !isTimeOver ? (
      <View style={styles.countdown}>
        <Icon fontIconName="stopwatch" weight={400} size={20} tintColor={colors.textColor} />
        <TimeCounterAutoPause
          id={id}
          initialSeconds={secondsNeeded}
          paused={!navigation.isActive}
          hideTimer={onTimeOver}
          textProps={{ style: global.timer }}
        />
      </View>
    ) : null;
  // Shared by the Header, Title and AfterMaterials slots. The computed key hands a lesson over as
  // lesson and a topic as topic. titleHooks comes last and can replace any key in here, but props
  // written after the spread of top, such as headerLeft or materials, win over it.
  const top = {
    ...look,
    ...neighbours,
    [kind]: vm,
    title: vm.title,
    subtitle: item.subtitle,
    countdown,
    labels,
    paddingTop: 8,
    backToCourse,
    prevNext,
    course,
    loading: item.isLoading,
    navigation,
    hidePrevNext: props.hidePrevNext,
    // Lets a component that counts by itself report the seconds left: 3 changes nothing, while 0
    // or less ends the time as the built-in counter does.
    onTimePassed: (secondsLeft: number) => {
      if (secondsLeft <= 0) onTimeOver();
    },
    ...props.titleHooks,
  };
  // Null while the card is closed, 'page' for comments on the item itself, or the record of a file
  // that was handed in. For the page, canComment decides whether writing is allowed; for a file,
  // only can_comment being false forbids it, so a record without that field allows comments.
  const { subject } = comments;
  // The key of the ScrollView joins item and course: item 12 in course 7 gives '12-7'. Another
  // item, or the same one in another course, therefore mounts a new scroll area that starts at the
  // top, and state kept inside it, such as the chosen tab of StudySections, starts over.
  return (
    <View style={[styles.screen, subject && styles.behind]}>
      <CardModalBG
        modalState={subject ? ModalBgState.open : ModalBgState.closed}
        disableScaling
        style={{ backgroundColor: colors.bodyFrontBg }}
      >
        <HookComponent
          Custom={slots.Header}
          Default={Header}
          {...top}
          headerLeft={backToCourse}
          headerRight={prevNext}
          headerRightAuthWrapperProps={{ actionOnGuestLogin: null }}
          headerLeftStyle={undefined}
          style={global.header}
        />
        <HookComponent Custom={slots.Title} Default={StudyTitle} {...top} />
        <ScrollView
          keyboardShouldPersistTaps="handled"
          ref={props.scrollRef}
          key={`${id}-${courseId}`}
          style={styles.screen}
          contentContainerStyle={[readingColumn, styles.content]}
        >
          {isOpen && rules.showVideo ? (
            <StudyVideo
              item={item}
              isActive={navigation.isActive}
              onEnd={props.onVideoEnd}
              hooks={props.videoHooks}
            />
          ) : null}
          {item.isLight && item.isLoading ? (
            <ContentPlaceholder
              global={global}
              base={colors.textColor}
              resolveDelay={longestWait}
              style={styles.section}
            />
          ) : null}
          {isOpen ? <StudyContent item={item} navigation={navigation} /> : null}
          {isOpen ? (
            <StudySections item={item} steps={steps} stepsTitle={props.stepsTitle} navigation={navigation} />
          ) : null}
          {props.afterContent}
          {isOpen && item.wantsUpload ? (
            <CourseAssignments
              courseId={courseId}
              lessonTopicId={id}
              settings={vm.settings.assignment_upload ?? {}}
              openCommentsModal={comments.setSubject}
              hookApi={hookNames[kind]}
            />
          ) : null}
          <HookComponent Custom={slots.AfterMaterials} {...top} materials={materials} />
        </ScrollView>
        {isOpen && place.isLoggedIn ? props.action : null}
        <View style={{ height: correctBottomSafeArea(insets.bottom) }} />
      </CardModalBG>
      {isOpen && subject ? (
        <CourseCreateComment
          lessonTopicId={id}
          assignmentId={subject === 'page' ? undefined : subject.id}
          allowComments={subject === 'page' ? item.canComment : subject.can_comment !== false}
          attemptDeepLink={attemptDeepLink}
          navigation={navigation}
          close={comments.close}
        />
      ) : null}
      <TrackPlayerControllerMini />
      <AccessWrapper
        screenTitle={vm.title}
        accessObject={place.accessObject}
        pageType={PAGES.course}
        contentInset={0}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  behind: { backgroundColor: 'black' },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  button: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  countdown: { flexDirection: 'row', alignItems: 'center', gap: 4, marginEnd: GUTTER, minHeight: 30 },
  content: { paddingBottom: GUTTER },
  section: { paddingHorizontal: GUTTER, paddingTop: GUTTER },
});
