/*
 * Defines the difficulty levels, speech rates and display switches on offer, and holds the
 * learner's current choice in one store. A level stands for a whole set of settings, which
 * `settingsOfLevel` builds; a change of learner puts the store back to level A.
 */
import { createStore } from 'zustand/vanilla';
import { useLearner } from '@/data/learner/learner';

/** Learners see the `name`, the service gets the `id`. */
export const DIFFICULTY_LEVELS = [
  { id: 'A', name: '入门', description: '简单词汇和短句' },
  { id: 'B', name: '基础', description: '熟悉场景下的简单交流' },
  { id: 'C', name: '中等', description: '较完整地表达和追问' },
  { id: 'D', name: '进阶', description: '更自然地讨论复杂内容' },
] as const;

const NORMAL_RATE = 0.9;
const FASTER_RATE = 1.2;

export const SPEECH_RATES = [
  { rate: 0.5, label: '慢速' },
  { rate: NORMAL_RATE, label: '正常' },
  { rate: FASTER_RATE, label: '较快' },
  { rate: 1.5, label: '快速' },
] as const;

/**
 * Matches exactly: 0.9 gives 正常, while a rate that isn't listed, such as 1, gives an empty label.
 */
export const rateLabel = (rate: number): string => SPEECH_RATES.find((choice) => choice.rate === rate)?.label ?? '';

export const DISPLAY_SWITCHES = [
  ['showTranslations', '显示中文释义'],
  ['showAssistantText', '显示英文原文'],
  ['autoShowHints', '自动展示推荐回答'],
  ['teacherFeedbackEnabled', 'AI 助教反馈'],
] as const;

type DisplaySwitch = (typeof DISPLAY_SWITCHES)[number][0];
export type TalkSettings = Record<DisplaySwitch, boolean> & { level: string; ttsRate: number };

const preset = (
  showTranslations: boolean,
  showAssistantText: boolean,
  autoShowHints: boolean,
  ttsRate = NORMAL_RATE,
) => ({
  showTranslations,
  showAssistantText,
  autoShowHints,
  teacherFeedbackEnabled: true,
  ttsRate,
});

const EASIEST = preset(true, true, true);
const PRESETS: Record<string, typeof EASIEST> = {
  A: EASIEST,
  B: preset(true, true, false),
  C: preset(false, true, false),
  D: preset(false, false, false, FASTER_RATE),
};

/**
 * An unknown level keeps its own id but gets the settings of level A.
 */
export const settingsOfLevel = (level: string): TalkSettings => ({ level, ...(PRESETS[level] ?? EASIEST) });

/** The settings that the learner chose last, shared by the lobby and all conversations. */
export const chosenSettings = createStore<TalkSettings>(() => settingsOfLevel('A'));

// Compares ids, so an edited profile keeps the settings, while signing in or out resets them.
useLearner.subscribe(({ learner }, { learner: former }) => {
  if (learner?.id !== former?.id) chosenSettings.setState(settingsOfLevel('A'));
});
