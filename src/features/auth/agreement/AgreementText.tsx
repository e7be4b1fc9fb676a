/*
 * Spreads the agreement's pages, tick state and open callback into flat props for the text that
 * links to them. The customer's component takes the place of UserAgreementText under the same
 * props, so renaming one here also affects code written outside the app.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';

import type { Agreement } from './useAgreement';
import { UserAgreementText } from './UserAgreementText';

interface Props {
  agreement: Agreement;
  register: boolean; // of the sign-up
  /**
   * UserAgreementText reads neither this nor guestEnabled; they are passed on for a customer's
   * component that words its text by them.
   */
  isSignUpEnabled: boolean;
  guestEnabled: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The way to the terms and the privacy policy, drawn by the customer's code where it does so. */
export function AgreementText({ agreement, style, ...place }: Props) {
  const { global, colors } = useTheme();
  return (
    <HookComponent
      Custom={getExternalCodeSetup().authApi.UserAgreementTextComponent}
      Default={UserAgreementText}
      {...place}
      t={t}
      global={global}
      colors={colors}
      termsOfService={agreement.termsOfService}
      privacyPolicy={agreement.privacyPolicy}
      withCheckbox={agreement.withCheckbox}
      agreementChecked={agreement.isChecked}
      onAgreementChecked={agreement.setChecked}
      onPress={agreement.open}
      style={style}
    />
  );
}
