/*
 * Shows a button that opens and closes a question's hint, or nothing at all when the question has
 * none. The open flag is local to the component, and the HTML is prepared and mounted only while
 * it is set.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { prepareHtml } from '@/common/html';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { CustomHTML } from '@/content/html/CustomHTML';
import { elementDomTempering } from '@/content/html/domTempering';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import type { QuestionHintProps } from '../types';

/** Help with a question, for those who ask for it. */
export function QuestionHint({ question: { hint } }: QuestionHintProps) {
  const { global, colors, calcFontSize } = useTheme();
  // Takes one gutter off each side. The same width limits the content and the elements tempered
  // inside it, so both uses should change together.
  const width = useWindowWidth() - 2 * GUTTER;
  // Starts closed and belongs to the mounted instance: if the same instance is given another
  // question, an open hint stays open.
  const [isOpen, setOpen] = useState(false);
  // Has to stay below the hooks, since React needs the same hooks in the same order on each
  // render, with or without a hint.
  if (!hint) return null;
  return (
    <View style={styles.column}>
      {isOpen ? (
        <CustomHTML
          source={{ html: prepareHtml(hint) }}
          allowedAllTags
          contentWidth={width}
          baseStyle={[global.content, { fontSize: calcFontSize(13), lineHeight: calcFontSize(19) }]}
          domVisitors={{ onElement: elementDomTempering(width) }}
          containerStyle={styles.hint}
        />
      ) : null}
      <AppTouchableOpacity
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={[styles.button, { borderColor: colors.borderColor }]}
      >
        <Text style={global.quizDetailsButton}>{t('quiz:hint')}</Text>
      </AppTouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flexGrow: 1, justifyContent: 'flex-end', alignItems: 'center' },
  hint: { alignSelf: 'stretch' },
  button: {
    minHeight: 44,
    minWidth: 90,
    marginTop: 10,
    paddingHorizontal: 18,
    borderWidth: 1,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
