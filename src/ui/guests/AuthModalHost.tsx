/*
 * Keeps one sheet mounted beside the app and hands the app a record with which screens fill, open
 * and close it. What a screen sets through the record mostly lands in the host's state and redraws
 * the sheet, while opening and closing go through the sheet's ref. A separate open flag tells
 * AppBehindSheet where things stand.
 */
import { type ComponentType, type ReactNode, useMemo, useRef, useState } from 'react';
import type { ScrollViewProps, StyleProp, ViewStyle } from 'react-native';

import { type ModalComponents, ModalContext, type ModalRecord, ModalType } from '@/navigation/modalContext';

import { AppBehindSheet } from '../modals/AppBehindSheet';
import type { SheetHandle } from '../sheets/BottomSheet';
import { ScrollableModal } from '../sheets/ScrollableModal';
import { SheetHeader } from '../sheets/SheetHeader';

type AuthContent = ComponentType<{ modal: ModalRecord }>;
/**
 * Setting this redraws nothing, so it has to be set before the host renders the auth type; until
 * then the card has no usual content.
 */
let AuthModalComponent: AuthContent | undefined;

/** The sign-in feature says what guests sign in with. */
export const setAuthModalContent = (component: AuthContent) => {
  AuthModalComponent = component;
};

/** Holds the app and, over it, the one card: usually the sign-in, before which the app steps back. */
export function AuthModalHost({ children }: { children?: ReactNode }) {
  const sheet = useRef<SheetHandle>(null);
  // A ref, since a new callback needs no redraw; onClosed reads whichever was given last.
  const callbacks = useRef<{ close?(): void }>({});
  const [components, setModalComponents] = useState<ModalComponents>({ type: ModalType.default });
  const [modalStyle, setModalStyle] = useState<StyleProp<ViewStyle>>();
  const [scrollViewProps, setScrollViewProps] = useState<ScrollViewProps>();
  const [isGestureEnabled, setGestureCloseEnabled] = useState(true);
  const [isOpen, setOpen] = useState(false);
  const { type } = components;

  // Setters and refs stay the same between renders, so the record changes only with the type, and
  // readers of the context aren't redrawn when just the sheet's style or gestures change.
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
        setOpen(true);
      },
      hideModal() {
        sheet.current?.close();
        setOpen(false);
      },
    }),
    [type],
  );

  // The sheet lies outside ModalContext, so the content gets the record as a prop. A renderContent
  // that gives null or undefined also ends up here.
  const usual = type === ModalType.auth && AuthModalComponent ? <AuthModalComponent modal={modal} /> : null;
  return (
    <>
      <ModalContext value={modal}>
        <AppBehindSheet isOpen={isOpen}>{children}</AppBehindSheet>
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
        onClose={() => setOpen(false)}
        onClosed={() => callbacks.current.close?.()}
      >
        {components.renderContent?.() ?? usual}
      </ScrollableModal>
    </>
  );
}
