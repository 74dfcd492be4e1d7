import type { IconName } from '@/app/components/Icon';
import type { PracticeSettings } from '@/app/settings/learnSettings';
import { type PracticeChoice, type PracticeMode, practiceTypes } from '@/data/courses/practiceTypes';
import { MODE_COLORS, type ModeColor } from './colors';

// The practice modes that learners can choose from, and the methods to split a sentence into parts.

const SECTIONS = [
  { key: 'beginner', title: '新手阶段' },
  { key: 'hero', title: '应用阶段' },
  { key: 'special', title: '专项练习' },
] as const;
export type SectionKey = (typeof SECTIONS)[number]['key'];

const TABS = [
  { id: 'common', label: '常用' },
  { id: 'special', label: '专项' },
  { id: 'advanced', label: '进阶' },
] as const;
export type CompactTab = (typeof TABS)[number]['id'];

type PracticeModeChoiceOptions = Pick<
  PracticeSettings,
  'sentenceSplitMethod' | 'sentenceDifficulty' | 'fullSentenceOnly'
>;

/** The settings that are stored when the learner chooses how to practise. */
export type StoredChoice = PracticeModeChoiceOptions & { mode: PracticeMode };

type Card = {
  title: string;
  desc: string;
  icon: IconName;
  color: ModeColor;
  /** The group in which a wide window shows this card. */
  section: SectionKey;
  /** The tab in which a phone shows this card. */
  tab: CompactTab;
  /** On a phone, this card is larger than the others. */
  isFeatured?: boolean;
  /** On a phone: a short text beside the card's title. */
  badge?: string;
  /** Sentences are split into parts, by a method that the learner chooses. */
  isSplit?: boolean;
  /** The settings that are stored when this card is chosen. */
  stores: Omit<StoredChoice, 'sentenceSplitMethod'>;
};

const inWholeSentences = (mode: PracticeMode): Card['stores'] => ({
  mode,
  sentenceDifficulty: 'easy',
  fullSentenceOnly: false,
});

/** The cards, in the order in which they are shown. */
const cards = {
  dictation: {
    title: '拆分模式',
    desc: '将句子科学地拆分，高效学习。',
    icon: 'headphones',
    color: MODE_COLORS.dictation,
    section: 'hero',
    tab: 'common',
    isFeatured: true,
    isSplit: true,
    stores: { mode: 'dictation', sentenceDifficulty: 'medium', fullSentenceOnly: false },
  },
  copy: {
    title: '抄写模式',
    desc: '跟随音频逐句抄写，掌握基础拼写与语法。',
    icon: 'pencil',
    color: MODE_COLORS.copy,
    section: 'beginner',
    tab: 'common',
    badge: '新手',
    stores: inWholeSentences('copy'),
  },
  learn: {
    title: '学习模式',
    desc: '直接学习句子的语法、词性成分。',
    icon: 'book-open-page-variant-outline',
    color: MODE_COLORS.learn,
    section: 'special',
    tab: 'special',
    stores: inWholeSentences('learn'),
  },
  choose: {
    title: practiceTypes.choose.label,
    desc: '听句子，选择正确的词汇、短语。',
    icon: 'view-grid-outline',
    color: MODE_COLORS.choose,
    section: 'special',
    tab: 'special',
    stores: inWholeSentences('choose'),
  },
  speaking: {
    title: '口语评测',
    desc: 'AI 测评纠正发音准确度。',
    icon: 'microphone-outline',
    color: MODE_COLORS.speaking,
    section: 'special',
    tab: 'special',
    stores: inWholeSentences('speaking'),
  },
  walkman: {
    title: practiceTypes.walkman.label,
    desc: '多遍播放，沉浸式磨耳朵。',
    icon: 'headphones',
    color: MODE_COLORS.walkman,
    section: 'special',
    tab: 'special',
    stores: inWholeSentences('walkman'),
  },
  dictation_full: {
    title: practiceTypes.dictation_full.label,
    desc: '听发音，并打出完整句子。',
    icon: 'format-text',
    color: MODE_COLORS.dictation_full,
    section: 'special',
    tab: 'advanced',
    isFeatured: true,
    stores: { mode: 'dictation', sentenceDifficulty: 'hard', fullSentenceOnly: true },
  },
} as const satisfies Record<PracticeChoice, Card>;

export type PracticeCard = Card & { id: PracticeChoice };

