import { Text, type StyleProp, StyleSheet, type TextProps, type TextStyle } from 'react-native';

import { prepareHtml } from '@/common/html';
import { decodeHtmlEntities } from '@/common/text';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { layoutSide } from '@/platform/texts';

import { CustomHTML } from './CustomHTML';
import type { HtmlStyles } from './htmlStyle';

interface Props extends Omit<TextProps, 'style'> {
  richText?: string | null;
  style: StyleProp<TextStyle>;
  limitLines?: boolean;
  onLinkPress?(url: string): void;
  colors: Pick<ThemeColors, 'textColor' | 'linkColor'>;
  tagsStyles?: HtmlStyles;
}

const openingTag = /<[a-z]+\d?(?:\s[^<>]*)?>/;
const closingTag = /<\/[a-z]+\d?\s*>/;
const bareTag = /<[a-z]+\d?\s*\/?>/;

/** People also write "a < b" and "<3": it takes a tag and its end in one line, or a tag that is only a name. */
export const isMarkup = (text: string): boolean =>
  bareTag.test(text) ||
  text.split('\n').some(line => {
    const opening = openingTag.exec(line);
    return opening !== null && closingTag.test(line.slice(opening.index));
  });

/** A short text of the site, with or without markup, in one line unless the caller wants more. */
export function RichHtmlText(props: Props) {
  const {
    richText,
    style,
    numberOfLines = 1,
    limitLines = true,
    onLinkPress,
    colors,
    tagsStyles,
    ...rest
  } = props;
  const text = richText ?? '';
  const textProps: TextProps = {
    ellipsizeMode: 'tail',
    ...rest,
    numberOfLines: limitLines ? numberOfLines : undefined,
  };
  const { color = colors.textColor } = StyleSheet.flatten(style) ?? {};
  const paragraph = (tagsStyles?.p as StyleProp<TextStyle>) ?? [style, { color }];
  if (!isMarkup(text))
    return (
      <Text {...textProps} style={paragraph}>
        {decodeHtmlEntities(prepareHtml(text))}
      </Text>
    );
  return (
    <CustomHTML
      source={{ html: text }}
      baseStyle={[layoutSide, paragraph]}
      tagsStyles={{ p: paragraph, a: [style, { color: colors.linkColor }], ...tagsStyles }}
      renderersProps={{ a: { onPress: (_event: unknown, url: string) => onLinkPress?.(url) } }}
      textProps={textProps}
    />
  );
}
