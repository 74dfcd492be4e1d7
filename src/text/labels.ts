/*
 * Reduces a written grammar label to a known one and looks up its colours for the light or dark
 * theme. Two tables, for parts of speech and for roles, serve both steps: their keys are the known
 * labels and their values name a colour. The palette functions normalize before the lookup, so
 * callers can pass labels as written.
 */
import { toText } from '@/app/values/values';
import { grammarColors } from './colors';

// The lessons in `services/content` are written with these labels, so a renamed label has to be replaced there, too.

type GrammarColorKey = keyof typeof grammarColors.light;
type ColorKeyByLabel = Readonly<Record<string, GrammarColorKey>>;

/**
 * Turns the lists around, so that a label leads to its colour key. If a label were listed twice,
 * the later colour would win.
 */
const byLabel = (labels: Record<GrammarColorKey, readonly string[]>): ColorKeyByLabel =>
  Object.fromEntries(
    Object.entries(labels).flatMap(([key, named]) => named.map((label) => [label, key as GrammarColorKey])),
  );

const POS_TO_COLOR_KEY = byLabel({
  blue: ['名词', '代词', '限定词'],
  red: ['实义动词', '动词', '系动词', '助动词', '情态动词', '不定式标记'],
  green: ['形容词'],
  yellow: ['副词'],
  purple: ['介词', '并列连词', '从属连词', '小品词'],
  default: ['感叹词', '标点', '其他'],
});

const ROLE_TO_COLOR_KEY = byLabel({
  blue: ['主语', '同位语', '形式主语', '形式宾语'],
  // 主谓 and 主系 are a subject and its verb in one word, such as "I'd" or "I'm".
  purple: ['谓语', '主谓', '主系', '系动词', '连词', '引导词'],
  red: ['宾语', '间接宾语', '直接宾语'],
  yellow: ['表语', '宾补', '主补', '状语'],
  green: ['定语'],
  default: ['插入语', '感叹词', '独立成分', '应答语', '呼语', '其他'],
});

const UNKNOWN = '其他';
const ONLY_SEPARATORS = /^[\s()[\]{}_./-]*$/;

type Found = { label: string; position: number };
const byLength = (a: Found, b: Found): number => b.label.length - a.label.length;
const byPosition = (a: Found, b: Found): number => a.position - b.position;

/** In an unknown label, finds the known one: "动词" in "及物动词". */
const normalizer =
  (known: ColorKeyByLabel) =>
  (label: unknown): string => {
    const text = toText(label);
    if (Object.hasOwn(known, text) || ONLY_SEPARATORS.test(text)) return text;
    // 其他 is left out, or 其他名词 would give it instead of 名词: both are two characters long and it
    // comes first.
    const found = Object.keys(known)
      .filter((name) => name !== UNKNOWN && text.includes(name))
      .map((name) => ({ label: name, position: text.indexOf(name) }));
    // Two hits can be one label inside another, as 动词 in 情态动词, so the longest wins. With more, the
    // text is taken as a list and the earliest wins, or the longest of those that start at the
    // same place.
    const isList = found.length > 2;
    const [best] = found.sort((a, b) => (isList && byPosition(a, b)) || byLength(a, b) || byPosition(a, b));
    return best?.label ?? UNKNOWN;
  };

export const normalizePOSLabel = normalizer(POS_TO_COLOR_KEY);
export const normalizeRoleLabel = normalizer(ROLE_TO_COLOR_KEY);

export type POSPalette = { bg: string; text: string };
export type RolePalette = POSPalette & { border: string };

/**
 * A label made of separators has no colour key, and the undefined then becomes default.
 */
const colorsOf = (key: GrammarColorKey = 'default', isDark: boolean) => grammarColors[isDark ? 'dark' : 'light'][key];

export const resolvePOSPalette = (label: unknown, isDark = false): POSPalette =>
  colorsOf(POS_TO_COLOR_KEY[normalizePOSLabel(label)], isDark).pos;

export const resolveRolePalette = (label: unknown, isDark = false): RolePalette =>
  colorsOf(ROLE_TO_COLOR_KEY[normalizeRoleLabel(label)], isDark).role;
