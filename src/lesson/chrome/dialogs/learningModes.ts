// The texts of `LearningModeModal`, which no page opens yet.

import { PIECES, STEPS } from './colors';

export type PreviewPiece = { text: string; color: string; bg?: string; bd?: string; strike?: boolean };

/**
 * `as const` keeps the ids as literals, from which `LearningMethod` is built, while `satisfies`
 * checks each preview against `PreviewPiece` without widening those literals.
 */
export const LEARNING_MODE_METHODS = [
  {
    id: 'chunking',
    title: '意群切分法',
    desc: '将句子划分为具有相对完整意义的“短时记忆块”，降低认知负荷，提升流畅度。',
    preview: [
      { text: 'The cat', ...PIECES.who },
      { text: 'is sleeping', ...PIECES.does },
      { text: 'on the mat.', ...PIECES.where },
    ],
  },
  {
    id: 'skeleton',
    title: '骨干拆分法',
    desc: '优先识别句子核心主干，随后逐层添加修饰，看清复杂句式的骨架结构。',
    preview: [
      { text: 'The tall boy in red', ...PIECES.first, strike: true },
      { text: 'The boy...', ...PIECES.core },
    ],
  },
  {
    id: 'progressive',
    title: '渐进复现法',
    desc: '按片段逐步自然延展，让前置部分不断重复强化，脱口而出长句。',
    preview: [
      { text: 'I love...', ...PIECES.first },
      { text: 'I love reading...', ...PIECES.next },
      { text: 'I love reading books.', ...PIECES.whole },
    ],
  },
] as const satisfies readonly { id: string; title: string; desc: string; preview: readonly PreviewPiece[] }[];

export type LearningMethod = (typeof LEARNING_MODE_METHODS)[number]['id'];

export const LEARNING_MODE_LEVELS = [
  { id: 1, title: '初级：详尽拆解', desc: '单词/句完整流程' },
  { id: 2, title: '中级：连贯推进', desc: '短语/短句/整句' },
  { id: 3, title: '高级：沉浸直出', desc: '直接学习整句' },
] as const;

export type LearningLevel = (typeof LEARNING_MODE_LEVELS)[number]['id'];

/**
 * `level` is the highest level that still includes the step, so a step of level 2 belongs to
 * levels 1 and 2. The steps stand in the order in which they are returned.
 */
const LEARNING_MODE_STEPS = [
  { level: 1, label: '单词', text: 'apple', color: STEPS.word },
  { level: 2, label: '短语', text: 'eat an apple', color: STEPS.phrase },
  { level: 2, label: '短句', text: 'I eat an apple', color: STEPS.clause },
  { level: 3, label: '整句', text: 'I eat an apple every day.', color: STEPS.sentence },
];

/**
 * A higher level skips the smaller units: level 1 returns all four steps, level 2 drops the single
 * word and returns three, and level 3 leaves the whole sentence. No level gives an empty list.
 */
export const stepsFrom = (level: LearningLevel) => LEARNING_MODE_STEPS.filter((step) => step.level >= level);
