/*
 * Puts the site's message over content that the member may not see, with a button leading to where
 * access is given. `AccessWrapper` draws the children, adds `AccessCover` when access is denied,
 * and refreshes when access to its kind of page changes. `AccessCover` works out from the route
 * and the settings whether a tab bar is below, picks the layout by that, and leaves the header and
 * the teaser to `Cover`. The message's `button_action` is turned into a route by `accessRoute`
 * only when the button is pressed.
 */
import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { type ReactNode, useContext, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { onAccessChange } from '@/navigation/access/accessChanges';
import type { PageKind } from '@/navigation/access/records';
import { navigateAction } from '@/navigation/navigateAction';
import { getParam } from '@/navigation/routeNames';
import { getNavigationService } from '@/navigation/service';
import type { RouteRequest, ScreenNavigation } from '@/navigation/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { AccessRecord, RestrictContentRecord } from '@/records/common';
import type { MenuItemRecord } from '@/records/settings';
import { useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { showTabBarOnAllScreens } from '@/store/site/settings';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';

import { Cover } from './Cover';

interface Props {
  accessObject?: AccessRecord;
  pageType: PageKind;
  screenTitle?: string;
  contentInset?: number; // points from the top of the screen
  renderHeaderRight?: (options: { fixAlignRight: boolean }) => ReactNode;
  showRefreshButton?: boolean;
  refresh?: () => void;
  loading?: boolean;
  children?: ReactNode;
}

/** Where the member gets access; the purchase brings back to the tab of the given item. */
function accessRoute(
  message: RestrictContentRecord,
  initialItem: MenuItemRecord | undefined,
): RouteRequest | undefined {
  // Goes along to both purchase screens, with the menu item that the member came from.
  const productLocation = { screenType: 'AccessWrapper' as const, initialItem };
  switch (message.button_action) {
    case 'app_page':
      return { name: 'AccessPageScreen', params: { pageId: message.app_page_id } };
    case 'iap_products':
      return { name: 'AppLockScreen', params: { productLocation } };
    case 'iap_product':
      return { name: 'ProductSingleScreen', params: { productId: message.iap_product_id, productLocation } };
    // An unknown or absent action has no route, and then a press does nothing.
    default:
      return undefined;
  }
}

/** Above the tab bar the button stands alone, elsewhere in a bar at the bottom. */
function CoverButtonWrapper({ isInTabBar, children }: { isInTabBar: boolean; children: ReactNode }) {
  // The safe area's padding goes to the bar alone; above a tab bar the button isn't at the
  // screen's edge and needs none.
  const { borderColor } = useTheme().colors;
  const paddingBottom = correctBottomSafeArea(useSafeAreaInsets().bottom);
  return (
    <View style={isInTabBar ? styles.button : [styles.bar, { borderTopColor: borderColor, paddingBottom }]}>
      {children}
    </View>
  );
}

/**
 * While loading, the button is disabled as well as spinning, so a second press can't start another
 * refresh.
 */
function RefreshButton({ refresh, loading }: Pick<Props, 'refresh' | 'loading'>) {
  const { global, colors } = useTheme();
  return (
    <AppButton
      global={global}
      isSecondary
      label={t('common:refresh')}
      loading={loading}
      disabled={loading}
      spinnerColor={colors.linkColor}
      onPress={() => refresh?.()}
      style={styles.refresh}
    />
  );
}

function AccessCover(props: Props) {
  const { refresh, loading = false } = props;
  const { global } = useTheme();
  // Outside a screen there is no navigation context, so the app-wide service takes its place.
  const navigation = (useContext(NavigationContext) ?? getNavigationService()) as ScreenNavigation;
  const route = useContext(NavigationRouteContext);
  // The refresh button is a fallback for sites without push notifications: below it needs both
  // `showRefreshButton` and this feature being off.
  const hasPush = useAppSelector(isFeatureEnabled)(Features.PUSH_NOTIFICATIONS);
  const isTabBarOnAll = useAppSelector(showTabBarOnAllScreens);
  const isTabRoot = isMainNavigator(route);
  // Either is enough: a screen at the root of a tab, or a setting that keeps the tab bar on deeper
  // screens too.
  const isInTabBar = isTabRoot || isTabBarOnAll;
  // Without a message the cover is still drawn, since the content must stay hidden. The empty
  // record has no `button_text`, so a 60-point gap takes the button's place.
  const message = props.accessObject?.restrict_message?.content ?? {};
  const hasTeaser = Boolean(message.show_teaser);
  // Only a teaser without a tab bar below gets the airy layout, with margins of 40 and the text at
  // the lower end. A teaser on a tab's root has `isInTabBar` true, and so gets margins of 15 and
  // centred text.
  const isOpenTeaser = hasTeaser && !isInTabBar;
  const press = () => {
    const target = accessRoute(message, getParam<MenuItemRecord>('item', route));
    if (target) navigation.dispatch(navigateAction(target));
  };
  return (
    <Cover
      pageType={props.pageType}
      screenTitle={props.screenTitle}
      navigation={navigation}
      isTabRoot={isTabRoot}
      hasTeaser={hasTeaser}
      contentInset={props.contentInset}
      renderHeaderRight={props.renderHeaderRight}
    >
      <View
        style={[
          styles.block,
          { marginVertical: isOpenTeaser ? 40 : 15, justifyContent: isOpenTeaser ? 'flex-end' : 'center' },
          !isInTabBar && styles.fill,
        ]}
      >
        <Text role="heading" style={[global.accessDeniedHeader, styles.text, styles.title]}>
          {decodeHtmlEntities(message.title)}
        </Text>
        <Text style={[global.accessDeniedText, styles.text]}>{decodeHtmlEntities(message.content)}</Text>
        {props.showRefreshButton && !hasPush ? <RefreshButton refresh={refresh} loading={loading} /> : null}
      </View>
      {message.button_action === 'no_button' || !message.button_text ? (
        <View style={styles.noButton} />
      ) : (
        <CoverButtonWrapper isInTabBar={isInTabBar}>
          <AppButton
            global={global}
            label={decodeHtmlEntities(message.button_text)}
            onPress={press}
            style={styles.wide}
          />
        </CoverButtonWrapper>
      )}
    </Cover>
  );
}

/** Content under its access rule: what is closed to the member lies under the site's message. */
export default function AccessWrapper(props: Props) {
  const { accessObject, pageType, children } = props;
  // Gives the listener the `refresh` of the latest render, so the effect needn't list it and
  // subscribe again whenever the caller passes a new function.
  const refresh = useEffectEvent(() => props.refresh?.());
  const isRuled = Boolean(accessObject);
  // Depends on whether there is a rule, not on the record: a refresh that brings a new
  // `accessObject` keeps the subscription. What `onAccessChange` returns serves as the effect's
  // cleanup.
  useEffect(
    () => (isRuled ? onAccessChange(kinds => kinds.includes(pageType) && refresh()) : undefined),
    [isRuled, pageType],
  );
  // Without a rule the children aren't drawn either, so content doesn't flash up before its access
  // is known. Once there is a rule, only an explicit `false` covers it. The children stay mounted
  // under the cover, so they still run and load.
  if (!accessObject) return null;
  return (
    <>
      {children}
      {accessObject.can_access === false ? <AccessCover {...props} /> : null}
    </>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', alignSelf: 'center' },
  fill: { flex: 1 },
  text: { maxWidth: 300, textAlign: 'center' },
  title: { marginBottom: 10 },
  refresh: { minWidth: 100, marginTop: 20 },
  wide: { minWidth: 160 },
  button: { alignItems: 'center' },
  bar: {
    alignItems: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: 20,
    paddingTop: 10,
  },
  noButton: { height: 60 },
});
