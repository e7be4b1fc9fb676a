/*
 * Shows the notification settings of a member: the preferences form and, where the site names
 * tabs, a second page with the subscriptions. The site's settings and features decide which form
 * is used, and whether a route meant for push settings gets the separate push screen instead. The
 * tabs are fetched when the screen has focus and none are there. Tapping a tab and swiping the
 * pages both go through one selection, and a single form state serves the form and the save button
 * in the header.
 */
import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { isColorDark } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings, isPlatformComponentEnabled } from '@/store/platformSettings';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import { isMainNavigator } from '@/store/site/sites';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { FilterSegmented } from '@/ui/filters/FilterSegmented';

import { accountSettingsTabsFetchRequest } from '../accountSettings/accountSettingsActions';
import { AccountSettingsTabs, getAccountSettingsTabsSelector } from '../accountSettings/accountSettingsSlice';
import { SettingPushScreen } from '../pushSettings/SettingPushScreen';
import { SubscriptionsPage } from '../subscriptions/SubscriptionsPage';
import { PreferencesForm } from './PreferencesForm';
import { SettingsHeader } from './SettingsHeader';
import { SwipePages } from './SwipePages';
import { type PreferencesFormState, usePreferencesForm } from './usePreferencesForm';

/**
 * All params are optional: without a label the translated title is used, and renderHeaderRight
 * replaces whatever the header would show on the right.
 */
interface Props {
  navigation: ScreenNavigation & { goBack(): void; isFocused(): boolean };
  route: {
    name: string;
    params?: { item?: { label?: string }; isMainNavigator?: boolean; renderHeaderRight?(): ReactNode };
  };
}

/** What the site can tell its members by, and with which of its forms they choose. */
export function readModes(state: RootState) {
  // isCurrent and isLegacy are worked out separately and are not opposites. With the component on,
  // the legacy setting off and neither push nor web, both are true, unless the platform is
  // disabled; with push on and the platform disabled, both are false.
  const settings = getPlatformSettings(state);
  const hasPush = isFeatureEnabled(state)(Features.PUSH_NOTIFICATIONS);
  const hasWeb = Boolean(settings[Settings.FX_WEB_NOTIFICATION_ENABLED]);
  const keepsLegacyForm = Boolean(settings[Settings.LEGACY_EMAIL_PREFERENCE_ENABLED]);
  const hasComponent = isPlatformComponentEnabled(state)('notifications');
  return {
    hasPush,
    hasWeb,
    isCurrent: !isPlatformDisabled(state.settings.settings) && !keepsLegacyForm && hasComponent,
    isLegacy: keepsLegacyForm || !hasComponent || (!hasPush && !hasWeb),
  };
}

/** Pages of the notification settings, as the site names them. */
function useTabs() {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const online = useAppSelector(state => state.network.online);
  const tabs = useAppSelector(getAccountSettingsTabsSelector);
  const isLoading = useAppSelector(state => state.accountSettings.tabs.loading);
  const isMissing = !tabs && !isLoading;
  // After a failure it asks again when the member comes back, or the connection.
  const ask = useEffectEvent(() => {
    // Does nothing while a request is under way or once tabs are there, so regaining focus causes
    // no second fetch.
    if (isMissing) dispatch(accountSettingsTabsFetchRequest());
  });
  // Only focus and connection start this effect; the event function reads the latest isMissing
  // without being a dependency. If isMissing were one, a failed request would set it to true again
  // and lead straight to the next request.
  useEffect(() => {
    if (isFocused) ask();
  }, [isFocused, online]);
  // Without such an entry, or without children in it, the list is empty and the screen shows the
  // form alone, with no tab bar.
  const own = tabs?.find(({ slug }) => slug === AccountSettingsTabs.notificationPreferences);
  return { tabs: own?.children ?? [], isLoading };
}

/**
 * While saving, the spinner stands in place of the button, so a second press can't start another
 * save.
 */
function SaveButton({ form }: { form: PreferencesFormState }) {
  const { global, colors } = useTheme();
  if (form.isSaving) return <ActivityIndicator size="small" color={colors.headerIconColor} />;
  return (
    <AppTouchableOpacity hitSlop={12} onPress={form.save}>
      <Text style={global.textHeaderActionButton}>{t('profile:save')}</Text>
    </AppTouchableOpacity>
  );
}

