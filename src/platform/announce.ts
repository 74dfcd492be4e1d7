import { AccessibilityInfo } from 'react-native';

/** Screen readers say it. For what a learner waits for, such as a verdict or a reply: never for a letter that they type. */
export const announce = (text: string): void => AccessibilityInfo.announceForAccessibility(text);
