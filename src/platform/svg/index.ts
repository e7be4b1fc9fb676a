export { Circle, G, Mask, Path, Rect, Svg } from 'react-native-svg';
