import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { stripHTMLTags } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { CustomHTML } from '@/content/html/CustomHTML';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { EmptyList } from '@/ui/loaders/EmptyList';

interface Props {
  content: string;
  navigation: ScreenNavigation & { isFocused(): boolean };
  global: GlobalStyles;
  emptyListStyle: StyleProp<ViewStyle>;
  hasMargin?: boolean; // already
}

const icon = { fontIconName: 'wifi-slash', weight: 400 };
const margin = 20; // points, as of the titles above such texts

/**
 * In place of the site's own page while there is no connection: the text as it is on the phone. What only the page can
 * show, such as a form, has to wait.
 */
export function OfflineText({ content, navigation, global, emptyListStyle, hasMargin }: Props) {
  const { tagsStyles, baseFontStyle } = useTheme();
  const { attemptDeepLink } = useLinking(navigation);
  const width = useWindowWidth();
  if (!stripHTMLTags(content).trim() && !/<img\b/i.test(content))
    return (
      <EmptyList
        global={global}
        emptyText={{ icon, title: t('common:contentOfflineMessage') }}
        style={emptyListStyle}
      />
    );
  return (
    <View style={[styles.text, hasMargin && styles.flush]}>
      <CustomHTML
        source={{ html: content }}
        tagsStyles={tagsStyles}
        baseStyle={{ ...baseFontStyle(17), lineHeight: 25 }}
        contentWidth={width - 2 * margin}
        renderersProps={{ a: { onPress: attemptDeepLink() } }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  text: { paddingHorizontal: margin, paddingVertical: margin },
  flush: { paddingHorizontal: 0, paddingTop: 0 },
});
