/*
 * Draws what stands under a text for the link in it: a loader, a card with picture, host, title
 * and description, or the HTML that the site embeds. The caller passes in the state of the
 * previews, the theme and the translator, since the drawing function is no component and calls no
 * hooks itself. The embedded variant needs the window's width from a hook, and so is a component
 * of its own.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { getFormattedUrl, getHostUrl } from '@/common/links';
import type { Translate } from '@/common/text';
import { getReferer } from '@/config/build/predicates';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { CustomHTML } from '@/content/html/CustomHTML';
import { elementDomTempering } from '@/content/html/domTempering';
import { iframeRender } from '@/content/html/renderers/iframeRender';
import { ownSide } from '@/platform/texts';
import type { LinkPreviewRecord } from '@/records/common';
import { IconButton } from '@/ui/buttons/IconButton';
import { AppImage } from '@/ui/images/AppImage';

import type { LinkPreviews } from '../types';
import { FadingPreviewLoader } from '../uploads/FadingPreviewLoader';

interface PreviewProps {
  previews?: LinkPreviews;
  preview?: LinkPreviewRecord;
  url: string | null;
  remove(): void;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

/** What the site embeds in place of a card, such as a film. */
function Embedded({ html }: { html: string }) {
  // The same width limits the content as a whole and the elements that the visitor adjusts, so
  // both must change together.
  const width = useWindowWidth() - 40;
  return (
    <CustomHTML
      source={{ html }}
      allowedAllTags
      contentWidth={width}
      domVisitors={{ onElement: elementDomTempering(width) }}
      renderers={{ iframe: iframeRender(getReferer()) }}
      renderersProps={{ a: { onPress: () => undefined } }}
    />
  );
}

/** The page that a link in the text leads to. */
export function renderPreview({
  previews,
  preview,
  url,
  remove,
  global,
  colors,
  t,
}: PreviewProps): ReactNode {
  // The order of these checks counts. Without a link nothing shows, and a link that is loading
  // shows the loader even if a preview is at hand.
  if (!url) return null;
  if (previews?.previewLoading.has(url)) return <FadingPreviewLoader colors={colors} global={global} />;
  if (!preview) return null;
  // Shared by both layouts. It is positioned absolutely with a zIndex of 1, so it stays above the
  // picture or the embedded content.
  const close = (
    <IconButton
      icon={{ fontIconName: 'times', weight: 400 }}
      size={24}
      accessibilityLabel={t('common:remove')}
      tintColor={colors.textIconColor}
      hitSlop={20}
      pressHandler={remove}
      touchableStyle={styles.close}
    />
  );
  // Here the description holds HTML to render, whereas the card below prints it as plain text.
  if (preview.wp_embed)
    return (
      <View>
        {close}
        <Embedded html={preview.description ?? ''} />
      </View>
    );
  // Only the first picture is used. A missing or empty list leaves this undefined, and the card
  // then begins with its texts.
  const [image] = preview.images ?? [];
  return (
    <View style={[styles.card, { borderColor: colors.borderColor }]}>
      {image ? <AppImage source={{ uri: image }} resizeMode="cover" style={styles.image} /> : null}
      {close}
      <View style={styles.texts}>
        <Text style={[global.textMeta, styles.host]}>{getFormattedUrl(getHostUrl(url)).toUpperCase()}</Text>
        <Text style={[global.itemTitle, ownSide]}>{preview.title}</Text>
        <Text style={[global.smallText, ownSide]}>{preview.description}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  close: { position: 'absolute', top: 8, end: 8, zIndex: 1, borderRadius: 12, backgroundColor: '#ffffffcc' },
  card: { margin: 10, borderWidth: 1, borderRadius: 10, overflow: 'hidden' },
  image: { width: '100%', height: 210 },
  texts: { padding: 12, gap: 4 },
  host: { fontWeight: '700' },
});
