import { AccessibilityInfo } from 'react-native';

/** Makes screen readers say the text. Use it for results, never for each typed letter. */
export const announce = (text: string): void => AccessibilityInfo.announceForAccessibility(text);
