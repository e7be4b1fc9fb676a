import { type StyleProp, Text, type TextStyle } from 'react-native';

interface Props {
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
}

/** Stands between two words of a line. */
export const TextDot = ({ size = 3, color, style }: Props) => (
  <Text aria-hidden style={[{ fontSize: size, color }, style]}>
    ⬤
  </Text>
);
