/*
 * Hands an agreement page to the app's own modal or to the customer's component. The own modal
 * takes the whole page record, while the customer's gets just the HTML, the ref under the name
 * refModal, and the tick state with its setter.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';

import type { Agreement } from './useAgreement';
import { UserAgreementModal } from './UserAgreementModal';

interface Props {
  agreement: Agreement;
  headerStyle?: StyleProp<ViewStyle>;
}

/** The terms or the privacy policy, drawn by the customer's code where it does so. */
export function AgreementSheet({ agreement, headerStyle }: Props) {
  const config = useAppSelector(state => state.config);
  // The ref and the page are split off because the two sides take them in different shapes. The
  // rest, modalHeader, hideModal and onClosed, goes to both unchanged.
  const { ref, modalContent, ...modal } = agreement.modal;
  const Custom = getExternalCodeSetup().authApi.UserAgreementModalComponent;
  return (
    <HookComponent
      Custom={Custom}
      own={<UserAgreementModal ref={ref} modalContent={modalContent} {...modal} headerStyle={headerStyle} />}
      {...modal}
      config={config}
      refModal={ref}
      modalContent={modalContent?.content}
      headerStyle={headerStyle}
      onPress={agreement.open}
      agreementChecked={agreement.isChecked}
      onAgreementChecked={agreement.setChecked}
    />
  );
}
