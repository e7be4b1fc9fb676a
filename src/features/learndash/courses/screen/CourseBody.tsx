/*
 * Puts together the screen of one course and connects its parts. The course record yields products
 * and access rules, the view model and tree yield progress and counts, and both flow into one
 * parts object shared by the status card, the contents and the description. A single scroll
 * position, written by the scroll view, drives the cover, the header and the status bar. Buying
 * starts at the action button, which opens the purchase sheet through a ref, and the sheet reports
 * back so that the background can follow it.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { NAV_HEIGHT } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import AccessWrapper from '@/frame/access/AccessWrapper';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { CoursePurchaseModal } from '@/kits/purchases/course/CoursePurchaseModal';
import { isPossibleToBuy } from '@/kits/purchases/course/usePossibleToBuy';
import { selectLoadingProductsOfCourse } from '@/kits/purchases/data/purchaseSelectors';
import { useCourseProductPairs } from '@/kits/purchases/data/useProductPairs';
import { useShownPairs } from '@/kits/purchases/list/useShownPairs';
import { getAccess, hasAccessHeader, PAGES } from '@/navigation/access/records';
import { useLinking } from '@/navigation/links/useLinking';
import { Animated, useAnimatedScrollHandler, useSharedValue } from '@/platform/animation';
import type { SettingsRecord } from '@/records/settings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { ListFailure } from '@/ui/lists/ListFailure';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { ModalBgState } from '@/ui/modals/modalBgState';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { singleCourseOpened } from '../data/courseActions';
import { CourseAction } from '../header/CourseAction';
import { CourseHeader } from '../header/CourseHeader';
import { CourseStatus, widest } from '../header/CourseStatus';
import { StoreProductsDropDownConnectCourse } from '../header/StoreProductsDropDownConnectCourse';
import { CourseContents } from './CourseContents';
import { CourseDescription } from './CourseDescription';
import { countsOf, hasStarted as hasStartedIn } from './courseScreenModel';
import { CourseTop, coverHeight, scrollRange } from './CourseTop';
import { DiscussionButton } from './DiscussionButton';
import type { BodyProps, CourseParts } from './types';
import { useCourseEvents, useCourseStatusBar } from './useCourseEvents';
import { useCourseSteps } from './useCourseSteps';

const bandHeight = 60; // points by which the ground reaches up behind the card

/**
 * Made once at module level: created during a render it would be a new component type each time,
 * and React would remount the whole content.
 */
const AnimatedScrollView = Animated.createAnimatedComponent(ScrollView);

/** Settles when the whole course is there: customers' placeholders wait for it. */
function useLoadingPromise(isLoaded: boolean): Promise<void> {
  // The initialiser runs once per mount, so placeholders that are already waiting keep the same
  // promise through later renders.
  const [{ promise, settle }] = useState(() => {
    // Stands in until the executor below replaces it. A promise runs its executor at once, so the
    // real function is in place before settle can be called.
    let resolve = () => {};
    const made = new Promise<void>(done => {
      resolve = done;
    });
    return { promise: made, settle: () => resolve() };
  });
  // Settling is final. If the course starts loading again, the promise stays resolved, and a
  // second call of settle has no effect.
  useEffect(() => {
    if (isLoaded) settle();
  }, [isLoaded, settle]);
  return promise;
}

