/*
 * Shows one centred line of text with a link for each legal page the site settings name, and the
 * popup that displays them. A press stores the chosen page in state and opens the sheet through
 * its ref. Both links share that one popup, which is mounted with the line and has no page before
 * the first press. Sheet events from the caller go on to the popup untouched.
 */
import { useRef, useState } from 'react';
import { PixelRatio, type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { between } from '@/config/languages/wording';
import { useAppSelector } from '@/store/hooks';
import { getIapSettings } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import type { SheetEvents, SheetHandle } from '@/ui/sheets/BottomSheet';

import { type TermsPage, TermsPopup } from './TermsPopup';

interface Props extends SheetEvents {
  linkStyle?: StyleProp<TextStyle>;
  style?: StyleProp<TextStyle>;
  topOffset?: number;
}

/** Links to what buyers agree to; nothing where the site names no pages. */
export function PurchaseTerms({ linkStyle, style, topOffset = 60, ...events }: Props) {
  const { global, colors } = useTheme();
  const { terms_page: terms, privacy_page: privacy } = useAppSelector(getIapSettings);
  const [page, setPage] = useState<TermsPage>();
  const sheet = useRef<SheetHandle>(null);
  // An empty address counts as none. The exit stands below the hooks because React needs them to
  // run in the same order at each render.
  if (!terms?.url && !privacy?.url) return null;

  // React Native multiplies line heights by the font scale, so dividing first keeps the line at 44
  // points: at scale 2, 22 is doubled again to 44.
  const lineHeight = 44 / PixelRatio.getFontScale(); // room for a finger, whatever size the member reads in
  const link = (title: string, target: TermsPage) => (
    <Text
      role="link"
      style={[{ color: colors.linkColor }, linkStyle]}
      onPress={() => {
        // The page is set along with the opening, so the sheet shows the link pressed last.
        setPage(target);
        sheet.current?.open();
      }}
    >
      {title}
    </Text>
  );
  return (
    <View>
      <Text style={[global.itemMeta, styles.line, { lineHeight, color: colors.descLightTextColor }, style]}>
        {terms?.url ? link(t('inAppPurchases:termsAgreementsLink'), terms) : null}
        {terms?.url && privacy?.url ? between(t('inAppPurchases:andAgreementsLink')) : null}
        {privacy?.url ? link(t('inAppPurchases:privacyAgreementsLink'), privacy) : null}
      </Text>
      <TermsPopup
        ref={sheet}
        page={page}
        close={() => sheet.current?.close()}
        topOffset={topOffset}
        {...events}
      />
    </View>
  );
}

const styles = StyleSheet.create({ line: { textAlign: 'center' } });
