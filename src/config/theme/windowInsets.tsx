import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { type EdgeInsets, SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';

const WindowInsets = createContext<EdgeInsets | null>(null);

/** For pages whose frame lies between the system's bars: they find nothing there that they must keep clear of. */
export function PageInsets({ children }: { children?: ReactNode }) {
  const insets = useSafeAreaInsets();
  const ofPage = useMemo(() => ({ ...insets, top: 0, bottom: 0 }), [insets]);
  return (
    <WindowInsets value={insets}>
      <SafeAreaInsetsContext value={ofPage}>{children}</SafeAreaInsetsContext>
    </WindowInsets>
  );
}

/** Of the whole window: for sheets that a page declares, and that lie over the app down to its lower edge. */
export function useWindowInsets(): EdgeInsets {
  const insets = useSafeAreaInsets();
  return useContext(WindowInsets) ?? insets;
}
