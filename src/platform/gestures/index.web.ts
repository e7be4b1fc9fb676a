import { Gesture as kit } from 'react-native-gesture-handler';

export { GestureDetector, type PanGesture } from 'react-native-gesture-handler';

let isDragged = false;
window.addEventListener('pointerdown', () => void (isDragged = false), true);
window.addEventListener('click', event => isDragged && event.detail > 0 && event.stopPropagation(), true);

/** A drag takes the press away from what lies below the finger. Browsers count one by the mouse as a click as well. */
const takePress = () => void (isDragged = true);

export const Gesture = { ...kit, Pan: () => kit.Pan().runOnJS(true).onChange(takePress) };
