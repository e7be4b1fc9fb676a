/*
 * Wraps a screen so that useOutsideLinks runs with the navigation service from the screen's own
 * props. While that hook reports true, a layer with a spinner lies over the whole screen.
 */
import type { ComponentType } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useOutsideLinks } from '../links/useOutsideLinks';
import { useColors } from '../screenProps';
import type { NavigationService } from '../service';

/** Follows links from outside the app, under a cover while the site explains one. */
export function withExternalDeeplink<P extends { ioOptions: { navigationService: NavigationService } }>(
  Screen: ComponentType<P>,
): ComponentType<P> {
  // Each call of the wrapper makes a new component type, which React mounts afresh, so call it
  // outside rendering.
  return function WithExternalDeeplink(props: P) {
    const isResolving = useOutsideLinks(props.ioOptions.navigationService);
    const colors = useColors();
    // The screen stays mounted under the cover, so its state survives.
    return (
      <>
        <Screen {...props} />
        {isResolving && (
          <View style={[styles.cover, { backgroundColor: colors.bodyFrontBg }]}>
            <ActivityIndicator size="large" color={colors.highlightColor} />
          </View>
        )}
      </>
    );
  };
}

const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
