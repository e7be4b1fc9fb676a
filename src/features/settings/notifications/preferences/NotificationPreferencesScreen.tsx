/*
 * Chooses and draws the screen on which a member settles their notifications. A push route on a
 * site without the current form leads to the push settings; all else leads to Preferences. That
 * component reads the site's modes, loads the account tabs and shows the form alone or, if the
 * site sends pages, as the first of two swipeable pages beside the subscriptions. Segments, swipes
 * and the header's button all follow the same selected slug.
 */
import { type ReactNode, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings, isPlatformComponentEnabled } from '@/store/platformSettings';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import { isMainNavigator } from '@/store/site/sites';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { FilterSegmented } from '@/ui/filters/FilterSegmented';
import { SaveButton } from '@/ui/header/SaveButton';
import { SettingsHeader } from '@/ui/header/SettingsHeader';

import { AccountSettingsTabs } from '../../account/accountSettingsSlice';
import { useAccountTabs } from '../../account/useAccountTabs';
import { SettingPushScreen } from '../push/SettingPushScreen';
import { SubscriptionsPage } from '../subscriptions/SubscriptionsPage';
import { PreferencesForm } from './PreferencesForm';
import { SwipePages } from './SwipePages';
import { usePreferencesForm } from './usePreferencesForm';

interface Props {
  navigation: ScreenNavigation & { goBack(): void; isFocused(): boolean };
  route: {
    name: string;
    /**
     * The label replaces the screen's title, and renderHeaderRight takes over the right side of
     * the header altogether.
     */
    params?: { item?: { label?: string }; isMainNavigator?: boolean; renderHeaderRight?(): ReactNode };
  };
}

/** What the site can tell its members by, and with which of its forms they choose. */
function readModes(state: RootState) {
  const settings = getPlatformSettings(state);
  const hasPush = isFeatureEnabled(state)(Features.PUSH_NOTIFICATIONS);
  const hasWeb = Boolean(settings[Settings.FX_WEB_NOTIFICATION_ENABLED]);
  const keepsLegacyForm = Boolean(settings[Settings.LEGACY_EMAIL_PREFERENCE_ENABLED]);
  const hasComponent = isPlatformComponentEnabled(state)('notifications');
  // The two flags aren't opposites. With the component on, the platform enabled, no older form and
  // neither push nor web, both are true: the form is the current one but has only emails to offer.
  return {
    hasPush,
    hasWeb,
    isCurrent: !isPlatformDisabled(state.settings.settings) && !keepsLegacyForm && hasComponent,
    isLegacy: keepsLegacyForm || !hasComponent || (!hasPush && !hasWeb),
  };
}

/** Pages of the notification settings, as the site names them. */
function usePages() {
  const { tabs, isWaiting } = useAccountTabs();
  // The pages are the children of this one account tab. If it is missing the list is empty, and
  // the form appears without segments.
  const own = tabs?.find(({ slug }) => slug === AccountSettingsTabs.notificationPreferences);
  return { tabs: own?.children ?? [], isLoading: isWaiting };
}

function Preferences({ navigation, route }: Props) {
  const { global, colors } = useTheme();
  // Needs its own comparison, because readModes returns a new object each time.
  const modes = useAppSelector(readModes, isSameModes);
  const { tabs, isLoading } = usePages();
  const [selected, setSelected] = useState<string>();
  // Turns true on the first choice of the subscriptions and never back, so that page isn't mounted
  // before it is wanted and stays mounted when the member swipes away.
  const [hasSubscriptions, setHasSubscriptions] = useState(false);
  const linking = useLinking(navigation);
  // Held here rather than in the form, as the header's save button and the form's fields work on
  // the same state.
  const form = usePreferencesForm(modes.isLegacy);
  // Until the member chooses, the first page counts as selected. With no pages this is undefined.
  const filter = selected ?? tabs[0]?.slug;
  // Called by both the segments and the swipes, which keeps them in step. An undefined slug falls
  // back to the first page.
  const select = (slug: string | undefined) => {
    setSelected(slug);
    if (slug === 'subscriptions') setHasSubscriptions(true);
  };

  // In order of precedence: the caller's own content, a spinner while a deep link loads, then the
  // save button. The last is for the legacy form only and leaves the subscriptions page without
  // one.
  const right = () => {
    if (route.params?.renderHeaderRight) return route.params.renderHeaderRight();
    if (linking.loadingDeepLink) return <ActivityIndicator size="small" color={colors.headerIconColor} />;
    return modes.isLegacy && filter !== 'subscriptions' ? (
      <SaveButton isSaving={form.isSaving} save={form.save} />
    ) : undefined;
  };
  // One element for both layouts: alone if there are no tabs, otherwise as the first swipe page.
  const page = <PreferencesForm state={form} {...modes} />;
  return (
    <View style={global.settingsPage}>
      <SettingsHeader
        title={
          route.params?.item?.label ??
          t(modes.isLegacy ? 'settings:emailPreferences' : 'settings:notificationPreferences')
        }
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
 * Comparing as text works because both records come from readModes, with the same keys in the same
 * order and no nested data that could be large.
 */
const isSameModes = (one: ReturnType<typeof readModes>, other: ReturnType<typeof readModes>) =>
  JSON.stringify(one) === JSON.stringify(other);

/** How the site tells a member what happens. Sites without the current form offer their push settings. */
export function NotificationPreferencesScreen(props: Props) {
  // Selects a single flag, so the default comparison is enough here.
  const isCurrent = useAppSelector(state => readModes(state).isCurrent);
  // Looks at the last part of the route's name only: 'Main/SettingsPushScreen' counts as push, and
  // so does a name with something added after it.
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
