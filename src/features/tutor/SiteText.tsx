import { useNavigation } from '@react-navigation/native';
import type { StyleProp, TextStyle } from 'react-native';

import { RichHtmlText } from '@/content/html/RichHtmlText';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';

interface Props {
  html: string | undefined;
  style: StyleProp<TextStyle>;
}

/** A text of instructors or members in full length. Its links open as screens where the app has them. */
export function SiteText({ html, style }: Props) {
  const { colors } = useTheme();
  const { attemptDeepLink } = useLinking(useNavigation<ScreenNavigation>());
  return (
    <RichHtmlText
      richText={html}
      limitLines={false}
      style={style}
      colors={colors}
      onLinkPress={url => void attemptDeepLink(false)(null, url)}
    />
  );
}
