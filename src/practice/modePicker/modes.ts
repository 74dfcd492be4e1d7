import type { IconName } from '@/app/components/Icon';
import type { PracticeSettings } from '@/app/settings/learnSettings';

// What a learner can choose: seven ways to practise, two ways to split a sentence. Everything else follows from these
// tables.

/** An accent: the icon's ground and ink in both themes. */
type ModeColor = { iconBg: string; selectedText: string; darkIconBg: string; darkIconColor: string };

type ModeRecord = { id: string; title: string; desc: string; icon: IconName; color: ModeColor };

const accent = (iconBg: string, selectedText: string, darkIconColor: string): ModeColor => ({
  iconBg,
  selectedText,
  darkIconBg: `${darkIconColor}2E`,
  darkIconColor,
});

export const PRACTICE_MODE_SECTIONS = [
  {
    key: 'beginner',
    title: '新手阶段',
    isHero: false,
    modes: [
      {
        id: 'copy',
        title: '抄写模式',
        desc: '跟随音频逐句抄写，掌握基础拼写与语法。',
        icon: 'pencil',
        color: accent('#DCFCE7', '#15803D', '#4ADE80'),
      },
    ],
  },
  {
    key: 'hero',
    title: '应用阶段',
    isHero: true,
    modes: [
      {
        id: 'dictation',
        title: '拆分模式',
        desc: '将句子科学的拆分，高效学习。',
        icon: 'headphones',
        color: accent('#EDE9FE', '#7C3AED', '#A78BFA'),
      },
    ],
  },
  {
    key: 'special',
    title: '专项练习',
    isHero: false,
    modes: [
      {
        id: 'learn',
        title: '学习模式',
        desc: '直接学习句子的语法、词性成分。',
        icon: 'book-open-page-variant-outline',
        color: accent('#DBEAFE', '#1D4ED8', '#60A5FA'),
      },
      {
        id: 'choose',
        title: '听音选词',
        desc: '听句子，选择正确的词汇、短语。',
        icon: 'view-grid-outline',
        color: accent('#FEF3C7', '#B45309', '#FBBF24'),
      },
      {
        id: 'speaking',
        title: '口语评测',
        desc: 'AI 测评纠正发音准确度。',
        icon: 'microphone-outline',
        color: accent('#FCE7F3', '#BE185D', '#F472B6'),
      },
      {
        id: 'walkman',
        title: '随身听',
        desc: '多遍播放，沉浸式磨耳朵。',
        icon: 'headphones',
        color: accent('#CCFBF1', '#0F766E', '#2DD4BF'),
      },
      {
        id: 'dictation_full',
        title: '整句练习',
        desc: '听发音，并打出完整句子。',
        icon: 'format-text',
        color: accent('#E0E7FF', '#4338CA', '#818CF8'),
      },
    ],
  },
] as const satisfies readonly { key: string; title: string; isHero: boolean; modes: readonly ModeRecord[] }[];

export type SectionKey = (typeof PRACTICE_MODE_SECTIONS)[number]['key'];
export type DialogMode = (typeof PRACTICE_MODE_SECTIONS)[number]['modes'][number]['id'];
export type PracticeModeRecord = ModeRecord & { id: DialogMode };

const modes = new Map<string, PracticeModeRecord>(
  PRACTICE_MODE_SECTIONS.flatMap((section) => section.modes.map((mode) => [mode.id, mode] as const)),
);

export const modeOf = (id: DialogMode): PracticeModeRecord => modes.get(id)!;

/** Phones show one tab of them at a time. */
export const COMPACT_MODE_TABS = [
  { id: 'common', label: '常用', modeIds: ['dictation', 'copy'] },
  { id: 'special', label: '专项', modeIds: ['learn', 'choose', 'speaking', 'walkman'] },
  { id: 'advanced', label: '进阶', modeIds: ['dictation_full'] },
] as const satisfies readonly { id: string; label: string; modeIds: readonly DialogMode[] }[];

export type CompactTab = (typeof COMPACT_MODE_TABS)[number]['id'];

export const getCompactTabForMode = (mode: DialogMode): CompactTab =>
  COMPACT_MODE_TABS.find(({ modeIds }) => (modeIds as readonly DialogMode[]).includes(mode))?.id ?? 'common';

const getDefaultModeForCompactTab = (tab: CompactTab): DialogMode =>
  COMPACT_MODE_TABS.find(({ id }) => id === tab)?.modeIds[0] ?? 'dictation';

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

/** Also for the third method, "progressive", which lessons know and nobody is offered. */
export const normalizeSentenceSplitMethod = (method: unknown): SplitMethod =>
  SENTENCE_SPLIT_METHODS.find(({ id }) => id === method)?.id ?? DEFAULT_SENTENCE_SPLIT_METHOD;

type StoredChoice = Pick<PracticeSettings, 'mode' | 'sentenceSplitMethod' | 'sentenceDifficulty' | 'fullSentenceOnly'>;

/** The stored settings as a choice. */
export function resolveDialogMode({ mode, fullSentenceOnly }: Pick<StoredChoice, 'mode' | 'fullSentenceOnly'>) {
  const name = mode === 'dictation' && fullSentenceOnly ? 'dictation_full' : mode;
  return modes.get(name)?.id ?? 'dictation';
}

/** A choice as the settings that lessons follow. */
export function resolvePracticeChoice(mode: DialogMode, method: SplitMethod): StoredChoice {
  const isFull = mode === 'dictation_full';
  return {
    mode: isFull ? 'dictation' : mode,
    sentenceSplitMethod: method,
    sentenceDifficulty: isFull ? 'hard' : mode === 'dictation' ? 'medium' : 'easy',
    fullSentenceOnly: isFull,
  };
}

export type Picked = {
  mode: DialogMode;
  tab: CompactTab;
  method: SplitMethod;
  /** What was last chosen in each tab: going back there chooses it again. */
  lastInTab: Partial<Record<CompactTab, DialogMode>>;
};

/** What "begin" would begin. */
export function choiceTitle({ mode, method }: Pick<Picked, 'mode' | 'method'>): string {
  const { title } = modeOf(mode);
  const split = SENTENCE_SPLIT_METHODS.find(({ id }) => id === method);
  return mode === 'dictation' && split ? `${title} · ${split.title}` : title;
}

export function pickMode({ method, lastInTab }: Pick<Picked, 'method' | 'lastInTab'>, mode: DialogMode): Picked {
  const tab = getCompactTabForMode(mode);
  return { mode, tab, method, lastInTab: { ...lastInTab, [tab]: mode } };
}

/** The chosen mode always stands in the open tab. */
export const pickTab = (picked: Picked, tab: CompactTab): Picked =>
  pickMode(picked, picked.lastInTab[tab] ?? getDefaultModeForCompactTab(tab));

export const pickMethod = (picked: Picked, method: SplitMethod): Picked => ({
  ...pickMode(picked, 'dictation'),
  method,
});

/** Each opening begins with what is stored. */
export const pickStored = (
  lastInTab: Picked['lastInTab'],
  stored: Pick<StoredChoice, 'mode' | 'fullSentenceOnly' | 'sentenceSplitMethod'>,
): Picked =>
  pickMode({ lastInTab, method: normalizeSentenceSplitMethod(stored.sentenceSplitMethod) }, resolveDialogMode(stored));
