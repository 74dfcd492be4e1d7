// Finds which of a word's senses a translation means, because each sense has its own picture.

const LABELS = /(^|[；;\n\r\u2028\u2029])\s*(?:abbr|adj|adv|art|aux|conj|num|prep|pron|vi|vt|n|v)\.?\s*/gi;
const MARKS = /[，,、；;：:/（）()【】[\]{}“”"'‘’·\-—\s]/g;

const normalizeMeaningText = (text: unknown): string =>
  String(text ?? '')
    .replace(LABELS, ' ')
    .replace(MARKS, '')
    .toLowerCase();

/** The senses come as a list, as a string with JSON, or as a single text. */
function parseWordMeaningCandidates(meanings: unknown): string[] {
  if (Array.isArray(meanings)) return meanings.map((meaning) => String(meaning ?? '')).filter(Boolean);
  if (typeof meanings !== 'string') return [];
  try {
    const parsed: unknown = JSON.parse(meanings);
    if (Array.isArray(parsed)) return parseWordMeaningCandidates(parsed);
  } catch {
    // not JSON: a single meaning
  }
  return [meanings];
}

const pairsOf = (text: string): string[] =>
  Array.from({ length: Math.max(0, text.length - 1) }, (_, i) => text.slice(i, i + 2));

function countShared(one: string, other: string): number {
  const left = [...other];
  return [...one].filter((letter) => {
    const place = left.indexOf(letter);
    if (place >= 0) left.splice(place, 1);
    return place >= 0;
  }).length;
}

/** The same text rates highest, then one within the other, then shared characters. */
function score(translation: string, sense: string): number {
  if (sense === translation) return 100_000;
  return (
    (sense.includes(translation) ? 10_000 + translation.length : 0) +
    (translation.includes(sense) ? 5000 + sense.length : 0) +
    100 * pairsOf(translation).filter((pair) => sense.includes(pair)).length +
    countShared(translation, sense)
  );
}

/** The index of the sense that fits best; 0 if none fits, -1 if there are no senses. */
export function matchWordMeaningIndex(translation: unknown, meanings: unknown): number {
  const senses = parseWordMeaningCandidates(meanings).map(normalizeMeaningText);
  const wanted = normalizeMeaningText(translation);
  if (!wanted) return senses.length ? 0 : -1;
  const scores = senses.map((sense) => (sense ? score(wanted, sense) : 0));
  return scores.indexOf(Math.max(...scores)); // -1 without senses
}

/** The name of a picture: "ice_cream_1" for the first sense of "ice cream". */
export function buildWordMeaningKey(word: unknown, index: unknown): string | null {
  const name = String(word ?? '')
    .trim()
    .replace(/\s+/g, '_');
  const place = Number(index);
  return name && Number.isInteger(place) && place >= 0 ? `${name}_${place + 1}` : null;
}
