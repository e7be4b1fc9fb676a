import { createContext, type ReactNode, useContext, useEffect, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';

import { Layer } from '@/platform/dialogs/Layer';
import { createEmitter } from '@/platform/emitter';

const InsidePage = createContext(false);
const changes = createEmitter<[]>();
let open = 0; // dialogs over the page

const count = (change: 1 | -1) => {
  open += change;
  changes.emit();
};
const isCovered = () => open > 0;

/** For a dialog: a screen reader skips the page as long as it is open. One that the page itself draws can't hide it. */
export function useCoverOverPage() {
  const isInside = useContext(InsidePage);
  useEffect(() => {
    if (isInside) return undefined;
    count(1);
    return () => count(-1);
  }, [isInside]);
}

/** What lies below all sheets and windows. */
export function CoveredPage({ children }: { children?: ReactNode }) {
  return (
    <InsidePage value>
      <Layer isCovered={useSyncExternalStore(changes.add, isCovered, isCovered)} style={styles.page}>
        {children}
      </Layer>
    </InsidePage>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
