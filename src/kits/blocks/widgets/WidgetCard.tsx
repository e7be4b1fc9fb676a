/*
 * Draws one pressable card for a horizontal strip, sized by useCardPicture so that it matches the
 * loading placeholders. The app's cover image is always laid down first and the caller's picture
 * after it, so the box is never blank while a picture loads. The two lines of text are built
 * separately, which lets wrapTexts receive them and return something else.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import cover from '@/assets/img/cover.png';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AppImage } from '@/ui/images/AppImage';
import { ShortText } from '@/ui/ShortText';

import { useCardPicture, wStyles } from './cardGeometry';

interface Props {
  title: string;
  line?: string; // below the title
  textColor?: string;
  onPress(): void;
  picture?: ReactNode; // over the app's own, which shows until there is one
  wrapTexts?(own: ReactNode): ReactNode; // may replace both lines
}

/** A card in a strip: picture, title and one line. */
export function WidgetCard({ title, line, textColor, onPress, picture, wrapTexts }: Props) {
  const { global, colors } = useTheme();
  // On a tablet the width starts from 163, which gives a height of 163 × 0.736, about 120; large
  // letters can widen both.
  const { width, height } = useCardPicture();
  // An empty line is left out altogether, so the card then has its title alone.
  const texts = (
    <View style={[global.courseItemContent, styles.texts]}>
      <ShortText lines={1} style={[global.widgetItemTitle, { color: textColor ?? colors.headingsColor }]}>
        {title}
      </ShortText>
      {line ? (
        <ShortText lines={1} style={global.widgetItemDesc}>
          {line}
        </ShortText>
      ) : null}
    </View>
  );
  // The screen reader hears title and line as one label, without a stray comma when line is
  // missing.
  return (
    <AppTouchableOpacity
      accessibilityLabel={[title, line].filter(Boolean).join(', ')}
      onPress={onPress}
      style={[styles.card, { width }]}
    >
      <View style={[styles.picture, { width, height }]}>
        <AppImage source={cover} resizeMode="cover" style={styles.filling} />
        {picture}
      </View>
      {wrapTexts ? wrapTexts(texts) : texts}
    </AppTouchableOpacity>
  );
}

/**
 * The space after a card follows the last one too, and cardWidth counts on it: container, card,
 * item, card, item, container add up to a phone's window at usual letter size.
 */
const styles = StyleSheet.create({
  card: { marginEnd: wStyles.item },
  picture: { borderRadius: 14, overflow: 'hidden', marginBottom: 8 },
  filling: { width: '100%', height: '100%' },
  texts: { gap: 4, marginStart: 0 },
});
