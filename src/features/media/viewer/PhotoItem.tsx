/*
 * Draws one photo page of the viewer, held back by renderingDelay and zoomable up to three times
 * its size. Tap and zoom events go straight to the caller, and the footer sits outside the zoom
 * area, so it does not grow with the picture.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ZoomView } from '@/platform/zoom';
import { ProgressiveImage } from '@/ui/images/ProgressiveImage';
import { AppDelayedRendering } from '@/ui/loaders/AppDelayedRendering';

interface Props {
  thumb: string;
  /**
   * May be empty: thumb then serves as the main source too.
   */
  full: string;
  renderingDelay: number; // ms
  label: string; // spoken
  bottomSpace: number;
  onTap(): void;
  onZoom(isZoomed: boolean): void;
  /**
   * memo compares props by identity, so a footer element created anew makes the page render again.
   */
  footer: ReactNode;
}

/** A photo that sharpens as it loads, and grows under two fingers. */
export const PhotoItem = memo(function PhotoItem(props: Props) {
  const { thumb, full, renderingDelay, label, bottomSpace, onTap, onZoom, footer } = props;
  return (
    <View style={styles.page}>
      <AppDelayedRendering loaderDelay={renderingDelay}>
        <ZoomView maximum={3} onTap={onTap} onZoom={onZoom} style={styles.page}>
          <ProgressiveImage
            thumbnailSource={thumb ? { uri: thumb } : null}
            source={{ uri: full || thumb }}
            resizeMode="contain"
            accessibilityLabel={label}
            containerStyle={[styles.picture, { marginBottom: bottomSpace }]}
          />
        </ZoomView>
      </AppDelayedRendering>
      {footer}
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  picture: { flex: 1, backgroundColor: 'transparent' },
});
