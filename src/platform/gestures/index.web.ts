import { NativeGesture } from './NativeGesture.web';
import { PanGesture } from './PanGesture.web';

export { GestureDetector } from './GestureDetector.web';
export type { PanGesture };

export const Gesture = { Pan: () => new PanGesture(), Native: () => new NativeGesture() };
