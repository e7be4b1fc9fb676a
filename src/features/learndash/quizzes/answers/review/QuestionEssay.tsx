/*
 * Shows one fixed, translated line for an essay that was handed in as a file. It takes no props,
 * so neither the answer nor the verdict can change what appears; RenderQuestion chooses it when
 * gradedType is 'upload'.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';

import type { Translate } from '@/common/text';
import { t as translate } from '@/config/languages/i18n';
import { FontWeights } from '@/config/theme/fontWeights';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';

interface Props {
  global: GlobalStyles;
  /**
   * The look comes in as a prop so that a custom component is given the same one as the default.
   */
  styles: { text: StyleProp<TextStyle> };
  t: Translate;
}

const EssayComponent = ({ global, styles: look, t }: Props) => (
  <Text style={[global.text, look.text]}>{t('quiz:essayUploaded')}</Text>
);

/** Files are read by a person: there is nothing to show yet. */
export const QuestionEssay = () => (
  <HookComponent
    Custom={getHookApiByName('quizReviewApi')?.QuestionEssayComponent}
    Default={EssayComponent}
    global={useTheme().global}
    styles={styles}
    t={translate}
  />
);

const styles = StyleSheet.create({ text: { fontWeight: FontWeights.semiBold, marginBottom: 10 } });
