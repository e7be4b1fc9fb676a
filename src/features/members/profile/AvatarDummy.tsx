import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  size: number;
  style?: StyleProp<ViewStyle>;
}

const figure = { fontIconName: 'user', weight: 300 };
const overflow = 1.25; // the glyph leaves room below the shoulders, which the circle cuts off

/** In place of the picture of a member of whom no record is at hand. */
export function AvatarDummy({ size, style }: Props) {
  const { colors } = useTheme();
  const inner = size * overflow;
  return (
    <View style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }, style]}>
      <Icon
        icon={figure}
        size={inner}
        tintColor={colors.descLightTextColor}
        styles={{ width: inner, height: inner, marginTop: inner - size }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center', backgroundColor: 'white' },
});
