import { TextInput } from 'react-native';

/** The toolkit's own field that the member writes in. */
export const focusedField = () => TextInput.State.currentlyFocusedInput();

export const isFieldFocused = (): boolean => focusedField() !== null;
