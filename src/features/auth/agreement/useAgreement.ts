/*
 * Keeps what a form needs for its legal pages: the page being read, its title and whether the box
 * is ticked. Opening a page either fills that state and opens the bottom sheet or, inside the auth
 * sheet, navigates to a screen. The page is kept until the sheet reports that it has closed, and
 * isOpen is derived from it.
 */
import { useRef, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { navigateAction } from '@/navigation/navigateAction';
import { useScreenProps } from '@/navigation/screenProps';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import type { AgreementPage } from './UserAgreementModal';
import type { AgreementKind } from './UserAgreementText';

/** The terms and the privacy policy, which a member reads before agreeing; on some sites by a box to tick. */
export function useAgreement(navigation: Pick<ScreenNavigation, 'dispatch'>) {
  const isInSheet = Boolean(useScreenProps().authModal);
  const termsOfService = useAppSelector(state => state.settings.termsOfService);
  const privacyPolicy = useAppSelector(state => state.settings.privacyPolicy);
  const withCheckbox = useAppSelector(state =>
    Boolean(getPlatformSettings(state)[Settings.REGISTER_LEGAL_AGREEMENT]),
  );
  const [isChecked, setChecked] = useState(false);
  const [page, setPage] = useState<AgreementPage | null>(null);
  const [title, setTitle] = useState<string | null>(null);
  const sheet = useRef<SheetHandle>(null);

  const open = (kind: AgreementKind, content: string) => {
    // A page that the settings lack gives an empty address and not an error.
    const uri = { termsOfService, privacyPolicy }[kind]?.link ?? '';
    // The auth sheet's own stack has a UserAgreementScreen, so no second sheet is laid over the
    // first. No page is set on this path, so isOpen stays false and DoorCard doesn't step back.
    if (isInSheet) {
      navigation.dispatch(navigateAction({ name: 'UserAgreementScreen', params: { url: uri } }));
      return;
    }
    setPage({ content, uri });
    setTitle(t(`common:${kind}`));
    sheet.current?.open();
  };
  const modal = {
    ref: sheet,
    modalContent: page,
    modalHeader: title,
    // Only asks the sheet to close. Page and title stay until onClosed, so the text doesn't vanish
    // while the sheet is still on its way out.
    hideModal: () => sheet.current?.close(),
    onClosed() {
      setPage(null);
      setTitle(null);
    },
  };
  return {
    termsOfService,
    privacyPolicy,
    withCheckbox,
    isChecked,
    setChecked,
    isOpen: page !== null,
    open,
    modal,
  };
}

export type Agreement = ReturnType<typeof useAgreement>;
