import { ScrollView, StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useRichText } from '@/kits/composer/editor/richText';
import { useTheme } from '@/store/useTheme';
import { wordsIn } from '@/ui/offerWords';

/**
 * The member's words for a post that has gone or was closed meanwhile: they can be copied to another place. `isBelow`:
 * where the line to write in has been.
 */
export function UnsentComment({ isBelow = false }: { isBelow?: boolean }) {
  const { global } = useTheme();
  const { text } = useRichText();
  const words = wordsIn(text);
  if (words === '') return null;
  return (
    <ScrollView style={[styles.box, isBelow && styles.below]}>
      <Text style={[global.itemMeta, styles.label]}>{t('activities:unsentComment')}</Text>
      <Text selectable style={global.text}>
        {words}
      </Text>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, paddingHorizontal: GUTTER },
  below: { flexGrow: 0, flexShrink: 1, flexBasis: 'auto', maxHeight: 200, paddingVertical: GUTTER },
  label: { marginBottom: 8 },
});
