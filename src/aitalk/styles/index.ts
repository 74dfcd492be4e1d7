import type { ImageStyle, TextStyle, ViewStyle } from 'react-native';
import { aiTalkDarkOverrides } from './dark';
import { chatStyles } from './chat';
import { feedbackStyles } from './feedback';
import { heroStyles } from './hero';
import { pageStyles } from './page';
import { panelStyles } from './panels';

/** Layout and light colours of everything that the conversations draw, by name. */
const aiTalkStyleSheet = { ...pageStyles, ...panelStyles, ...heroStyles, ...chatStyles, ...feedbackStyles };

export type StyleName = keyof typeof aiTalkStyleSheet;
type Sheet = typeof aiTalkStyleSheet;

/** An entry goes into a style list as it is: in the dark it is a list itself. */
export type AiTalkStyles = {
  [Name in StyleName]: Sheet[Name] | [Sheet[Name], ViewStyle & TextStyle & ImageStyle];
};

export function getAiTalkStyles(isDark: boolean): AiTalkStyles {
  if (!isDark) return aiTalkStyleSheet;
  const overrides = Object.entries(aiTalkDarkOverrides) as [StyleName, object][];
  return {
    ...aiTalkStyleSheet,
    ...Object.fromEntries(overrides.map(([name, colours]) => [name, [aiTalkStyleSheet[name], colours]])),
  } as AiTalkStyles;
}
