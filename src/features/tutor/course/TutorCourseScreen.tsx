/*
 * Loads a course and shows it with its tabs, header buttons, category sheet, access check and
 * action button. useCourse reads the record from the store, sends the requests and reduces the
 * outcome to a few flags, from which the screen picks a failure, the offline notice, the outline
 * or the course. CourseFrame wraps all of these and hands its child function what is needed for
 * buying, which goes on to the action button. Header and category sheet share one handler that
 * opens a category.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import AccessWrapper from '@/frame/access/AccessWrapper';
import { CourseFrame } from '@/kits/courses/CourseFrame';
import { getAccess, PAGES } from '@/navigation/access/records';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import { sharing } from '@/platform/sharing';
import type { SettingsRecord } from '@/records/settings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { OptionsModal } from '@/ui/filters/OptionsModal';
import { ListFailure } from '@/ui/lists/ListFailure';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import { loadSingleTutorCourse, tutorCourseLeaveScreen } from '../data/courseActions';
import {
  getCourseById,
  getTutorSettings,
  isTutorFeaturedEnabled,
  TUTOR_FEATURES,
} from '../data/tutorSelectors';
import { getTutor } from '../data/tutorSlice';
import { type TutorCourseViewModel, tutorCourseToWidgetItemVM } from '../model/courseViewModel';
import { CourseActionButton } from './CourseActionButton';
import { CourseHeader } from './CourseHeader';
import { CourseLoader } from './CourseLoader';
import { CourseTabs } from './CourseTabs';
import type { CourseNavigation } from './types';
import { WishListButton } from './WishListButton';

interface Props {
  navigation: CourseNavigation;
  route: { params: { id: Id } };
}

/**
 * Merges this screen's parameters into the app-wide route map; the key has to match the name under
 * which the route is opened.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    'tutor/CoursesSingleScreen': ParamsIn<Props>;
  }
}

const shareIcon = { fontIconName: 'share', weight: 400 };

/** Asks for the course at each visit: lessons, quizzes and purchases change it elsewhere. */
function useCourse(id: Id) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const online = useAppSelector(state => state.network.online);
  const record = useAppSelector(state => getCourseById(state)(id));
  const { loading, loaded, errorMessage } = useAppSelector(state => getTutor(state).singleCourse);
  const courseVM = tutorCourseToWidgetItemVM(record);
  const load = useCallback(() => void dispatch(loadSingleTutorCourse(id)), [dispatch, id]);
  const isUnknown = !courseVM.id;
  // The effect below reads isUnknown through this holder and does not list it as a dependency.
  // Otherwise the arrival of the course would itself run the effect again and send a second
  // request.
  const latest = useLatest({ isUnknown });
  useEffect(() => {
    // Nothing is asked for offline; the effect runs again when online changes. A screen without
    // focus still loads a course that is unknown, while a known one waits for the next focus.
    if (!online || !(isFocused || latest.current.isUnknown)) return undefined;
    // Puts the request off to the next frame. If the focus, the connection or the id changes
    // before that, the cleanup cancels it and it is never sent.
    const frame = requestAnimationFrame(load);
    return () => cancelAnimationFrame(frame);
  }, [online, isFocused, latest, load]);
  useAppReturn(load);
  // The inner function is a cleanup, so the action goes out when the screen unmounts and not when
  // it merely loses focus.
  useEffect(() => () => void dispatch(tutorCourseLeaveScreen()), [dispatch]);
  // Both sets are asked for strings, so an id of 12 has to be looked up as '12'.
  const isLoading = loading.has(String(id));
  // A course can be in the store before its own load has finished; isWaiting keeps the outline up
  // during that first load, while a later reload leaves the page in place. A notice arises only
  // for an unknown course, and offline wins over failed. A retry sets isLoading, which takes the
  // failure away and brings the outline back.
  return {
    record,
    courseVM,
    load,
    isLoading,
    isWaiting: isUnknown || (isLoading && !loaded.has(String(id))),
    notice: isUnknown && !online ? 'offline' : isUnknown && !isLoading && errorMessage ? 'failed' : undefined,
  };
}

