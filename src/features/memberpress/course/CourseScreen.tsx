import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { FeatureManager } from '@/config/features';
import { t } from '@/config/languages/i18n';
import { useSharedValue } from '@/platform/animation';
import { device } from '@/platform/device';
import { sharing } from '@/platform/sharing';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Header } from '@/ui/header/Header';
import { ListFailure } from '@/ui/lists/ListFailure';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { PortalHost } from '@/ui/Portal';
import { useModalBg, useScrollableModal } from '@/ui/sharedHooks/sharedHooks';

import { CoursePurchaseModal } from '../../purchases/course/CoursePurchaseModal';
import { getProductsLoadingError } from '../../purchases/data/purchaseSelectors';
import { useCourseProductPairs } from '../../purchases/data/useProductPairs';
import { useShownPairs } from '../../purchases/list/useShownPairs';
import {
  courseGroupsRequest,
  courseTreeRequest,
  fetchSingleCourse,
  singleCourseLeave,
} from '../data/courseActions';
import { getCoursesMap } from '../data/coursesCache';
import { type MpCourseViewModel, mpCourseToWidgetItemVM } from '../data/viewModels';
import { CourseActionButton } from './CourseActionButton';
import { CourseTabs } from './CourseTabs';
import { groupsHost } from './GroupsCard';
import type { CourseNavigation } from './types';

interface Props {
  navigation: CourseNavigation;
  route: { params: { id: number | string; selectedTab?: string | null } };
}

const firstTabs: Readonly<Record<string, number>> = { gradebook: 2, resources: 1 };
const shareIcon = { fontIconName: 'share', weight: 400 };

/** Asks for all of the course at each visit: lessons, quizzes and purchases change it elsewhere. */
function useCourseRequests(id: string, courseVM: MpCourseViewModel) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    const frame = requestAnimationFrame(() => {
      dispatch(fetchSingleCourse(id));
      dispatch(courseTreeRequest(id));
    });
    return () => {
      cancelAnimationFrame(frame);
      dispatch(singleCourseLeave(id));
    };
  }, [dispatch, id, isFocused]);

  const hasGroups =
    courseVM.hasAccess && courseVM.has_connected_groups && FeatureManager.getIsPlatformEnabled();
  useEffect(() => {
    if (!hasGroups) return undefined;
    const frame = requestAnimationFrame(() => dispatch(courseGroupsRequest(id)));
    return () => cancelAnimationFrame(frame);
  }, [dispatch, id, hasGroups]);
}

/** What the course can be bought with; `isWaiting` until that is known. */
function useOffer(courseVM: MpCourseViewModel) {
  const pairs = useShownPairs(useCourseProductPairs(courseVM));
  const mayBuy = useAppSelector(state => isFeatureEnabled(state)(Features.IN_APP_PURCHASES));
  const hasFailed = Boolean(useAppSelector(getProductsLoadingError()));
  const { hasAccess, fxIAPProduct, _embedded } = courseVM;
  const isOnSale = !hasAccess && mayBuy && Boolean(fxIAPProduct.fxapp_product_ids?.length);
  return {
    isWaiting: isOnSale && !_embedded.iap_products && !hasFailed,
    possibleToBuy:
      pairs.length > 0 &&
      pairs.every(([, product]) => product[device.os]?.status !== false && !product.has_access),
  };
}

/** A course: what it is about, what there is to study, what comes with it, and the next step. */
export function CourseScreen({ navigation, route }: Props) {
  const { selectedTab } = route.params;
  const id = String(route.params.id);
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const record = useAppSelector(state => getCoursesMap(state).get(id));
  const isLoaded = useAppSelector(({ mplms }) => mplms.singleCourse.loaded.has(id));
  const isLoading = useAppSelector(({ mplms }) => mplms.singleCourse.loading.has(id));
  const errorMessage = useAppSelector(({ mplms }) => mplms.singleCourse.errorMessage);
  const courseVM = mpCourseToWidgetItemVM(record);
  useCourseRequests(id, courseVM);

  const activeTabIndex = useSharedValue(firstTabs[selectedTab ?? ''] ?? 0);
  const withoutTabs = useSharedValue(0);
  const { cardModalBgState: modalState, openCardModalBg, closeCardModalBg } = useModalBg();
  const { modalRef, openModal } = useScrollableModal();
  const { isWaiting, possibleToBuy } = useOffer(courseVM);
  const loading = isWaiting || (!isLoaded && !errorMessage);

  const share = () => void sharing.link({ title: courseVM.title, url: courseVM.url });
  const retry = () => {
    dispatch(fetchSingleCourse(id));
    dispatch(courseTreeRequest(id));
  };
  const buy = () => {
    if (!possibleToBuy) return;
    openModal();
    openCardModalBg();
  };
  return (
    <View style={styles.root}>
      <CardModalBG modalState={modalState} style={{ backgroundColor: colors.bodyFrontBg }}>
        <Header
          global={global}
          style={global.header}
          headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
          headerRight={
            courseVM.url ? (
              <IconButton
                icon={shareIcon}
                accessibilityLabel={t('common:share')}
                tintColor={colors.headerIconColor}
                pressHandler={share}
                touchableStyle={styles.share}
              />
            ) : null
          }
          showHeaderRightAlways
        />
        {!record && !isLoading && errorMessage ? (
          <ListFailure t={t} onRetry={retry} />
        ) : (
          <CourseTabs
            key={courseVM.hasAccess ? 'open' : 'closed'}
            {...{ courseVM, navigation, loading, modalState, activeTabIndex }}
            openModal={openCardModalBg}
            closeModal={closeCardModalBg}
          />
        )}
        {loading || !record ? null : (
          <CourseActionButton
            {...{ courseVM, navigation, possibleToBuy }}
            onBuyPressed={buy}
            activeTabIndex={courseVM.hasAccess ? activeTabIndex : withoutTabs}
          />
        )}
      </CardModalBG>
      <PortalHost name={groupsHost} />
      <CoursePurchaseModal
        modalRef={modalRef}
        course={courseVM}
        onOpen={openCardModalBg}
        onClose={closeCardModalBg}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  root: { flex: 1, backgroundColor: '#000000' }, // around the card that steps back
  share: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
