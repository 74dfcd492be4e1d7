/*
 * Holds the fixed texts, icons and colours of the method guide, with one entry for each split
 * method. Both entries have the same shape, so the hero, authority and benefits parts can be drawn
 * the same way for either. Only the worked example differs: chunking gives segments with an intro
 * and an outro, while skeleton gives steps built from styled pieces. The accents and example tones
 * are spread in from the colour tables, so the entries spell out no colour value themselves.
 */
import type { ImageSourcePropType } from 'react-native';
import type { IconName } from '@/app/components/Icon';
import scholarGrammar from '../../../assets/images/scholar-grammar.webp';
import scholarMemory from '../../../assets/images/scholar-memory.webp';
import type { SplitMethod } from '../modePicker/modes';
import { BENEFIT_SIGNS, EXAMPLE_TONES, METHOD_ACCENTS } from './colors';
import type { StyledPiece } from './styledPieces';

/**
 * `iconColor` goes by the kind of benefit and not by the method: both methods use the same four
 * `BENEFIT_SIGNS` colours, in a different order.
 */
export type Benefit = { icon: IconName; iconColor: string; title: string; desc: string };

/**
 * `en` has no space at either end, so whatever draws the segments in a row must add the gap or the
 * pause mark between them.
 */
type ChunkSegment = { en: string; zh: string; /** The core of the sentence. */ primary: boolean };
/**
 * The pieces of a language are joined without separators, so each space must be part of a piece:
 * 'The ', 'book is useful' and '.' give "The book is useful."
 */
export type SkeletonStep = {
  step: string;
  title: string;
  english: readonly StyledPiece[];
  chinese: readonly StyledPiece[];
  explain: string;
};

type ExampleHead = { toneBgLight: string; toneBgDark: string; title: string; icon: IconName };
/**
 * It has no tag field to tell it from `SkeletonExample`. Only this type has `segments` and only
 * the other has `steps`, so code that gets either of them can test for one of these.
 */
export type ChunkExample = ExampleHead & {
  segments: readonly ChunkSegment[];
  introTitle: string;
  introBody: string;
  outroTitle: string;
  outroBody: string;
};
export type SkeletonExample = ExampleHead & { steps: readonly SkeletonStep[] };

export type MethodGuide = {
  accent: string;
  accentSoft: string;
  accentStrong: string;
  accentDarkSoft: string;
  heroTitle: string;
  heroSubtitle: string;
  authority: {
    icon: IconName;
    iconColor: string;
    image: ImageSourcePropType;
    name: string;
    role: string;
    title: string;
    body: string;
    quote: string;
  };
  benefitsTitle: string;
  benefits: readonly Benefit[];
  /**
   * The type doesn't tie the kind of example to the method: `steps` under `chunking` would compile
   * too. Narrow by the fields that are there and not by the method.
   */
  example: ChunkExample | SkeletonExample;
};

const normal = (text: string): StyledPiece => ({ text, style: 'normal' });
/**
 * Marks the core words, which stay the same through the steps. `expandSegments` later cuts such a
 * piece at its spaces: 'book is useful' becomes three highlighted words with two normal spaces
 * between them.
 */
const highlight = (text: string): StyledPiece => ({ text, style: 'highlight' });
/**
 * Marks only what a step adds. So 'old' is a modifier in step 2, but in step 3 it is part of the
 * normal piece 'The old ', and the new clause is the modifier.
 */
const modifier = (text: string): StyledPiece => ({ text, style: 'modifier' });

/**
 * The `Record` over `SplitMethod` makes a new method fail to compile until it has an entry here.
 * Each entry starts with its accents, so a field of the same name written further down would win
 * over them.
 */
