/*
 * Fills in for a route with a clock icon, a translated notice and the route's name with its
 * readable parameters. `StandInScreen` draws this for whatever route it gets, and then lets
 * `AccessRule` lay the site's access message over it. That happens only for menu items that open
 * one of the two kinds of page in `closable`; for other routes the rule draws nothing.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { NAV_HEIGHT } from '@/config/theme/dimensions';
import { getAccess, getFXAccess, PAGES, type PageKind } from '@/navigation/access/records';
import { baseRouteName, getParam } from '@/navigation/routeNames';
import type { ScreenNavigation } from '@/navigation/types';
import type { MenuItemRecord, SettingsRecord } from '@/records/settings';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';
import { Icon } from '@/ui/icons/Icon';

import AccessWrapper from './access/AccessWrapper';

interface Props {
  navigation: ScreenNavigation;
  route: { name: string; params?: object };
}

const icon = { fontIconName: 'clock', weight: 400 };

/** Parameters as far as they can be read: navigators hand on whole records and functions. */
const shortParams = (params: object | undefined) =>
  Object.entries(params ?? {})
    .filter(([, value]) => ['string', 'number', 'boolean'].includes(typeof value))
    .map(([name, value]) => `${name}: ${String(value)}`)
    .join('\n');

/**
 * Keyed by base route name. A route that isn't listed has no page kind and so gets no access cover
 * here.
 */
const closable: Readonly<Record<string, PageKind>> = { BlockScreen: PAGES.appPage, PageScreen: PAGES.page };

/** Pages of the menu that are closed to the member lie under the site's message here too. */
function AccessRule({ route }: Pick<Props, 'route'>) {
  const settings = useAppSelector(state => state.settings.settings) as SettingsRecord;
  const item = getParam<MenuItemRecord>('item', route);
  // A `name` parameter goes before the route's own name, so a page shown under another route is
  // still judged by what it stands for.
  const kind = closable[baseRouteName(getParam<string>('name', route) ?? route.name)];
  if (!item || !kind) return null;
  const access = getAccess(getFXAccess(item), settings, kind);
  // A cover for an app page has no header of its own, so it starts below this one and leaves the
  // back button within reach. For a plain page it starts at 0 and hides this header, as the cover
  // then brings its own when the item has a label.
  const contentInset = kind === PAGES.appPage ? NAV_HEIGHT : 0; // below this screen's own header
  return (
    <AccessWrapper
      accessObject={access}
      pageType={kind}
      screenTitle={item.label}
      contentInset={contentInset}
    />
  );
}

/** For routes whose feature isn't built yet: says so, and for developers which route it is. */
export function StandInScreen({ navigation, route }: Props) {
  // With the parameters `{ id: 5, item: {…} }` the last text reads as the base route name and,
  // below it, `id: 5`; the record is left out. If no parameter is readable, `filter(Boolean)`
  // removes the empty part and with it the line break.
  const { global, colors } = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <Header global={global} headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })} />
      <View style={styles.content}>
        <Icon icon={icon} size={56} tintColor={colors.descLightTextColor} />
        <Text role="heading" style={[global.screenTitle, styles.text]}>
          {t('common:notBuiltTitle')}
        </Text>
        <Text style={[global.text, styles.text]}>{t('common:notBuiltMessage')}</Text>
        <Text testID="route" style={[global.textMeta, styles.route]}>
          {[baseRouteName(route.name), shortParams(route.params)].filter(Boolean).join('\n')}
        </Text>
      </View>
      <AccessRule route={route} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 12 },
  text: { textAlign: 'center' },
  route: { textAlign: 'center', marginTop: 16 },
});
