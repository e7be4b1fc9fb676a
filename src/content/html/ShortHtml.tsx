import type { StyleProp, TextStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { layoutSide } from '@/platform/texts';
import { useTheme } from '@/store/useTheme';

import { CustomHTML } from './CustomHTML';
import { ReadMore } from './ReadMore';

interface Props {
  html: string;
  size: number; // characters; the whole text opens in a sheet
  imageWidth: number; // points at most
  textStyle: StyleProp<TextStyle>;
}

/** For texts in which a press on a link does nothing. */
export const stillLinks = { a: { onPress: () => undefined } };

/** A title in a small place, such as a chip: links do nothing there, and pictures are small. */
export function ShortHtml({ html, size, imageWidth, textStyle }: Props) {
  const { global, colors } = useTheme();
  return (
    <ReadMore content={html} size={size} showModalOnMore skipLoading t={t} global={global} colors={colors}>
      {(shown, isInSheet) => (
        <CustomHTML
          source={{ html: shown }}
          allowedAllTags
          baseStyle={[layoutSide, textStyle]}
          renderersProps={stillLinks}
          computeEmbeddedMaxWidth={width => (isInSheet ? width : Math.min(width, imageWidth))}
        />
      )}
    </ReadMore>
  );
}
