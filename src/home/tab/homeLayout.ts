import type { WindowSize } from '@/app/screen/screen';
import { clamp } from '@/app/values/values';
import {
  BOOK_CARD_BASE_HEIGHT,
  BOOK_CARD_BASE_WIDTH,
  FIRST_ROW_DEFAULT_SCALE,
  FOOTPRINT_DEFAULT_SCALE,
  FOOTPRINT_PANEL_HEIGHT_RATIO,
  LEARNING_PANEL_HEIGHT_RATIO,
  PAGE_MAX_CONTENT_WIDTH,
  PAGE_SAFE_HORIZONTAL_PADDING,
} from './homeConstants';

// The sizes of the start page. Everything grows with the window between two limits, so that a small phone and a large
// screen both show the shelf and what stands below it.

const { floor, max, min, round } = Math;

/** The text size, or another one, at this scale; never below `least`. */
export const scaled = (size: number, scale: number, least = 0): number => max(least, round(size * scale));

/** How far a value has come on its way: 0 at `from`, 1 at `to`. */
const progress = (value: number, from: number, to: number): number => clamp((value - from) / (to - from), 0, 1);

const sidebarAllowance = (width: number): number => (width >= 1024 ? 252 : width >= 768 ? 220 : 0);

/** Phones have a menu bar of at least this height. */
const MENU_BAR = 88;

/** The height that the page will probably have, before it has been measured. */
export const expectedPageHeight = ({ width, height }: WindowSize, insets: { top: number; bottom: number }): number =>
  max(1, height - insets.top - (width < 768 ? max(MENU_BAR, insets.bottom) : insets.bottom));

export function homeFrame({ width, height }: WindowSize, usableHeight: number) {
  const hasGoal = width < 768 || height < 900;
  const isNarrowScreen = width < 900;
  const padding = hasGoal ? 12 : isNarrowScreen ? 28 : PAGE_SAFE_HORIZONTAL_PADDING;
  const columnWidth = min(width - sidebarAllowance(width), PAGE_MAX_CONTENT_WIDTH) - 2 * padding;
  const bandHeight = max(1, floor(0.4 * floor(usableHeight)));
  const sizeProgress = progress(min(width, usableHeight), 320, 1024);
  const heightProgress = progress(usableHeight, 560, 920);
  return {
    width,
    height,
    /** The daily goal and recommendations, in place of the statistics that a large window has room for. */
    isMobileScreen: hasGoal,
    isNarrowScreen,
    padding,
    columnWidth,
    contentWidth: max(320, columnWidth),
    usableHeight,
    /** Of the shelf. */
    bandHeight,
    sizeProgress,
    heightProgress,
    headerScale: min(0.58 + 0.42 * sizeProgress, 0.48 + 0.52 * heightProgress),
    /** Between the shelf and what stands below it. */
    gap: hasGoal ? round(10 + 10 * sizeProgress) : round(14 + 14 * sizeProgress),
    bottomMinimum: max(1, floor(usableHeight) - bandHeight),
  };
}

export type HomeFrame = ReturnType<typeof homeFrame>;

// ---- The shelf

function shelfHeaderHeight({ isMobileScreen, width, height }: HomeFrame): number {
  if (isMobileScreen) return 44;
  return width < 900 || height < 1080 ? 63 : 87;
}

/** Smaller, a cover says nothing any more: in a low window the shelf takes more of the page instead. */
const LEAST_CARD_HEIGHT = 112;

export function shelfSizes(frame: HomeFrame) {
  const { isMobileScreen, bandHeight, sizeProgress, heightProgress, headerScale: scale } = frame;
  const paddingVertical = isMobileScreen ? scaled(18, scale, 8) : scaled(26, scale, 12);
  const header = { height: shelfHeaderHeight(frame), marginBottom: scaled(12, scale, 8) };
  const titleSize = scaled(20, scale, 18);
  const titleRow = {
    height: max(round(1.25 * titleSize), scaled(34, scale, 28)),
    marginBottom: scaled(10, scale, 6),
  };

  const lineHeight = scaled(18, scale, 14);
  const labelSlot = { marginTop: scaled(8, scale, 4), minHeight: max(2 * lineHeight, scaled(36, scale)) };
  const foot = round(isMobileScreen ? 18 + 12 * sizeProgress : 10 + 8 * sizeProgress);
  const row = {
    paddingTop: scaled(8, scale, 2),
    paddingBottom: scaled(foot, 0.48 + 0.52 * heightProgress, isMobileScreen ? 10 : 6),
  };

  const taken = [header, titleRow, row, labelSlot].flatMap(Object.values).reduce((sum: number, size) => sum + size, 0);
  const room = floor(bandHeight - 2 * paddingVertical - taken);
  const cap = isMobileScreen ? BOOK_CARD_BASE_HEIGHT : max(scaled(96, scale, 72), round(0.46 * bandHeight));
  const cardHeight = max(LEAST_CARD_HEIGHT, min(BOOK_CARD_BASE_HEIGHT, room, cap));
  return {
    paddingVertical,
    header,
    titleSize,
    titleRow,
    row,
    cardWidth: round((cardHeight * BOOK_CARD_BASE_WIDTH) / BOOK_CARD_BASE_HEIGHT),
    cardHeight,
    cardGap: isMobileScreen ? scaled(16, scale, 10) : scaled(20, scale, 12),
    labelSlotStyle: labelSlot,
    bookNameTextStyle: { fontSize: scaled(14, scale, 11), lineHeight },
    recentLabelTextStyle: { fontSize: scaled(10, scale, 9), lineHeight: scaled(14, scale, 12) },
  };
}

