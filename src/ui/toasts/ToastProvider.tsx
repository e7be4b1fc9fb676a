/*
 * Keeps a single `Toast` after the app's children and hands out its controls through a context.
 * `showToast` stores the title and then presents the toast by its ref. A style set by one screen
 * stays in force until another is set.
 */
import { createContext, type ReactNode, useContext, useMemo, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { NAV_HEIGHT } from '@/config/theme/dimensions';

import { Toast, type ToastHandle } from './Toast';

interface ToastControls {
  showToast(title: string): void;
  /**
   * Optional, as the context's default has only a `showToast` that does nothing.
   */
  setContainerStyle?(style: StyleProp<ViewStyle>): void;
  setTextStyle?(style: StyleProp<TextStyle>): void;
}

export const ToastContext = createContext<ToastControls>({ showToast: () => undefined });

export const useToast = () => useContext(ToastContext);

/** One toast that every screen may show. */
export function ToastProvider({ children }: { children?: ReactNode }) {
  const toast = useRef<ToastHandle>(null);
  const [title, setTitle] = useState('');
  // A new style replaces this one whole; without a `top` of its own, the one in `Toast` applies
  // again.
  const [containerStyle, setContainerStyle] = useState<StyleProp<ViewStyle>>(styles.belowHeader);
  const [textStyle, setTextStyle] = useState<StyleProp<TextStyle>>();
  // Made once, so users of the context aren't drawn again with each toast.
  const controls = useMemo<ToastControls>(
    () => ({
      showToast(text) {
        setTitle(text);
        setTimeout(() => toast.current?.present(), 0); // with the new title
      },
      setContainerStyle,
      setTextStyle,
    }),
    [],
  );
  return (
    <ToastContext value={controls}>
      {children}
      <Toast ref={toast} title={title} style={containerStyle} textStyle={textStyle} />
    </ToastContext>
  );
}

const styles = StyleSheet.create({ belowHeader: { top: NAV_HEIGHT + 10 } });