/** One course: its cover, how far the member is, what there is to learn, and the next step. */
export function CourseBody(props: BodyProps) {
  const { courseObject, courseVM, courseTree, labels, navigation, route, online, placeHolders } = props;
  const { hasFailed, updateCourse } = props;
  const { isShowingOpenCourseForGuestUser, onLessonClick, onTopicClick, onQuizClick } = props;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const config = useAppSelector(state => state.config);
  const settings = useAppSelector(state => state.settings.settings);
  const insets = useSafeAreaInsets();
  const api = getExternalCodeSetup().courseSingleApi;
  // Dispatch keeps its identity, so the opening is announced once per mount and not again when the
  // course is refreshed.
  useEffect(() => {
    dispatch(singleCourseOpened());
  }, [dispatch]);

  // A shared value rather than state, so scrolling moves the cover and the header without
  // rendering this large component for every event.
  const scrollY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(event => {
    scrollY.set(event.contentOffset.y);
  });
  const linking = useLinking(navigation);
  const { contentStyle, setCoverStyle } = useCourseStatusBar(scrollY, scrollRange, navigation.isActive);
  useCourseEvents(props, linking);
  const { lookUpTable, startCourse, continueCourse } = useCourseSteps(props);
  // Despite its name this is a promise, not a flag: it resolves as soon as placeHolders is false.
  const loadingInProgress = useLoadingPromise(!placeHolders);

  const products = useShownPairs(useCourseProductPairs(courseObject));
  // Once there are products to show, a running load no longer counts as waiting, so a refresh
  // doesn't disturb the button.
  const areProductsAwaited =
    useAppSelector(selectLoadingProductsOfCourse(courseObject)) && products.length === 0;
  const possibleToBuy = isPossibleToBuy(products);
  // Empty until the purchase modal has mounted its sheet, hence the optional call where the button
  // opens it.
  const sheet = useRef<SheetHandle>(null);
  // Undefined until the sheet is first opened; from then on it switches between the open and
  // closed states for CardModalBG.
  const [modalState, setModalState] = useState<string>();

  // Used twice: it decides whether room is left for an access header, and it goes to the
  // AccessWrapper at the end of the screen.
  const accessObject = getAccess(courseObject.fx_access, settings as SettingsRecord, PAGES.course);
  const accessHeader = hasAccessHeader(route, accessObject);
  // True while the tree is missing and either the course or its plan is loading. A tree that is
  // already there stays on show during a refresh, and once loading has ended without one the
  // waiting ends too.
  const isPlanAwaited = !courseTree && (props.loading || props.isPlanLoading);
  const hasStarted = hasStartedIn(courseTree, courseVM.progression);
  // The theme options may be absent. The value is passed on as the site sent it, which can be the
  // string '0', so it must not be tested for truth alone.
  const { learndash_course_participants: learndashCourseParticipants } = settings.theme_options ?? {};
  const clicks = { onLessonClick, onTopicClick, onQuizClick };
  // Here possibleToBuy means that products are really there. The action button further down gets a
  // wider value that is also true while products are awaited, so that a course isn't taken for
  // unsaleable too early.
  const parts: CourseParts = {
    ...clicks,
    courseVM,
    courseTree,
    labels,
    loadingInProgress,
    isShowingOpenCourseForGuestUser,
    possibleToBuy,
    placeholders: placeHolders,
  };
  const look = { global, colors, t };
  const ground = { backgroundColor: colors.coursesBg };
  // A course that is open to guests gives AuthWrapper no action for them; otherwise the login
  // screen is what it is told to show.
  const guestAction = isShowingOpenCourseForGuestUser ? null : ('showAuthScreen' as const);
  const { isEnrolling, coverUrl, forumId } = courseVM;
  // The scroll content begins with an empty space of 120 points, and NAV_HEIGHT more under an
  // access header, which lets the cover show above the card. After a failed load a plain gap takes
  // the place of the status card, and a retry appears under the contents. The discussion button
  // and the action button are outside the scroll view, so they stay put while the text moves.
  return (
    <View style={[styles.screen, { backgroundColor: colors.shadowText }]}>
      <CardModalBG modalState={modalState} style={ground}>
        <View style={[styles.screen, ground]}>
          <CourseTop
            {...{ courseVM, isShowingOpenCourseForGuestUser, contentStyle, accessHeader, navigation, route }}
            scrollY={scrollY}
            onCoverStyle={setCoverStyle}
            completionPageLoading={linking.loadingDeepLink === courseVM.courseCompletionPage}
          />
          <AnimatedScrollView
            bounces={false}
            overScrollMode="never"
            showsVerticalScrollIndicator={false}
            scrollEventThrottle={1}
            onScroll={onScroll}
          >
            <View style={{ height: 120 + (accessHeader ? NAV_HEIGHT : 0) }} />
            <CourseHeader
              courseVM={courseVM}
              lightStyle={coverUrl !== ''}
              scrollY={scrollY}
              scrollRange={scrollRange}
              navigation={navigation}
            />
            <View style={styles.column}>
              <View style={[styles.band, ground]} />
              {hasFailed || api.isCourseStatusHidden(courseVM, hasStarted, courseTree) ? (
                <View style={styles.noStatus} />
              ) : (
                <HookComponent
                  Custom={api.CourseStatusComponent}
                  Default={CourseStatus}
                  {...parts}
                  {...look}
                  {...countsOf(lookUpTable, courseVM)}
                  {...{ online, config, isEnrolling, hasStarted, navigation, learndashCourseParticipants }}
                />
              )}
            </View>
            <View style={[styles.rest, ground]}>
              <CourseContents parts={parts} isPlanAwaited={isPlanAwaited} />
              {hasFailed ? <ListFailure t={t} onRetry={updateCourse} /> : null}
              <CourseDescription {...props} parts={parts} />
            </View>
          </AnimatedScrollView>
          {forumId && courseVM.hasContentAccess ? (
            <DiscussionButton forumId={forumId} label={labels.course} navigation={navigation} />
          ) : null}
        </View>
        <AuthWrapper actionOnGuestLogin={guestAction}>
          <CourseAction
            {...{
              courseVM,
              labels,
              hasStarted,
              products,
              startCourse,
              continueCourse,
              navigation,
            }}
            isPlanAwaited={isPlanAwaited}
            possibleToBuy={possibleToBuy || areProductsAwaited}
            priceComponentRender={() => (
              <StoreProductsDropDownConnectCourse
                course={courseObject}
                onBuyPress={() => sheet.current?.open()}
              />
            )}
          />
        </AuthWrapper>
        <View style={{ height: correctBottomSafeArea(insets.bottom), backgroundColor: colors.bodyFrontBg }} />
      </CardModalBG>
      <CoursePurchaseModal
        modalRef={sheet}
        course={courseObject}
        onOpen={() => setModalState(ModalBgState.open)}
        onClose={() => setModalState(ModalBgState.closed)}
      />
      <TrackPlayerControllerMini />
      <AccessWrapper
        screenTitle={courseVM.title}
        accessObject={accessObject}
        pageType={PAGES.course}
        contentInset={0}
        showRefreshButton
        loading={props.loading}
        refresh={updateCourse}
      />
    </View>
  );
}

/**
 * The column is centred and no wider than the widest card, so the band reaches 2000 points past
 * either side to colour the full width of a large screen. Without a card the gap is 60 + 10 = 70
 * points, enough to hold the band.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: { paddingHorizontal: 20, width: '100%', maxWidth: widest, alignSelf: 'center' },
  band: { position: 'absolute', bottom: 0, start: -2000, end: -2000, height: bandHeight },
  noStatus: { height: bandHeight + 10 },
  rest: { minHeight: coverHeight }, // the cover reaches below the card
});
