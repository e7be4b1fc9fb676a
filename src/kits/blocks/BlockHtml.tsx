/*
 * Passes a block's HTML on to CustomHTML, together with the styles for tags and classes and the
 * handler for pressed links.
 */
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

import { CustomHTML, type CustomHTMLProps } from '@/content/html/CustomHTML';
import type { HtmlStyles } from '@/content/html/htmlStyle';

import { getColorClasses } from './blockStyle';
import type { BlockComponentProps } from './types';

interface Props extends Pick<BlockComponentProps, 'colorClasses' | 'htmlHandleClicks'> {
  html: string | undefined;
  baseStyle?: StyleProp<TextStyle>;
  linkStyle?: StyleProp<TextStyle>;
  tagsStyles?: HtmlStyles;
  classesStyles?: HtmlStyles;
  containerStyle?: StyleProp<ViewStyle>;
  contentWidth?: number;
  ignoredStyles?: readonly string[];
  renderers?: CustomHTMLProps['renderers'];
}

/** Text of a block as the site has rendered it, in the site's palette; its links go where the app's links go. */
export function BlockHtml({ html = '', colorClasses, htmlHandleClicks, linkStyle, ...rest }: Props) {
  // The order of the spreads decides who wins: linkStyle replaces an entry for links in
  // tagsStyles, but leaves it alone when undefined, and the caller's classesStyles replace the
  // palette's classes of the same name.
  return (
    <CustomHTML
      {...rest}
      source={{ html }}
      allowedAllTags
      tagsStyles={{ ...rest.tagsStyles, ...(linkStyle !== undefined && { a: linkStyle }) }}
      classesStyles={{ ...getColorClasses(colorClasses), ...rest.classesStyles }}
      renderersProps={{ a: { onPress: htmlHandleClicks } }}
    />
  );
}
