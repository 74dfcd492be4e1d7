import { AccessibilityInfo } from 'react-native';

/**
 * Makes a screen reader say the text. Only for results that the learner waits for, such as a verdict or a reply, and
 * never for each typed letter.
 */
export const announce = (text: string): void => AccessibilityInfo.announceForAccessibility(text);
