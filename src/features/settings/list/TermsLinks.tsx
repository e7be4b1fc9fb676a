import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';
import { Features, shouldFeatureBeEnabled } from '@/store/site/features';
import { getIapSettings } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { type AgreementPage, UserAgreementModal } from '../../auth/agreement/UserAgreementModal';

/** What buyers have agreed to. */
export function TermsLinks() {
  const { global, colors } = useTheme();
  const sells = useAppSelector(state => shouldFeatureBeEnabled(Features.IN_APP_PURCHASES, state));
  const { terms_page: terms, privacy_page: privacy } = useAppSelector(getIapSettings);
  const { termsOfService, privacyPolicy } = useAppSelector(state => state.settings);
  const [page, setPage] = useState<AgreementPage & { title: string }>();
  const sheet = useRef<SheetHandle>(null);
  if (!sells || (!terms?.url && !privacy?.url)) return null;

  const link = (title: string, uri: string, content = '') => (
    <Text
      role="link"
      style={{ color: colors.linkColor }}
      onPress={() => {
        setPage({ title, uri, content });
        sheet.current?.open();
      }}
    >
      {title}
    </Text>
  );
  return (
    <View>
      <Text style={[global.itemMeta, styles.line, { color: colors.descLightTextColor }]}>
        {terms?.url
          ? link(t('inAppPurchases:termsAgreementsLink'), terms.url, termsOfService?.content?.rendered)
          : null}
        {terms?.url && privacy?.url ? ` ${t('inAppPurchases:andAgreementsLink')} ` : null}
        {privacy?.url
          ? link(t('inAppPurchases:privacyAgreementsLink'), privacy.url, privacyPolicy?.content?.rendered)
          : null}
      </Text>
      <UserAgreementModal
        ref={sheet}
        modalContent={page ?? null}
        modalHeader={page?.title ?? null}
        hideModal={() => sheet.current?.close()}
        onClosed={() => setPage(undefined)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ line: { textAlign: 'center', lineHeight: 44 } });
