/*
 * Shows embedded media, a link preview, a strip of photos and the audio player's bar. The markup
 * goes through CustomHTML with renderers for frames and media sources, while the preview and the
 * photos come from functions that return elements. A press on a photo is written to state and
 * shown in the last line. The one width computed here is passed to the HTML, the frames, the
 * sources, the preview and the photo strip.
 */
import { useState } from 'react';
import { Text } from 'react-native';

import { useWindowWidth } from '@/config/theme/windowSize';
import { TrackPlayerBar } from '@/content/audio/TrackPlayerBar';
import { CustomHTML } from '@/content/html/CustomHTML';
import { iframeRender } from '@/content/html/renderers/iframeRender';
import { sourceRenderer } from '@/content/html/renderers/sourceRenderer';
import { renderPreviewData } from '@/content/html/renderPreviewData';
import { renderMediaItems } from '@/forCustomers/renderMediaItems';
import { useTheme } from '@/store/useTheme';

import { Section } from '../components/Section';
import { picture } from './samples';

/**
 * The frames have absolute addresses, while the sound and the film use paths relative to the site,
 * so their renderer has to cope with a `src` that has no host. `sourceRenderer` is keyed on
 * `source`, the tag inside `audio` and `video`, not on those tags themselves.
 */
const media =
  '<iframe src="https://www.youtube.com/embed/aqz-KE-bpKQ" width="640" height="360"></iframe>' +
  '<p>A sound:</p><audio controls><source src="/media/bell.mp3" type="audio/mpeg"></audio>' +
  '<p>A film:</p><video controls><source src="/media/boat.mp4" type="video/mp4"></video>' +
  '<p>A page of another site:</p><iframe src="https://example.org/" width="640" height="120"></iframe>';

/**
 * The class names are part of the data: they mark the title, the link and the excerpt within the
 * preview, so they should stay as they are.
 */
const preview =
  '<div class="activity-link-preview-container"><div class="activity-link-preview-info"><p class="activity-link-preview-title"><a href="https://example.org/tides">How tides work, in five drawings</a></p><div class="activity-link-preview-excerpt"><p>The moon pulls, the earth turns, and twice a day the harbour is somewhere else.</p></div></div></div>';

/**
 * The thumbnails are drawn at 160 by 120 and shown at 120 by 90, both 4:3, so they fill their
 * boxes without cropping or distortion. The title is also drawn into the picture, which makes a
 * mix-up of items visible.
 */
const photos = ['Dawn', 'Noon', 'Dusk', 'Night', 'Fog'].map(title => ({
  title,
  attachment_data: { thumb: picture(160, 120, title) },
}));

/**
 * Takes the place of a navigation object for `sourceRenderer` and reports that the screen is in
 * focus whenever asked.
 */
const screen = { isFocused: () => true };

export function MediaSection() {
  const { colors, global } = useTheme();
  // The window less 32, but at most 380, so a window of 360 gives 328.
  const width = Math.min(useWindowWidth() - 32, 380);
  // Filled with title and index, so a press reported for Noon at index 1 reads "Noon, 1".
  const [pressed, setPressed] = useState('nothing yet');
  return (
    <Section title="Media and previews">
      <CustomHTML
        source={{ html: media }}
        allowedAllTags
        contentWidth={width}
        renderers={{
          iframe: iframeRender('https://club.example', true, false, true, width),
          source: sourceRenderer(screen, colors, width),
        }}
      />
      {renderPreviewData(preview, false, width, '', () => () => undefined, colors, global)}
      {renderMediaItems(
        photos,
        { width: 120, height: 90, marginEnd: 8 },
        ({ title }, index) => setPressed(`${title}, ${index}`),
        { width },
      )}
      <TrackPlayerBar />
      <Text style={global.textMeta}>Pressed: {pressed}</Text>
    </Section>
  );
}
