// Three ways to split a sentence, three levels, and the steps that a level goes through.

export type PreviewPiece = { text: string; color: string; bg?: string; bd?: string; strike?: boolean };

export const LEARNING_MODE_METHODS = [
  {
    id: 'chunking',
    title: '意群切分法',
    desc: '将句子划分为具有相对完整意义的“短时记忆块”，降低认知负荷，提升流畅度。',
    preview: [
      { text: 'The cat', color: '#93c5fd', bg: 'rgba(37,99,235,0.22)', bd: '#3b82f6' },
      { text: 'is sleeping', color: '#86efac', bg: 'rgba(22,163,74,0.22)', bd: '#22c55e' },
      { text: 'on the mat.', color: '#c4b5fd', bg: 'rgba(124,58,237,0.22)', bd: '#8b5cf6' },
    ],
  },
  {
    id: 'skeleton',
    title: '骨干拆分法',
    desc: '优先识别句子核心主干，随后逐层添加修饰，看清复杂句式的骨架结构。',
    preview: [
      { text: 'The tall boy in red', color: '#94a3b8', strike: true },
      { text: 'The boy...', color: '#fcd34d', bg: 'rgba(245,158,11,0.22)' },
    ],
  },
  {
    id: 'progressive',
    title: '渐进复现法',
    desc: '按片段逐步自然延展，让前置部分不断重复强化，脱口而出长句。',
    preview: [
      { text: 'I love...', color: '#94a3b8' },
      { text: 'I love reading...', color: '#cbd5e1' },
      { text: 'I love reading books.', color: '#c7d2fe', bg: 'rgba(99,102,241,0.3)' },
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

const LEARNING_MODE_STEPS = [
  { level: 1, label: '单词', text: 'apple', color: '#f59e0b' },
  { level: 2, label: '短语', text: 'eat an apple', color: '#14b8a6' },
  { level: 2, label: '短句', text: 'I eat an apple', color: '#3b82f6' },
  { level: 3, label: '整句', text: 'I eat an apple every day.', color: '#a855f7' },
];

export const stepsFrom = (level: LearningLevel) => LEARNING_MODE_STEPS.filter((step) => step.level >= level);

export type MethodTone = { text: string; border: string; bg: string };

export const METHOD_TONES: Record<LearningMethod, MethodTone> = {
  chunking: { text: '#60a5fa', border: '#3b82f6', bg: 'rgba(37,99,235,0.12)' },
  skeleton: { text: '#fbbf24', border: 'rgba(245,158,11,0.72)', bg: 'rgba(245,158,11,0.12)' },
  progressive: { text: '#a78bfa', border: 'rgba(139,92,246,0.72)', bg: 'rgba(109,40,217,0.14)' },
};
