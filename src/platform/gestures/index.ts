export { Gesture, GestureDetector, type PanGesture } from 'react-native-gesture-handler';