export type ShelfSizes = ReturnType<typeof shelfSizes>;

// ---- The daily goal

export function readingGoalSizes({ contentWidth, columnWidth, heightProgress, bottomMinimum, gap }: HomeFrame) {
  const scale = clamp(min(contentWidth / 390, 0.48 + 0.24 * heightProgress), 0.48, 0.88);
  const side = scaled(18, scale);
  const stroke = scaled(9, scale, 5);
  const card = { paddingTop: scaled(10, scale, 6), paddingBottom: scaled(12, scale, 8) };
  const [above, below] = [scaled(12, scale, 6), scaled(14, scale, 8)];
  const arcWidth = min(max(1, columnWidth - 2 * side - 2 * stroke), scaled(640, scale));
  const arcHeight = round(0.5 * arcWidth + stroke);
  const innerHeight = above + arcHeight + below;
  const arcTop = max(above, round((innerHeight - arcHeight) / 2));
  return {
    section: { paddingTop: side, marginBottom: scaled(14, scale, 10) },
    title: { fontSize: scaled(28, scale, 18), lineHeight: scaled(34, scale, 24) },
    subtitle: { marginTop: scaled(4, scale), fontSize: scaled(15, scale, 12), lineHeight: scaled(22, scale, 16) },
    titleGap: round(clamp(0.04 * max(1, bottomMinimum - gap), 12, 22)),
    card: {
      ...card,
      paddingHorizontal: side,
      borderRadius: side,
      minHeight: innerHeight + card.paddingTop + card.paddingBottom,
    },
    innerHeight,
    arc: {
      top: arcTop,
      width: arcWidth,
      height: arcHeight,
      stroke,
      baseline: max(stroke / 2, arcHeight - stroke / 2),
      radius: max(1, (arcWidth - stroke) / 2),
    },
    centre: goalCentre(scale, { top: arcTop, width: arcWidth, height: arcHeight, stroke }, innerHeight),
    settings: { top: scaled(18, scale, 8), right: scaled(16, scale, 8), iconSize: scaled(24, scale, 18) },
  };
}

type ArcBox = { top: number; width: number; height: number; stroke: number };

/** The texts inside the arc and the button below them, which ends with the arc. */
function goalCentre(goalScale: number, arc: ArcBox, innerHeight: number) {
  const room = max(1, arc.height - round(0.14 * arc.height));
  const scale = max(0.24, min(goalScale, room / 160, max(1, arc.width - 4 * arc.stroke) / 190, innerHeight / 160));
  const label = { fontSize: scaled(17, scale, 11), lineHeight: scaled(22, scale, 14) };
  const time = { fontSize: scaled(60, scale, 30), lineHeight: scaled(68, scale, 36) };
  const target = { marginTop: scaled(4, scale), fontSize: scaled(13, scale, 10), lineHeight: scaled(18, scale, 14) };
  const button = { width: scaled(160, scale, 86), height: scaled(38, scale, 28) };
  const texts = label.lineHeight + time.lineHeight + target.marginTop + target.lineHeight;
  const spare = max(0, room - (texts + scaled(10, scale) + button.height));
  const buttonGap = round(10 * scale + spare / 2);
  const height = texts + buttonGap + button.height;
  return {
    top: max(arc.top, arc.top + arc.height - height),
    label,
    time,
    target,
    button: { ...button, marginTop: buttonGap },
    buttonText: { fontSize: scaled(14, scale, 10) },
  };
}

export type ReadingGoalSizes = ReturnType<typeof readingGoalSizes>;

// ---- Recommendations

const ROW_GAP = 8;

/** From this width on two books stand side by side. */
const TWO_COLUMNS = 720;
const BLOCK_PADDING = { paddingTop: 8, paddingBottom: 2 };

