/*
 * Holds the context through which components drive the card, and a hook that makes a sign-in sheet
 * of it. The hook's `showModal` first sets the content and stops scrolling, then opens the card in
 * the next frame; `hideModal` is the provider's own.
 */
import { createContext, useCallback, useContext } from 'react';
import type { ReactNode } from 'react';
import type { ScrollViewProps, StyleProp, ViewStyle } from 'react-native';

/** What the card over the shrunken app holds. */
export const ModalType = {
  auth: 'auth',
  default: 'default',
  photoComments: 'photoComments',
} as const;

export type ModalTypeName = (typeof ModalType)[keyof typeof ModalType];

export interface ModalComponents {
  type: ModalTypeName;
  renderContent?(): ReactNode;
  renderHeader?(hideModal: () => void): ReactNode;
}

export interface ModalRecord {
  type: ModalTypeName;
  setModalComponents(components: ModalComponents): void;
  showModal(): void;
  hideModal(): void;
  setGestureCloseEnabled(isEnabled: boolean): void;
  setModalStyle(style: StyleProp<ViewStyle>): void;
  setScrollViewProps(props: ScrollViewProps): void;
  setModalCallbacks(callbacks: { close?(): void }): void;
}

const nothing = () => undefined;

/**
 * With no provider above, these defaults make every call do nothing, so the hook needs no check
 * for one.
 */
export const ModalContext = createContext<ModalRecord>({
  type: ModalType.default,
  setModalComponents: nothing,
  showModal: nothing,
  hideModal: nothing,
  setGestureCloseEnabled: nothing,
  setModalStyle: nothing,
  setScrollViewProps: nothing,
  setModalCallbacks: nothing,
});

/** The sheet in which guests sign in, over whatever screen they are on. */
export function useAuthModal(): Pick<ModalRecord, 'showModal' | 'hideModal'> {
  const modal = useContext(ModalContext);
  const { type, setModalComponents, setScrollViewProps, showModal: open, hideModal } = modal;
  const showModal = useCallback(() => {
    // A card that already holds the sign-in keeps its content and scroll settings; it is just
    // opened again.
    if (type !== ModalType.auth) {
      setModalComponents({ type: ModalType.auth });
      setScrollViewProps({ scrollEnabled: false });
    }
    // A frame later, so that the content set above can be drawn before the card opens.
    requestAnimationFrame(open);
  }, [type, setModalComponents, setScrollViewProps, open]);
  return { showModal, hideModal };
}
