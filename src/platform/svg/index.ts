export { Circle, Defs, G, Mask, Path, Rect, Svg } from 'react-native-svg';