export function recommendationSizes({ contentWidth, heightProgress }: HomeFrame) {
  const scale = clamp(min(contentWidth / 370, 0.62 + 0.24 * heightProgress), 0.62, 0.92);
  const cover = { width: scaled(62, scale, 56), height: scaled(84, scale, 74), borderRadius: scaled(8, scale, 7) };
  const padding = scaled(10, scale);
  const rowHeight = Math.ceil(max(scaled(92, scale), cover.height + 2 * padding));
  const columns = contentWidth < TWO_COLUMNS ? 1 : 2;
  const rowsHeight = (books: number) => {
    const rows = Math.ceil(books / columns);
    return rows ? rowHeight * rows + ROW_GAP * (rows - 1) : 0;
  };
  return {
    scale,
    cover,
    card: {
      flexBasis: columns === 1 ? '100%' : '40%',
      minHeight: rowHeight,
      padding,
      gap: padding,
      borderRadius: scaled(8, scale, 8),
    } as const,
    title: { fontSize: scaled(20, scale), lineHeight: scaled(26, scale) },
    cardTitle: { fontSize: scaled(16, scale, 14), lineHeight: scaled(22, scale, 19) },
    small: { fontSize: scaled(12, scale, 11), lineHeight: scaled(18, scale, 16) },
    pill: { fontSize: scaled(11, scale, 10), lineHeight: scaled(16, scale, 14) },
    tabIcon: scaled(16, scale, 14),
    chevron: scaled(18, scale, 16),
    block: { ...BLOCK_PADDING, gap: ROW_GAP },
    /** Of the rows that are hidden at first, before they have been measured. */
    blockHeight: (count: number) =>
      count ? BLOCK_PADDING.paddingTop + rowsHeight(count) + BLOCK_PADDING.paddingBottom : 0,
    /** What the panel takes at least, with so many rows at first and so much opened below them. */
    panelHeight: (count: number, opened: number, hasToggle: boolean) =>
      max(260, 88 * scale + rowsHeight(count) + opened + (hasToggle ? 42 * scale : 0)),
  };
}

export type RecommendationSizes = ReturnType<typeof recommendationSizes>;

// ---- Statistics

const PANEL_ROW_GAP = 24;

/** Below this width the names of the weekdays need what a panel has at its sides. */
const NARROW_PANEL = 320;

export function statisticsSizes({ width, usableHeight, contentWidth, bottomMinimum, gap }: HomeFrame) {
  const baseGap = width >= 1600 ? 20 : width >= 1280 ? 16 : 12;
  const panelGap = scaled(baseGap, clamp(min(width / 1366, usableHeight / 768), 0.72, 1.08), 8);
  const half = max(280, (contentWidth - panelGap) / 2);
  const firstRatio = LEARNING_PANEL_HEIGHT_RATIO * FOOTPRINT_DEFAULT_SCALE * FIRST_ROW_DEFAULT_SCALE;
  const firstRow = max(300, round(half * firstRatio));
  const secondRow = max(320, round(half * FOOTPRINT_PANEL_HEIGHT_RATIO * FOOTPRINT_DEFAULT_SCALE));

  const scale = clamp((half / 560 + firstRow / 300) / 2, 0.76, 1.06);
  const paddingHorizontal = half < NARROW_PANEL ? scaled(28, scale, 16) : scaled(48, scale, 24);
  const paddingVertical = scaled(width >= 1600 ? 16 : 12, scale);
  const fontSize = scaled(20, scale);
  const title = { fontSize, lineHeight: Math.ceil(1.35 * fontSize) };
  const header = { paddingBottom: scaled(10, scale), marginBottom: scaled(12, scale) };
  const headerHeight = header.paddingBottom + header.marginBottom;
  const inner = firstRow - 2 * paddingVertical - title.lineHeight - headerHeight - 2;
  const detailHeight = max(120, secondRow - 2 * paddingVertical - headerHeight);
  return {
    minHeight: max(firstRow + secondRow + PANEL_ROW_GAP, bottomMinimum - gap),
    panelGap,
    rowGap: PANEL_ROW_GAP,
    firstRow,
    secondRow,
    panel: { paddingHorizontal, paddingVertical },
    header,
    inlineHeader: {
      minHeight: title.lineHeight + header.paddingBottom + 1, // its line goes on from that of the panel beside it
      paddingBottom: scaled(8, scale),
      marginBottom: header.marginBottom,
    },
    title,
    panelWidth: max(100, half - 2 * paddingHorizontal),
    panelHeight: max(80, inner),
    widgetScale: clamp(1.03 * min(half / 500, firstRow / 240), 0.7, 1.12),
    detailScale: clamp(min(half / 560, detailHeight / 270), 0.64, 0.92),
  };
}