export const METHOD_GUIDE_CONTENT: Record<SplitMethod, MethodGuide> = {
  chunking: {
    ...METHOD_ACCENTS.chunking,
    heroTitle: '意群切分法：符合大脑规律的“打包”理解法',
    heroSubtitle: '不再一个词一个词地读，而是一次读懂一个意思。大脑要记的东西少了，长句也会变得轻松。',
    authority: {
      icon: 'check-circle-outline',
      iconColor: METHOD_ACCENTS.chunking.accent,
      image: scholarMemory,
      name: '乔治·米勒',
      role: '认知心理学家',
      title: '理论依据：短时记忆块理论',
      body: '人的短时记忆一次大约只能装下 7 ± 2 个单位。一个 20 个单词的句子，逐词去记就会超载；把它打包成 4 到 5 个意群，负担马上就降下来了。',
      quote: '意群，就是朗读时最小的自然停顿。',
    },
    benefitsTitle: '为什么要用意群切分？',
    benefits: [
      {
        icon: 'image-filter-center-focus',
        iconColor: BENEFIT_SIGNS.ease,
        title: '减轻负担',
        desc: '不用逐词翻译，读起来更省力。',
      },
      {
        icon: 'arrow-right',
        iconColor: BENEFIT_SIGNS.flow,
        title: '提升流畅度',
        desc: '一组一组往下读，不再磕磕绊绊。',
      },
      {
        icon: 'check-circle-outline',
        iconColor: BENEFIT_SIGNS.focus,
        title: '精准把握',
        desc: '先抓住每组的意思，整句话就清楚了。',
      },
      {
        icon: 'book-open-page-variant-outline',
        iconColor: BENEFIT_SIGNS.use,
        title: '同步听说',
        desc: '停顿和节奏更自然，听和说一起进步。',
      },
    ],
    example: {
      ...EXAMPLE_TONES.chunking,
      title: '实战演示：如何“打包”理解',
      icon: 'book-open-page-variant-outline',
      segments: [
        { en: 'The little girl', zh: '小女孩', primary: true },
        { en: 'with a red umbrella', zh: '撑着一把红伞', primary: false },
        { en: 'walked slowly', zh: '慢慢地走', primary: false },
        { en: 'across the bridge', zh: '走过那座桥', primary: false },
        { en: 'in the rain.', zh: '在雨中', primary: false },
      ],
      introTitle: '为什么这样切分？',
      introBody: '我们按画面来切，不按单词来切。每一条斜线都是一次停顿：到这里，一个完整的意思刚好说完。',
      outroTitle: '阅读时的心理变化',
      outroBody: '你会像看电影一样，一个镜头接一个镜头地看到画面，而不是把中文一个词一个词地拼起来。',
    },
  },
  skeleton: {
    ...METHOD_ACCENTS.skeleton,
    heroTitle: '骨干拆分法：清晰把握结构的“剥离”分析法',
    heroSubtitle: '先把一层一层的修饰剥掉，找到长句的核心。看清了主干，再长的句子也不怕。',
    authority: {
      icon: 'layers-outline',
      iconColor: METHOD_ACCENTS.skeleton.accent,
      image: scholarGrammar,
      name: '诺姆·乔姆斯基',
      role: '语言学家',
      title: '理论依据：生成语法与层级理论',
      body: '复杂的句子，是从一个核心意思一步步扩展出来的。骨干拆分法把这个过程倒过来：去掉修饰，留下核心。每个修饰成分，都挂在某个核心词上。',
      quote: '找到句子的主干，就找到了信息的命脉。',
    },
    benefitsTitle: '为什么要用骨干拆分法？',
    benefits: [
      { icon: 'chevron-right', iconColor: BENEFIT_SIGNS.focus, title: '直击重点', desc: '一眼找到主语、谓语和宾语。' },
      {
        icon: 'arrow-right',
        iconColor: BENEFIT_SIGNS.flow,
        title: '攻克长句',
        desc: '从句套着从句，也能一层层看明白。',
      },
      {
        icon: 'check-circle-outline',
        iconColor: BENEFIT_SIGNS.ease,
        title: '条理清晰',
        desc: '语法不再是零散的规则，而是一个整体。',
      },
      {
        icon: 'book-open-page-variant-outline',
        iconColor: BENEFIT_SIGNS.use,
        title: '辅助写作',
        desc: '先写主干，再加修饰，写句子更有把握。',
      },
    ],
    example: {
      ...EXAMPLE_TONES.skeleton,
      title: '实战演示：剥离修饰，看透本质',
      icon: 'layers-outline',
      steps: [
        {
          step: '1',
          title: '核心骨架 (THE SKELETON)',
          english: [normal('The '), highlight('book is useful'), normal('.')],
          chinese: [highlight('书很有用'), normal('。')],
          explain: '主语 book、系动词 is、表语 useful：这三样就是整句话的核心。',
        },
        {
          step: '2',
          title: '添加限定 (EXPANDING WITH MODIFIERS)',
          english: [
            normal('The '),
            modifier('old'),
            normal(' '),
            highlight('book'),
            normal(' '),
            modifier('on the desk'),
            normal(' '),
            highlight('is useful'),
            normal('.'),
          ],
          chinese: [modifier('桌上那本旧'), highlight('书很有用'), normal('。')],
          explain: 'old 和 on the desk 只是告诉你是哪一本书。去掉它们，核心还是“书很有用”。',
        },
        {
          step: '3',
          title: '终极复杂化 (STRUCTURAL COMPLEXITY)',
          english: [
            normal('The old '),
            highlight('book'),
            normal(' on the desk '),
            modifier('that my teacher gave me'),
            normal(' '),
            highlight('is useful'),
            normal('.'),
          ],
          chinese: [modifier('老师送给我的、'), normal('桌上那本旧'), highlight('书很有用'), normal('。')],
          explain: '又多了一个定语从句，说明书是从哪里来的。句子变长了，主干却一个词都没有变。',
        },
      ],
    },
  },
};
