import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  size: number;
  style?: StyleProp<ViewStyle>;
}

const figure = { fontIconName: 'user', weight: 300 };
const rim = 7; // points

/** In place of the picture of a member of whom no record is at hand. */
export function AvatarDummy({ size, style }: Props) {
  const { colors } = useTheme();
  const inner = size - rim;
  return (
    <View style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }, style]}>
      <Icon
        icon={figure}
        size={inner}
        tintColor={colors.descLightTextColor}
        styles={{ width: inner, height: inner, borderRadius: inner / 2 }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center', backgroundColor: 'white' },
});
