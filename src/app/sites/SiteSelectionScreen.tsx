/*
 * Lets a member pick another site of the network and confirm it with the button at the foot. The
 * choice lives in useSiteChoice and the cards in SiteList, so this screen adds only the header,
 * the colours and the button. It doesn't ask for the sites on opening: it shows what the store
 * has, and the retry in SiteList loads them after a failure.
 */
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { backButton } from '@/ui/buttons/backButton';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';

import { footerSpace } from './footerSpace';
import { SiteList } from './SiteList';
import { useSiteChoice } from './useSiteChoice';

/** To another site of the network, from the settings. */
export default function SiteSelectionScreen({ navigation }: { navigation: NavigationProp<ParamListBase> }) {
  const { global, colors } = useTheme();
  // The choice belongs to this mounted screen, so one that is left without confirming is
  // forgotten.
  const list = useSiteChoice();
  // No text colour is given, so cards that aren't chosen keep the one of global.siteTitle.
  const cardColors = useMemo(
    () => ({
      card: colors.filterBottomSheetBg,
      chosenText: colors.textColor,
      mark: colors.borderColorAlt,
      chosenMark: colors.linkColor,
    }),
    [colors],
  );
  // Any loading counts as waiting here, so the spinner also shows above cards that are already
  // there. The button is disabled as long as the choice is the current site, and becomes so again
  // when the member taps back to it.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        global={global}
        style={[styles.header, { borderColor: colors.borderColor }]}
        headerLeft={backButton({ navigation, headerColor: colors.headerIconColor, text: t('common:back') })}
        headerTitle={<BarTitle>{t('sites:title')}</BarTitle>}
      />
      <ScrollView contentContainerStyle={styles.content}>
        <SiteList of={list} isWaiting={list.isLoading} colors={cardColors} />
      </ScrollView>
      <View style={[styles.footer, { borderColor: colors.borderColor }]}>
        <AppButton
          global={global}
          label={t('sites:switch')}
          disabled={list.isCurrent}
          onPress={list.confirm}
          style={[global.roundButton, styles.button]}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { borderBottomWidth: StyleSheet.hairlineWidth },
  content: { paddingHorizontal: GUTTER, paddingTop: 2 * GUTTER, paddingBottom: 100 },
  footer: { borderTopWidth: 1, paddingTop: 16, paddingHorizontal: GUTTER, paddingBottom: footerSpace },
  button: { height: 46, borderRadius: 12 },
});
