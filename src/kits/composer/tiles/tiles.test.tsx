/*
 * Checks that a customer's own video tile receives usable styles under the names it reads.
 */
import { render, screen } from '@testing-library/react';
import { View, type ViewStyle } from 'react-native';

import { getExternalCodeSetup } from '@/hooks/registry';

import { videoTile } from './sizes';
import { renderUploadedVideo } from './tiles';

const OwnTile = ({ styles }: { styles: Record<string, ViewStyle> }) => (
  <View testID="tile" style={styles.videoPreview}>
    <View testID="close" style={styles.videoPreviewCloseButton} />
  </View>
);

test('a customer’s video tile finds its size, and the place of its mark', () => {
  // Must come before the render call below, which looks the component up as it runs.
  getExternalCodeSetup().addActivityScreenApi.setRenderUploadedVideoComponent(OwnTile);
  render(renderUploadedVideo([{ upload_id: 1, upload: 'a.mp4', upload_thumb: 'a.jpg' }], () => {}));
  // The width is a product of fractions, so it is compared approximately, without its unit.
  expect(parseFloat(screen.getByTestId('tile').style.width)).toBeCloseTo(videoTile().width);
  expect(getComputedStyle(screen.getByTestId('close')).position).toBe('absolute');
});
