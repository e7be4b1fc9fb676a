import { Keyboard, TextInput } from 'react-native';

/** The toolkit's own field that the member writes in. */
export const focusedField = () => TextInput.State.currentlyFocusedInput();

export const isFieldFocused = (): boolean => focusedField() !== null;

/** Androids leave the focus in a field whose keyboard the member has sent away. */
export const isFieldInUse = (): boolean => isFieldFocused() && Keyboard.isVisible();