function HeaderButtons({
  courseVM,
  navigation,
}: {
  courseVM: TutorCourseViewModel;
  navigation: CourseNavigation;
}) {
  const { colors } = useTheme();
  const mayShare = useAppSelector(state =>
    isTutorFeaturedEnabled(getTutorSettings(state), TUTOR_FEATURES.SHOW_COURSE_SHARE),
  );
  // The title comes with HTML entities, which have to be decoded before it leaves the app as plain
  // text.
  const share = () => void sharing.link({ title: decodeHtmlEntities(courseVM.title), url: courseVM.link });
  return (
    <View style={styles.buttons}>
      <WishListButton item={courseVM} navigation={navigation} />
      {mayShare ? (
        <IconButton
          icon={shareIcon}
          accessibilityLabel={t('common:share')}
          tintColor={colors.headerIconColor}
          pressHandler={share}
          touchableStyle={styles.share}
        />
      ) : null}
    </View>
  );
}

interface CategoriesProps {
  categories: TutorCourseViewModel['categories'];
  isOpen: boolean;
  onSelect(category: { value: string; text: string }): void;
  onClose(): void;
}

/**
 * Option values are strings, so the category id is converted here and reaches the category screen
 * as a string, with the decoded name as its title.
 */
const CategoriesSheet = ({ categories, isOpen, onSelect, onClose }: CategoriesProps) => {
  const { global, colors } = useTheme();
  return (
    <OptionsModal
      visible={isOpen}
      options={categories.map(({ id, name }) => ({ value: String(id), text: decodeHtmlEntities(name) }))}
      onSelect={onSelect}
      onRequestClose={onClose}
      renderHeader={close => (
        <BottomSheetHeader
          global={global}
          colors={colors}
          title={t('subFilter:categories')}
          onClose={close}
        />
      )}
    />
  );
};

/** A course: what it is about, what there is to study, what members say of it, and the next step. */
export function TutorCourseScreen({ navigation, route }: Props) {
  const { record, courseVM: given, load, isLoading, isWaiting, notice } = useCourse(route.params.id);
  const { global } = useTheme();
  const settings = useAppSelector(state => state.settings.settings);
  const [areCategoriesOpen, setCategoriesOpen] = useState(false);
  // The view model exists even without a record, so its id tells whether there is a course. The
  // cast holds only after that check.
  const courseVM = given.id ? (given as TutorCourseViewModel) : undefined;

  const openCategory = ({ value, text }: { value: string; text: string }) =>
    navigation.dispatch(
      navigateAction({ name: 'CoursesCategorySingleScreen', params: { title: text, categoryId: value } }),
    );
  // The notices must be tested first: they arise while the course is unknown, and isWaiting is
  // true then as well, so the outline would otherwise cover them for good.
  const page = (possibleToBuy: boolean, buy: () => void) => {
    if (notice === 'failed') return <ListFailure t={t} onRetry={load} />;
    if (notice === 'offline') return <EmptyList global={global} emptyText={{}} online={false} />;
    if (!courseVM || isWaiting)
      return (
        <ScrollView>
          <CourseLoader />
        </ScrollView>
      );
    return (
      <>
        <CourseTabs
          courseVM={courseVM}
          navigation={navigation}
          renderHeader={() => (
            <CourseHeader
              courseVM={courseVM}
              navigation={navigation}
              onCategoryPressed={openCategory}
              onSeeAllPressed={() => setCategoriesOpen(true)}
            />
          )}
        />
        <CourseActionButton {...{ courseVM, navigation, possibleToBuy }} onBuyPressed={buy} />
      </>
    );
  };
  // The frame is mounted before the course is known and gets an empty id until then. The header
  // buttons, the sheet and the access check need a view model, so they wait for it.
  return (
    <CourseFrame
      course={{ id: courseVM?.id ?? '', _embedded: courseVM?._embedded }}
      navigation={navigation}
      headerRight={courseVM ? <HeaderButtons courseVM={courseVM} navigation={navigation} /> : null}
      above={
        courseVM ? (
          <>
            <CategoriesSheet
              categories={courseVM.categories}
              isOpen={areCategoriesOpen}
              onSelect={openCategory}
              onClose={() => setCategoriesOpen(false)}
            />
            <AccessWrapper
              contentInset={0}
              pageType={PAGES.course}
              accessObject={getAccess(record?.fx_access, settings as SettingsRecord, PAGES.course)}
              screenTitle={decodeHtmlEntities(courseVM.title)}
              showRefreshButton
              refresh={load}
              loading={isLoading}
            />
          </>
        ) : null
      }
    >
      {({ possibleToBuy, buy }) => page(possibleToBuy, buy)}
    </CourseFrame>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', alignItems: 'center' },
  share: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
