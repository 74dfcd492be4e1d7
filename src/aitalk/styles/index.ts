/*
 * Merges the layouts of all AI talk screens with the colours of one theme, by style name. The
 * light sheet is complete and built once, at import; dark mode reuses it and lays the dark colours
 * on top.
 */
import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { variantOf } from '@/app/theme/pairs';
import { chatStyles } from './chat';
import { talkColors } from './colors';
import { feedbackStyles } from './feedback';
import { heroStyles } from './hero';
import { pageStyles } from './page';
import { panelStyles } from './panels';

const layouts = { ...pageStyles, ...panelStyles, ...heroStyles, ...chatStyles, ...feedbackStyles };

/**
 * A name may have a layout, colours or both.
 */
type StyleName = keyof typeof layouts | keyof typeof talkColors;
type Entry = ViewStyle & TextStyle & ImageStyle;
type Entries = { readonly [Name in StyleName]?: Entry };

const lightColors: Entries = variantOf(talkColors, 'light');

/**
 * Light colours are spread last, so they win over a value of the same name in the layout.
 */
const aiTalkStyleSheet = StyleSheet.create(
  Object.fromEntries(
    Object.keys({ ...layouts, ...talkColors }).map((name) => [
      name,
      { ...(layouts as Entries)[name as StyleName], ...lightColors[name as StyleName] },
    ]),
  ),
) as Record<StyleName, Entry>;

/** Dark mode only changes colours. */
const aiTalkDarkOverrides: Entries = variantOf(talkColors, 'dark');

/** Never spread these styles: in dark mode some are lists of two styles. */
export type AiTalkStyles = { [Name in StyleName]: Entry | [Entry, Entry] };

export function getAiTalkStyles(isDark: boolean): AiTalkStyles {
  if (!isDark) return aiTalkStyleSheet;
  // Names without dark colours keep their single light style; the others become a pair, in which
  // the later style wins.
  const overrides = Object.entries(aiTalkDarkOverrides) as [StyleName, Entry][];
  return {
    ...aiTalkStyleSheet,
    ...Object.fromEntries(overrides.map(([name, colours]) => [name, [aiTalkStyleSheet[name], colours]])),
  };
}
