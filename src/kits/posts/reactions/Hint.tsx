import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

import { type PickedItem, ReactionState, useReactionState } from './picker';

interface Props extends PickedItem {
  lightMode?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

const texts: Partial<Record<number, TextKey>> = {
  [ReactionState.UNFOCUED]: 'reaction:unFocusedHint',
  [ReactionState.OUTSIDE]: 'reaction:outsideHint',
};

/** Lies over a row of buttons while its picker is open. */
export function Hint({ id, component, lightMode = false, containerStyle, textStyle }: Props) {
  const state = useReactionState(id, component);
  const { global, colors } = useTheme();
  if (state === ReactionState.HIDDEN) return null;
  return (
    <View
      aria-live="polite"
      style={[
        StyleSheet.absoluteFill,
        styles.hint,
        { backgroundColor: lightMode ? 'black' : colors.bodyFrontBg },
        containerStyle,
      ]}
    >
      <Text style={[global.reactionHintText, { color: lightMode ? 'white' : colors.textColor }, textStyle]}>
        {t(texts[state] ?? 'reaction:focusedHint')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ hint: { justifyContent: 'center', zIndex: 1 } });
