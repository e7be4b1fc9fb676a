/*
 * Draws the ground of an auth page and lays the agreement sheet over it. The agreement's isOpen
 * drives both the card's modal state and the colour behind the card, so they change together when
 * the sheet opens and once it has closed. Inside the auth sheet, which it recognises by authModal
 * in the screen props, it also draws the close button that the sheet supplies.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ConfigImage } from '@/config/build/types';
import { sourceFromConfigImage } from '@/config/images';
import { BLACK_COLOR, LIST_HEADER_BG } from '@/config/theme/fixedColors';
import type { AuthModalProps } from '@/kits/session/authModal';
import { LoginBackground } from '@/kits/session/LoginBackground';
import { useScreenProps } from '@/navigation/screenProps';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { ModalBgState } from '@/ui/modals/modalBgState';

import { AgreementSheet } from './agreement/AgreementSheet';
import type { Agreement } from './agreement/useAgreement';

interface Props {
  agreement: Agreement;
  backgroundColor: string;
  textColor: string;
  picture?: ConfigImage;
  isCalm?: boolean; // behind a long form
  children: ReactNode;
}

/** The ground of the sign-in and the sign-up, which steps back while the terms lie over it. */
export function DoorCard({ agreement, backgroundColor, textColor, picture, isCalm, children }: Props) {
  const authModal = useScreenProps().authModal as AuthModalProps | undefined;
  const { isOpen } = agreement;
  const behind = authModal ? LIST_HEADER_BG : BLACK_COLOR;
  // The agreement sheet is a sibling of the card and not its child, so what CardModalBG does to
  // its content while open leaves the sheet alone.
  return (
    <View style={[styles.screen, { backgroundColor: isOpen ? behind : backgroundColor }]}>
      <CardModalBG modalState={isOpen ? ModalBgState.open : ModalBgState.closed} style={{ backgroundColor }}>
        <LoginBackground source={sourceFromConfigImage(picture)} textColor={textColor} isCalm={isCalm} />
        {authModal?.renderCloseButton(undefined, textColor)}
        {children}
      </CardModalBG>
      <AgreementSheet agreement={agreement} headerStyle={authModal && styles.lowered} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  lowered: { marginTop: 20 },
});
