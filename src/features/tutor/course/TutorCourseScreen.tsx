import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { SettingsRecord } from '@/api/records/settings';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { getAccess, PAGES } from '@/navigation/access/records';
import { navigateAction } from '@/navigation/navigateAction';
import AccessWrapper from '@/navigation/screens/access/AccessWrapper';
import { device } from '@/platform/device';
import { sharing } from '@/platform/sharing';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { OptionsModal } from '@/ui/filters/OptionsModal';
import { Header } from '@/ui/header/Header';
import { ListFailure } from '@/ui/lists/ListFailure';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { useModalBg, useScrollableModal } from '@/ui/sharedHooks/sharedHooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import { CoursePurchaseModal } from '../../purchases/course/CoursePurchaseModal';
import { useCourseProductPairs } from '../../purchases/data/useProductPairs';
import { useShownPairs } from '../../purchases/list/useShownPairs';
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
  route: { params: { id: number | string } };
}

const shareIcon = { fontIconName: 'share', weight: 400 };

/** Asks for the course at each visit: lessons, quizzes and purchases change it elsewhere. */
function useCourse(id: number | string) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const online = useAppSelector(state => state.network.online);
  const record = useAppSelector(state => getCourseById(state)(id));
  const { loading, loaded, errorMessage } = useAppSelector(state => getTutor(state).singleCourse);
  const courseVM = tutorCourseToWidgetItemVM(record);
  const load = useCallback(() => void dispatch(loadSingleTutorCourse(id)), [dispatch, id]);
  const isUnknown = !courseVM.id;
  const latest = useLatest({ isUnknown });
  useEffect(() => {
    if (!online || !(isFocused || latest.current.isUnknown)) return undefined;
    const frame = requestAnimationFrame(load);
    return () => cancelAnimationFrame(frame);
  }, [online, isFocused, latest, load]);
  useEffect(() => () => void dispatch(tutorCourseLeaveScreen()), [dispatch]);
  const isLoading = loading.has(String(id));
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

/** A course: what it is about, what there is to study, what members say of it, and the next step. */
export function TutorCourseScreen({ navigation, route }: Props) {
  const { record, courseVM: given, load, isLoading, isWaiting, notice } = useCourse(route.params.id);
  const { global, colors } = useTheme();
  const settings = useAppSelector(state => state.settings.settings);
  const [areCategoriesOpen, setCategoriesOpen] = useState(false);
  const { cardModalBgState, openCardModalBg, closeCardModalBg } = useModalBg();
  const { modalRef, openModal } = useScrollableModal();
  const courseVM = given.id ? (given as TutorCourseViewModel) : undefined;
  const sold = { id: courseVM?.id ?? '', _embedded: courseVM?._embedded };
  const pairs = useShownPairs(useCourseProductPairs(sold));
  const possibleToBuy =
    pairs.length > 0 &&
    pairs.every(([, product]) => product[device.os]?.status !== false && !product.has_access);

  const openCategory = ({ value, text }: { value: string; text: string }) =>
    navigation.dispatch(
      navigateAction({ name: 'CoursesCategorySingleScreen', params: { title: text, categoryId: value } }),
    );
  const page = () => {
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
        <CourseActionButton
          courseVM={courseVM}
          navigation={navigation}
          possibleToBuy={possibleToBuy}
          onBuyPressed={() => {
            openCardModalBg();
            openModal();
          }}
        />
      </>
    );
  };
  return (
    <View style={styles.root}>
      <CardModalBG modalState={cardModalBgState} style={{ backgroundColor: colors.bodyFrontBg }}>
        <Header
          global={global}
          headerBgColor={colors.bodyFrontBg}
          headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
          headerRight={courseVM ? <HeaderButtons courseVM={courseVM} navigation={navigation} /> : null}
        />
        {page()}
      </CardModalBG>
      <OptionsModal
        visible={areCategoriesOpen}
        options={courseVM?.categories.map(({ id, name }) => ({
          value: String(id),
          text: decodeHtmlEntities(name),
        }))}
        onSelect={openCategory}
        onRequestClose={() => setCategoriesOpen(false)}
        renderHeader={close => (
          <BottomSheetHeader
            global={global}
            colors={colors}
            title={t('subFilter:categories')}
            onClose={close}
          />
        )}
      />
      <CoursePurchaseModal
        modalRef={modalRef}
        course={sold}
        onOpen={openCardModalBg}
        onClose={closeCardModalBg}
      />
      {courseVM ? (
        <AccessWrapper
          contentInset={0}
          pageType={PAGES.course}
          accessObject={getAccess(record?.fx_access, settings as SettingsRecord, PAGES.course)}
          screenTitle={decodeHtmlEntities(courseVM.title)}
          showRefreshButton
          refresh={load}
          loading={isLoading}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  root: { flex: 1, backgroundColor: '#000000' }, // around the card that steps back
  buttons: { flexDirection: 'row', alignItems: 'center' },
  share: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
