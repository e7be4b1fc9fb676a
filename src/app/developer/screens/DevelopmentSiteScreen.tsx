/*
 * Lists the connected sites as one group of radio buttons and moves the app to the chosen one. A
 * tap on a card only changes the local choice; the store hears of it when the button at the bottom
 * dispatches `changeAppSite`. While that change is loading, the button is disabled and shows it.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getConnectedSites } from '@/store/site/settings';
import { changeAppSite } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import type { BackButtonOptions } from '@/ui/buttons/backButton';
import { SettingsHeader } from '@/ui/header/SettingsHeader';

import { ChoiceCard } from '../../sites/ChoiceCard';
import { ScreenButtonFooter } from '../ScreenButtonFooter';

/** Moves a test build between the copies of a site: the live one, and those where changes are tried. */
export function DevelopmentSiteScreen({ navigation }: { navigation: BackButtonOptions['navigation'] }) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const current = useAppSelector(state => state.config.server_url);
  // There may be no new site at all, which counts as not loading.
  const isChanging = useAppSelector(state => Boolean(state.sites.newSiteConfig?.loading));
  const sites = useAppSelector(getConnectedSites);
  // Starts at the site in use, so the button is disabled until another one is picked. The initial
  // value is taken only when the screen is first drawn; a later change of `current` doesn't move
  // the choice.
  const [choice, choose] = useState(current);

  const cardColors = {
    card: colors.bodyBg,
    chosenText: colors.textColor,
    mark: shadeColor(colors.primaryColor, 0.5),
    chosenMark: colors.primaryColor,
  };
  // Without a primary site no list is drawn, even if there are others. With a primary and two
  // others there are three cards and no note, with the primary alone one card and the note, and
  // with none the note alone.
  const primary = sites.find(({ type }) => type === 'primary');
  const others = sites.filter(site => site !== primary);
  const heading = (text: string) => (
    <Text role="heading" style={[global.developmentSessionTitle, styles.heading]}>
      {text}
    </Text>
  );
  // The address serves as key and as the mark of the choice, so two sites with the same one would
  // both appear chosen.
  const row = ({ url, label }: { url: string; label: string }) => (
    <ChoiceCard
      key={url}
      title={label}
      isChosen={url === choice}
      colors={cardColors}
      onPress={() => choose(url)}
    />
  );
  return (
    <View style={[global.settingsPage, { backgroundColor: colors.bodyFrontBg }]}>
      <SettingsHeader title={t('developer:connected_sites')} navigation={navigation} />
      <ScrollView contentContainerStyle={styles.content}>
        {primary ? (
          <View role="radiogroup" aria-label={t('developer:connected_sites')}>
            {heading(t('developer:primary_site'))}
            {row(primary)}
            {heading(t('developer:secondary_site'))}
            {others.map(row)}
          </View>
        ) : null}
        {primary && others.length > 0 ? null : (
          <Text style={[global.text, styles.none, { backgroundColor: colors.bodyBg }]}>
            {t('developer:secondary_site_not_connected')}
          </Text>
        )}
      </ScrollView>
      <ScreenButtonFooter
        label={t('developer:switch_connection')}
        disabled={choice === current || isChanging}
        loading={isChanging}
        onPress={() => dispatch(changeAppSite({ serverUrl: choice ?? undefined }))}
      />
    </View>
  );
}

/**
 * The note hides its overflow because iOS rounds the background of a text only then.
 */
const styles = StyleSheet.create({
  content: { padding: GUTTER },
  heading: { marginVertical: 12 },
  none: { padding: 16, borderRadius: 12, overflow: 'hidden' },
});
