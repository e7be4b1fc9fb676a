/*
 * Keeps the page being read and its title for a form that has no tick state here. The caller
 * decides where pages open: with openElsewhere the address goes there, otherwise the state is
 * filled and the bottom sheet opened.
 */
import { useRef, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import type { AgreementPage } from './UserAgreementModal';
import type { AgreementKind } from './UserAgreementText';

/** The page that a member reads before agreeing to it. `openElsewhere` takes its address instead of the sheet. */
export function useAgreementPage(openElsewhere?: (url: string) => void) {
  const termsOfService = useAppSelector(state => state.settings.termsOfService);
  const privacyPolicy = useAppSelector(state => state.settings.privacyPolicy);
  const [page, setPage] = useState<AgreementPage | null>(null);
  const [title, setTitle] = useState<string | null>(null);
  const sheet = useRef<SheetHandle>(null);

  const open = (kind: AgreementKind, content: string) => {
    const uri = { termsOfService, privacyPolicy }[kind]?.link ?? '';
    // Returns before any state is set, so isOpen stays false when the page is shown elsewhere.
    if (openElsewhere) return openElsewhere(uri);
    setPage({ content, uri });
    setTitle(t(`common:${kind}`));
    sheet.current?.open();
    return undefined;
  };
  const modal = {
    ref: sheet,
    modalContent: page,
    modalHeader: title,
    hideModal: () => sheet.current?.close(),
    // The page is dropped only after closing, and with it isOpen turns false.
    onClosed() {
      setPage(null);
      setTitle(null);
    },
  };
  return { termsOfService, privacyPolicy, isOpen: page !== null, open, modal };
}
