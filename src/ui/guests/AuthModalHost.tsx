import { type ComponentType, type ReactNode, useMemo, useRef, useState } from 'react';
import { type ScrollViewProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { type ModalComponents, ModalContext, type ModalRecord, ModalType } from '@/navigation/modalContext';

import { CardModalBG } from '../modals/CardModalBG';
import { ModalBgState } from '../modals/modalBgState';
import type { SheetHandle } from '../sheets/BottomSheet';
import { ScrollableModal } from '../sheets/ScrollableModal';
import { SheetHeader } from '../sheets/SheetHeader';

type AuthContent = ComponentType<{ modal: ModalRecord }>;
let AuthModalComponent: AuthContent | undefined;

/** The sign-in feature says what guests sign in with. */
export const setAuthModalContent = (component: AuthContent) => {
  AuthModalComponent = component;
};

/** Holds the app and, over it, the one card: usually the sign-in, before which the app steps back. */
export function AuthModalHost({ children }: { children?: ReactNode }) {
  const sheet = useRef<SheetHandle>(null);
  const callbacks = useRef<{ close?(): void }>({});
  const [components, setModalComponents] = useState<ModalComponents>({ type: ModalType.default });
  const [modalStyle, setModalStyle] = useState<StyleProp<ViewStyle>>();
  const [scrollViewProps, setScrollViewProps] = useState<ScrollViewProps>();
  const [isGestureEnabled, setGestureCloseEnabled] = useState(true);
  const [background, setBackground] = useState<string>(ModalBgState.closed);
  const { type } = components;

  const modal = useMemo<ModalRecord>(
    () => ({
      type,
      setModalComponents,
      setGestureCloseEnabled,
      setModalStyle,
      setScrollViewProps,
      setModalCallbacks(given) {
        callbacks.current = given;
      },
      showModal() {
        sheet.current?.open();
        setBackground(ModalBgState.open);
      },
      hideModal() {
        sheet.current?.close();
        setBackground(ModalBgState.closed);
      },
    }),
    [type],
  );

  const usual = type === ModalType.auth && AuthModalComponent ? <AuthModalComponent modal={modal} /> : null;
  return (
    <>
      <ModalContext value={modal}>
        <View style={styles.ground}>
          <CardModalBG modalState={background}>{children}</CardModalBG>
        </View>
      </ModalContext>
      <ScrollableModal
        ref={sheet}
        isAuth={type === ModalType.auth}
        adjustToContentHeight={type !== ModalType.auth}
        bottomEdgeAdjusted={type === ModalType.auth}
        closeOnOverlayTap={isGestureEnabled}
        panGestureEnabled={isGestureEnabled}
        scrollViewProps={scrollViewProps}
        HeaderComponent={<SheetHeader draw={components.renderHeader} close={modal.hideModal} />}
        modalStyle={modalStyle}
        onClose={() => setBackground(ModalBgState.closed)}
        onClosed={() => callbacks.current.close?.()}
      >
        {components.renderContent?.() ?? usual}
      </ScrollableModal>
    </>
  );
}

const styles = StyleSheet.create({ ground: { flex: 1, backgroundColor: '#000' } });
