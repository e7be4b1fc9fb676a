import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { Id } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { FeatureManager } from '@/config/features';
import { t } from '@/config/languages/i18n';
import { CourseFrame } from '@/kits/courses/CourseFrame';
import { getProductsLoadingError } from '@/kits/purchases/data/purchaseSelectors';
import { onAccessChange } from '@/navigation/access/accessChanges';
import { PAGES } from '@/navigation/access/records';
import type { ParamsIn } from '@/navigation/routes';
import { useSharedValue } from '@/platform/animation';
import { sharing } from '@/platform/sharing';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { ListFailure } from '@/ui/lists/ListFailure';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { PortalHost } from '@/ui/Portal';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';

import {
  courseGroupsRequest,
  courseTreeRequest,
  fetchSingleCourse,
  singleCourseLeave,
} from '../data/courseActions';
import { getCoursesMap } from '../data/coursesCache';
import { type MpCourseViewModel, mpCourseToWidgetItemVM } from '../data/viewModels';
import { CourseActionButton } from './CourseActionButton';
import type { TabKey } from './courseTabKeys';
import { CourseTabs } from './CourseTabs';
import { groupsHost } from './GroupsCard';
import type { CourseNavigation } from './types';

interface Props {
  navigation: CourseNavigation;
  route: { params: { id: Id; selectedTab?: string | null } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    'memberPress/CoursesSingleScreen': ParamsIn<Props>;
  }
}

/** By what links to a course name them. */
const firstTabs: Readonly<Record<string, TabKey>> = { gradebook: 'grades', resources: 'resources' };
const shareIcon = { fontIconName: 'share', weight: 400 };

/**
 * Asks for all of the course at each visit, and when the phone is back online: lessons, quizzes and purchases change it
 * elsewhere.
 */
function useCourseRequests(id: string, courseVM: MpCourseViewModel, online: boolean) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused || !online) return undefined;
    const frame = requestAnimationFrame(() => {
      dispatch(fetchSingleCourse(id));
      dispatch(courseTreeRequest(id));
    });
    return () => cancelAnimationFrame(frame);
  }, [dispatch, id, isFocused, online]);
  useEffect(
    () => (isFocused ? () => void dispatch(singleCourseLeave(id)) : undefined),
    [dispatch, id, isFocused],
  );

  const hasGroups =
    courseVM.hasAccess && courseVM.has_connected_groups && FeatureManager.getIsPlatformEnabled();
  useEffect(() => {
    if (!hasGroups) return undefined;
    const frame = requestAnimationFrame(() => dispatch(courseGroupsRequest(id)));
    return () => cancelAnimationFrame(frame);
  }, [dispatch, id, hasGroups]);
}

/** The products of a locked course come after the course itself. */
function useIsOfferComing({ hasAccess, fxIAPProduct, _embedded }: MpCourseViewModel): boolean {
  const mayBuy = useAppSelector(state => isFeatureEnabled(state)(Features.IN_APP_PURCHASES));
  const hasFailed = Boolean(useAppSelector(getProductsLoadingError()));
  const isOnSale = !hasAccess && mayBuy && Boolean(fxIAPProduct.fxapp_product_ids?.length);
  return isOnSale && !_embedded.iap_products && !hasFailed;
}

function ShareButton({ title, url }: Pick<MpCourseViewModel, 'title' | 'url'>) {
  const { colors } = useTheme();
  if (!url) return null;
  return (
    <IconButton
      icon={shareIcon}
      accessibilityLabel={t('common:share')}
      tintColor={colors.headerIconColor}
      pressHandler={() => void sharing.link({ title: decodeHtmlEntities(title), url })}
      touchableStyle={styles.share}
    />
  );
}

/** A course: what it is about, what there is to study, what comes with it, and the next step. */
export function CourseScreen({ navigation, route }: Props) {
  const { selectedTab } = route.params;
  const id = String(route.params.id);
  const dispatch = useAppDispatch();
  const record = useAppSelector(state => getCoursesMap(state).get(id));
  const isLoaded = useAppSelector(({ mplms }) => mplms.singleCourse.loaded.has(id));
  const isLoading = useAppSelector(({ mplms }) => mplms.singleCourse.loading.has(id));
  const errorMessage = useAppSelector(({ mplms }) => mplms.singleCourse.errorMessage);
  const courseVM = mpCourseToWidgetItemVM(record);
  const { hasAccess } = courseVM;
  const online = useAppSelector(state => state.network.online);
  useCourseRequests(id, courseVM, online);

  const { global } = useTheme();
  const activeTabIndex = useSharedValue(0);
  const withoutTabs = useSharedValue(0);
  const isOfferComing = useIsOfferComing(courseVM);
  const [wasAsked, setAsked] = useState(false);
  if (isLoading && !wasAsked) setAsked(true);
  const loading = online && (isOfferComing || (!isLoaded && (isLoading || !wasAsked)));
  const retry = () => {
    dispatch(fetchSingleCourse(id));
    dispatch(courseTreeRequest(id));
  };
  useAppReturn(retry);
  const renew = useEffectEvent(retry);
  useEffect(() => onAccessChange(kinds => kinds.includes(PAGES.course) && renew()), []);
  return (
    <CourseFrame
      course={courseVM}
      navigation={navigation}
      headerRight={<ShareButton title={courseVM.title} url={courseVM.url} />}
      showHeaderRightAlways
      above={<PortalHost name={groupsHost} />}
    >
      {({ possibleToBuy, buy, ...card }) => (
        <>
          {!record && !online ? (
            <EmptyList global={global} emptyText={{}} online={false} />
          ) : !record && !isLoading && errorMessage ? (
            <ListFailure t={t} onRetry={retry} />
          ) : (
            <CourseTabs
              key={hasAccess ? 'open' : 'closed'}
              {...{ courseVM, navigation, loading, activeTabIndex }}
              firstTab={firstTabs[selectedTab ?? '']}
              {...card}
            />
          )}
          {loading || !record ? null : (
            <CourseActionButton
              {...{ courseVM, navigation, possibleToBuy }}
              onBuyPressed={buy}
              activeTabIndex={hasAccess ? activeTabIndex : withoutTabs}
            />
          )}
        </>
      )}
    </CourseFrame>
  );
}

const styles = StyleSheet.create({
  share: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
