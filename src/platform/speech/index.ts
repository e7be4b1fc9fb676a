import { AccessibilityInfo } from 'react-native';

/** Has a screen reader say what a member who looks at the screen sees by itself. */
export const announce = (text: string): void => AccessibilityInfo.announceForAccessibility(text);
