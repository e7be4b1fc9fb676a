/*
 * Draws a placeholder page: a header with a back button, an icon, two translated texts and, in
 * small print, the route that led here. That last text joins the route's base name with its
 * readable parameters, one on each line. ProfileScreenMoreMenu12 with an `id` of 3 and an `item`
 * object reads "ProfileScreen" and below it "id: 3"; the object is left out.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';
import { Icon } from '@/ui/icons/Icon';

import { baseRouteName } from '../routeNames';
import type { ScreenNavigation } from '../types';

interface Props {
  navigation: ScreenNavigation;
  /**
   * Without parameters there is nothing to list, and the name stands alone with no line break
   * after it.
   */
  route: { name: string; params?: object };
}

const icon = { fontIconName: 'clock', weight: 400 };

/** Parameters as far as they can be read: navigators hand on whole records and functions. */
const shortParams = (params: object | undefined) =>
  Object.entries(params ?? {})
    .filter(([, value]) => ['string', 'number', 'boolean'].includes(typeof value))
    .map(([name, value]) => `${name}: ${String(value)}`)
    .join('\n');

/** For routes whose feature isn't built yet: says so, and for developers which route it is. */
export function StandInScreen({ navigation, route }: Props) {
  // Taken from the theme hook, not from the screen properties, which keep the values of their
  // mount.
  const { global, colors } = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        global={global}
        headerBgColor={colors.bodyFrontBg}
        headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
      />
      <View style={styles.content}>
        <Icon icon={icon} size={56} tintColor={colors.descLightTextColor} />
        <Text role="heading" style={[global.boldText, styles.title]}>
          {t('common:notBuiltTitle')}
        </Text>
        <Text style={[global.regularText, styles.text]}>{t('common:notBuiltMessage')}</Text>
        <Text testID="route" style={[styles.route, { color: colors.descLightTextColor }]}>
          {[baseRouteName(route.name), shortParams(route.params)].filter(Boolean).join('\n')}
        </Text>
      </View>
    </View>
  );
}

/**
 * Colours are missing here because they depend on the theme and are added while drawing. `content`
 * fills the space below the header, so its children are centred in that space and not on the whole
 * screen.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 12 },
  title: { fontSize: 20, textAlign: 'center' },
  text: { fontSize: 16, textAlign: 'center' },
  route: { fontSize: 12, lineHeight: 18, textAlign: 'center', marginTop: 16 },
});
