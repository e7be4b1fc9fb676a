import { ScrollView, StyleSheet, Text } from 'react-native';

import { decodeHtmlEntities, stripHTMLTags } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useRichText } from '@/kits/composer/editor/richText';
import { useTheme } from '@/store/useTheme';

/** The member's words for a post that has gone meanwhile: they can be copied to another place. */
export function UnsentComment() {
  const { global } = useTheme();
  const { text } = useRichText();
  const words = decodeHtmlEntities(stripHTMLTags(text.replace(/<\/(?:p|div|li)>|<br[^>]*>/g, '\n'))).trim();
  if (words === '') return null;
  return (
    <ScrollView style={styles.box}>
      <Text style={[global.itemMeta, styles.label]}>{t('activities:unsentComment')}</Text>
      <Text selectable style={global.text}>
        {words}
      </Text>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, paddingHorizontal: GUTTER },
  label: { marginBottom: 8 },
});
