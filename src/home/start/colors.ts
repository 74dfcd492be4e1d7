/*
 * Gathers the start page's colours. useHomeColors is a hook that gives components the values for
 * the current theme, while the other exports are plain constants whose users pick the light or
 * dark variant themselves. General surfaces and lines come from the app's shared roles, so a
 * change there shows here too. Mind the keys `light` and `dark`: in STAT_TILES they are
 * backgrounds, in SHELF_BUTTONS text colours.
 */
import { pair } from '@/app/theme/pairs';
import { dangerColors, roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';
import { withSentenceViewAlpha } from '@/text/colors';

/**
 * In each pair the light theme's value comes first and the dark one second. A pair can also hold
 * lists, as the gradient and the badge backgrounds do; both sides then have the same length, so an
 * index is valid in either theme.
 */
export const useHomeColors = themedColors({
  pageBg: roles.page,
  panelBg: roles.card,
  border: roles.line,
  divider: pair('#EFEDF7', '#263247'),
  title: pair('#1F1B33', '#F3F4F6'),
  text: pair('#3F3A57', '#D7DAE3'),
  muted: pair('#625D78', '#A3ACBD'),
  /** The brand's colour, for text and icons. */
  accent: pair(roles.mainText.light, '#C4B5FD'),
  accentBg: roles.chosen,
  accentBlue: pair('#2563EB', '#93B8FF'),
  recentPurpleBg: pair('#F5F2FF', '#221E42'),
  recentBlueBg: pair('#EFF6FF', '#172A45'),
  badgeCardBg: roles.field,
  tabsBg: pair('#E9E4FB', '#111827'),
  selectedTabBg: pair('#FFFFFF', '#2D3A52'),
  emptyPlace: pair('#FFFFFF', '#232B47'),
  /** The heatmap's shades, from a day without study to the busiest. */
  heat0: pair('#E6E3F8', '#2A3449'),
  heat1: pair('#B5A7FC', '#4D428E'),
  heat2: pair('#8D7AF8', '#6656C7'),
  heat3: pair('#6D50F5', '#8777F5'),
  bookshelfGradient: pair(['#EBE5FE', '#F8F7FF'], ['#1F1B42', '#0B1220']),
  footprintHeatmapBg: pair('#FAF9FF', '#172033'),
  footprintCompletionBg: pair('#F5F2FF', '#221E42'),
  footprintTrendBg: roles.field,
  footprintBadgeBgColors: pair(
    ['#FEFCE8', '#FAF5FF', '#F1FDF4', '#F0F6FF'],
    ['#302A1E', '#272145', '#17302B', '#172A45'],
  ),
  footprintRingTrack: pair('#E2DBFD', '#3A3560'),
  footprintRingProgress: roles.mainText,
});

/**
 * One value for both themes, so these signs need no hook.
 */
export const SIGNS = { streak: '#F97316', time: '#3B82F6', progress: '#22C55E' };

/** Icon colour and background of the four figures in 学习统计. */
export const STAT_TILES = {
  mastered: { color: '#8B5CF6', light: '#F5F2FF', dark: '#221E42' },
  time: { color: '#3B82F6', light: '#EFF6FF', dark: '#172A45' },
  streak: { color: '#F97316', light: '#FFF6ED', dark: '#33271F' },
  days: { color: '#16A34A', light: '#F0FBF3', dark: '#17302B' },
};

/** The buttons 移除选中 and 取消, shown while the learner edits the shelf. */
export const SHELF_BUTTONS = {
  remove: {
    borderColor: dangerColors.border.light,
    backgroundColor: withSentenceViewAlpha(dangerColors.icon.light, 0.08),
    ...dangerColors.text,
  },
  editing: { borderColor: '#7DD3FC', backgroundColor: 'rgba(14, 165, 233, 0.12)', light: '#0369A1', dark: '#7DD3FC' },
};

/**
 * Both themes have the same shape, with `button` usable directly as a style. The backgrounds are
 * translucent, so what lies beneath an arrow shows through.
 */
export const SHELF_ARROWS = {
  light: {
    sign: '#6D50F5',
    button: { backgroundColor: 'rgba(255, 255, 255, 0.8)', borderColor: 'rgba(151, 145, 245, 0.32)' },
  },
  dark: {
    sign: '#E5E7EB',
    button: { backgroundColor: 'rgba(43, 47, 59, 0.84)', borderColor: 'rgba(255, 255, 255, 0.14)' },
  },
};

/** Check marks on books while the learner edits the shelf. */
export const CHOICE = {
  chosen: '#0EA5E9',
  chosenLayer: 'rgba(14, 165, 233, 0.16)',
  pressedLayer: 'rgba(14, 165, 233, 0.3)',
  markEdge: '#94A3B8',
  mark: 'rgba(255, 255, 255, 0.85)',
};

/** The small icon on a word book's cover, which tells it from a textbook. */
export const WORD_BOOK_MARK = { sign: '#6D28D9', ground: 'rgba(255, 255, 255, 0.94)' };

/**
 * The two themes differ in their keys: only dark has card and cardEdge, which fits the dialog
 * adding its dark card style on top of the base one. Code that reads those two keys has to go
 * through `dark`. chosenShadow stands outside both and uses the light main colour in either theme.
 */
export const GOAL_DIALOG = {
  light: {
    title: '#1F1B33',
    label: '#3F3A57',
    quiet: '#68647E',
    close: '#F3F1FA',
    option: '#FAF9FF',
    optionEdge: '#E9E7F3',
    panel: '#F6F4FD',
    field: '#FFFFFF',
    fieldEdge: '#E0DBF5',
  },
  dark: {
    card: '#111827',
    cardEdge: '#263247',
    title: '#F3F4F6',
    label: '#D7DAE3',
    quiet: '#A3ACBD',
    close: '#232F45',
    option: '#1A2335',
    optionEdge: '#2D3A52',
    panel: '#1A2335',
    field: '#111827',
    fieldEdge: '#2D3A52',
  },
  chosenShadow: roles.main.light,
};