function Preferences({ navigation, route }: Props) {
  const { global, colors } = useTheme();
  // readModes builds a new object at every call, so without the comparison by content each change
  // in the store would render the screen again.
  const modes = useAppSelector(readModes, isSameModes);
  const { tabs, isLoading } = useTabs();
  const [selected, setSelected] = useState<string>();
  // Set at the first visit and never reset: the subscriptions page is mounted only when it is
  // wanted, and then keeps its state when the member goes back to the form.
  const [hasSubscriptions, setHasSubscriptions] = useState(false);
  const linking = useLinking(navigation);
  const form = usePreferencesForm(modes.isLegacy);
  // Until the member chooses, the first tab counts as selected. It is derived at each render
  // because the tabs may arrive after the first one.
  const filter = selected ?? tabs[0]?.slug;
  const select = (slug: string | undefined) => {
    setSelected(slug);
    if (slug === 'subscriptions') setHasSubscriptions(true);
  };

  // The order matters: the route's own content goes first, then the spinner of a link being
  // opened. Saving is offered only for the legacy form, and not on the subscriptions page, which
  // has nothing of this form.
  const right = () => {
    if (route.params?.renderHeaderRight) return route.params.renderHeaderRight();
    if (linking.loadingDeepLink) return <ActivityIndicator size="small" color={colors.headerIconColor} />;
    return modes.isLegacy && filter !== 'subscriptions' ? <SaveButton form={form} /> : undefined;
  };
  // Used alone when there are no tabs, otherwise as the first page. Pages are matched to tabs by
  // position, so the form belongs to the first tab and the subscriptions to the second.
  const page = <PreferencesForm state={form} {...modes} />;
  return (
    <View style={global.settingsPage}>
      <SettingsHeader
        title={route.params?.item?.label ?? t('settings:notificationPreferences')}
        navigation={navigation}
        isMainScreen={isMainNavigator(route)}
        right={right()}
      />
      <View style={[global.bottomBorder, { backgroundColor: colors.headerBg }]}>
        {tabs.length > 0 ? (
          <View style={styles.tabs}>
            <FilterSegmented<string>
              filters={tabs.map(({ name, slug }) => ({ label: name, value: slug }))}
              selectedFilter={filter}
              filterClickCallBack={select}
              headerIsDark={isColorDark(colors.headerBg)}
              global={global}
              colors={colors}
            />
          </View>
        ) : null}
      </View>
      {isLoading ? (
        <ActivityIndicator size="large" color={colors.highlightColor} style={styles.waiting} />
      ) : tabs.length === 0 ? (
        page
      ) : (
        <SwipePages
          page={tabs.findIndex(({ slug }) => slug === filter)}
          onPageSelected={at => select(tabs[at]?.slug)}
          pages={[
            page,
            hasSubscriptions ? (
              <SubscriptionsPage
                navigation={navigation}
                route={route}
                attemptDeepLink={linking.attemptDeepLink}
              />
            ) : null,
          ]}
        />
      )}
    </View>
  );
}

/**
 * Comparing the text is enough, as both objects hold nothing but booleans and are built with their
 * keys in the same order.
 */
const isSameModes = (one: ReturnType<typeof readModes>, other: ReturnType<typeof readModes>) =>
  JSON.stringify(one) === JSON.stringify(other);

/** How the site tells a member what happens. Sites without the current form offer their push settings. */
export function NotificationPreferencesScreen(props: Props) {
  // Selects a single boolean, which needs no comparison function.
  const isCurrent = useAppSelector(state => readModes(state).isCurrent);
  // Only the last part of the route's name counts: "main/SettingsPushScreen" is for push just as
  // "SettingsPushScreen" is.
  const isForPush = props.route.name.split('/').at(-1)?.startsWith('SettingsPushScreen');
  return isForPush && !isCurrent ? <SettingPushScreen {...props} /> : <Preferences {...props} />;
}

const styles = StyleSheet.create({
  tabs: {
    width: '100%',
    maxWidth: 500,
    alignSelf: 'center',
    paddingHorizontal: GUTTER,
    paddingBottom: 12,
    paddingTop: 4,
  },
  waiting: { marginTop: 30 },
});