export const cardOf = (id: PracticeChoice): PracticeCard => ({ ...cards[id], id });

const allCards = (Object.keys(cards) as PracticeChoice[]).map(cardOf);

export const PRACTICE_MODE_SECTIONS = SECTIONS.map((section) => ({
  ...section,
  cards: allCards.filter((card) => card.section === section.key),
}));

export const COMPACT_MODE_TABS = TABS.map((tab) => ({ ...tab, cards: allCards.filter((card) => card.tab === tab.id) }));

const DEFAULT_CHOICE: PracticeChoice = 'dictation';

const getDefaultModeForCompactTab = (tab: CompactTab): PracticeChoice =>
  allCards.find((card) => card.tab === tab)?.id ?? DEFAULT_CHOICE;

export const SENTENCE_SPLIT_METHODS = [
  {
    id: 'chunking',
    title: '意群切分法',
    shortTitle: '意群切分',
    desc: '通过划分语义单位，科学提高句子理解效率。',
    guideLabel: '了解意群',
    icon: 'waveform',
  },
  {
    id: 'skeleton',
    title: '骨干拆分法',
    shortTitle: '骨干拆分',
    desc: '通过识别句子核心结构，简化理解复杂句式。',
    guideLabel: '了解骨干',
    icon: 'content-cut',
  },
] as const satisfies readonly (Record<string, string> & { icon: IconName })[];

export type SplitMethod = (typeof SENTENCE_SPLIT_METHODS)[number]['id'];

const DEFAULT_SENTENCE_SPLIT_METHOD: SplitMethod = 'chunking';

/** A stored method that isn't offered, such as "progressive", gives the default. */
export const normalizeSentenceSplitMethod = (method: unknown): SplitMethod =>
  SENTENCE_SPLIT_METHODS.find(({ id }) => id === method)?.id ?? DEFAULT_SENTENCE_SPLIT_METHOD;

type AnyStored = Pick<PracticeSettings, 'mode' | 'fullSentenceOnly'>;

/** Finds the card for the stored settings; `fullSentenceOnly` tells apart cards with the same mode. */
export function resolveDialogMode({ mode, fullSentenceOnly }: AnyStored): PracticeChoice {
  const ofMode = allCards.filter(({ stores }) => stores.mode === mode);
  return (ofMode.find(({ stores }) => stores.fullSentenceOnly === fullSentenceOnly) ?? ofMode[0])?.id ?? DEFAULT_CHOICE;
}

export const resolvePracticeChoice = (choice: PracticeChoice, method: SplitMethod): StoredChoice => ({
  ...cards[choice].stores,
  sentenceSplitMethod: method,
});

export type Picked = {
  mode: PracticeChoice;
  tab: CompactTab;
  method: SplitMethod;
  /** Returning to a tab restores its last choice. */
  lastInTab: Partial<Record<CompactTab, PracticeChoice>>;
};

/** The name of the chosen mode, for example "拆分模式 · 意群切分法". */
export function choiceTitle({ mode, method }: Pick<Picked, 'mode' | 'method'>): string {
  const { title, isSplit } = cardOf(mode);
  const split = SENTENCE_SPLIT_METHODS.find(({ id }) => id === method);
  return isSplit && split ? `${title} · ${split.title}` : title;
}

export function pickMode({ method, lastInTab }: Pick<Picked, 'method' | 'lastInTab'>, mode: PracticeChoice): Picked {
  const { tab } = cards[mode];
  return { mode, tab, method, lastInTab: { ...lastInTab, [tab]: mode } };
}

/** Opening a tab also chooses a mode in it. */
export const pickTab = (picked: Picked, tab: CompactTab): Picked =>
  pickMode(picked, picked.lastInTab[tab] ?? getDefaultModeForCompactTab(tab));

const SPLIT_CHOICE = allCards.find(({ isSplit }) => isSplit)!.id;

export const pickMethod = (picked: Picked, method: SplitMethod): Picked => ({
  ...pickMode(picked, SPLIT_CHOICE),
  method,
});

/** When the picker opens, the stored settings are chosen. */
export const pickStored = (
  lastInTab: Picked['lastInTab'],
  stored: AnyStored & Pick<StoredChoice, 'sentenceSplitMethod'>,
): Picked =>
  pickMode({ lastInTab, method: normalizeSentenceSplitMethod(stored.sentenceSplitMethod) }, resolveDialogMode(stored));
