/*
 * Draws nothing or a small spinner until a delay has passed, then the children for as long as it
 * stays mounted.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

interface Props {
  loaderDelay?: number; // ms
  children?: ReactNode;
  renderChildrenDirectly?: boolean;
  showLoader?: boolean;
}

/** Holds heavy content back, so that what matters draws first. */
export function AppDelayedRendering({
  loaderDelay = 0,
  children,
  renderChildrenDirectly,
  showLoader,
}: Props) {
  if (loaderDelay < 0) throw new Error('loaderDelay should not be negative');
  // A delay of 0 is ready in the first drawing, with no timer. Otherwise a delay that changes
  // while waiting starts the wait again.
  const [isReady, setReady] = useState(loaderDelay === 0);
  useEffect(() => {
    if (isReady) return undefined;
    const timer = setTimeout(() => setReady(true), loaderDelay);
    return () => clearTimeout(timer);
  }, [isReady, loaderDelay]);
  // The wrapper fills its parent; `renderChildrenDirectly` leaves the layout to the children.
  if (isReady) return renderChildrenDirectly ? children : <View style={styles.full}>{children}</View>;
  return showLoader ? (
    <View style={styles.loader}>
      <ActivityIndicator size="small" />
    </View>
  ) : null;
}

const styles = StyleSheet.create({
  full: { flex: 1 },
  loader: { paddingVertical: 20, alignItems: 'center' },
});
