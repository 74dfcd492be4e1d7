/*
 * Reads a loosely typed dictionary document and builds one record with fixed fields for display.
 * normalizeWordDetail unwraps the document and takes the word first, since the letters and
 * addresses depend on it. It then parses the recording flags and names, which both the word's
 * addresses and the syllables need, and passes the phonics and syllables on to the playback queue.
 * The small functions above it each convert one kind of entry and strip its markup. Nothing is
 * stored between calls.
 */
import { asList, asRecord, isRecord } from '@/app/values/values';
import {
  type AccentAddresses,
  buildExampleSentenceAudioUrl,
  buildPracticalSpokenAudioUrl,
  buildWordAudioUrls,
} from './addresses';
import {
  extractPOS,
  firstTranslation,
  type HighlightedText,
  parsedList,
  parsedRecord,
  plainText,
  safeParse,
  splitHighlight,
  splitMeanings,
  stripTags,
  unwrapWordDocument,
} from './documentFields';
import { buildPhonicsPlaybackQueue, type PhonicsQueueItem } from './phonicsQueue';
import { getPhonicsAudioUrl, normalizePhonicsPositions } from './phonicsTable';
import {
  attachSplitAudioToSyllables,
  buildSyllableSpellingRanges,
  parseSyllableString,
  type WordDetailSyllable,
} from './syllables';

// Turns a word's dictionary document into the record that the word card shows.

export type Scheme = 'prefix' | 'root' | 'suffix' | 'green' | 'gray';

/**
 * "position" holds zero-based places in the word. "soundKey" is the raw key that finds the
 * recording, while "sound" is the same key made ready for display, so the two can't be swapped.
 */
type WordDetailPhonics = {
  letters: string;
  sound: string;
  soundKey: string;
  position: number[];
  scheme: Scheme;
  audioUrl: string | null;
};

type WordAffix = { type: string; scheme: Scheme; text: string; meaning: string };
type Collocation = { phrase: string; meaning: string };
type ExampleSentence = HighlightedText & { chinese: string; audioName: string; audioUrl: string | null };
type PracticalSentence = { english: string; chinese: string; exampleId: unknown; audioUrl: string | null };

/**
 * Lists are empty when the document has nothing for them, and optional fields are undefined.
 * Syllables are present for both accents or for neither.
 */
export type WordDetailRecord = {
  word: string;
  partsOfSpeech: string[];
  phonetics: { british?: string; american?: string };
  audioUrls: AccentAddresses;
  translations: { simple?: string; common?: string; detailed?: string };
  syllables?: { british: WordDetailSyllable[]; american: WordDetailSyllable[] };
  phonics: WordDetailPhonics[];
  phonicsPlaybackQueue: PhonicsQueueItem[];
  affixes: WordAffix[];
  forms: { nouns: string[]; synonyms: string[]; antonyms: string[] };
  collocations: Collocation[];
  etymology?: string;
  mnemonic?: string;
  exampleSentences: ExampleSentence[];
  practicalSentences: PracticalSentence[];
};

/**
 * The colours follow the place of a sound, not its kind: the sixth sound (5 % 5 = 0) is "prefix"
 * again. Neighbours differ even where the cycle restarts, because it ends with "green" and begins
 * with "prefix".
 */
const PHONICS_SCHEME_CYCLE = ['prefix', 'green', 'root', 'suffix', 'green'] as const;

/** For the word card; the page 查单词 has its own limit. */
export const MOST_EXAMPLES = 10;

/**
 * Each row holds the key in the document, the label to show and the colour scheme. The order here
 * is the order on the card, whatever the order in the document.
 */
const AFFIXES = [
  ['prefix', '前缀', 'prefix'],
  ['stem', '词根', 'root'],
  ['suffix', '后缀', 'suffix'],
] as const;

/**
 * An empty phonetic gives undefined rather than "//", so the card can tell that there is none.
 */
const slashed = (phonetic: unknown) => (phonetic ? `/${plainText(phonetic)}/` : undefined);

/** The phonetic for the key of a sound: both "l_front" and "l_back" are /l/, and "null" is silence. */
function soundText(key: string): string {
  // An empty sound is returned as it is, without slashes; "əl_back" becomes "/əl/".
  const sound = key === 'null' ? '' : key.replace(/_(front|back)$/, '');
  return sound && `/${sound}/`;
}

/** The letters at these positions, with "_" for a gap: "a_e" in "make". */
const lettersAt = (word: string, places: readonly number[]): string =>
  places.map((place, i) => (i && place !== places[i - 1]! + 1 ? '_' : '') + (word[place] ?? '')).join('');

/**
 * Keeps one item for each entry, in order, including silent ones. The playback queue refers to
 * sounds by their index in this list, so filtering here would shift the highlighting.
 */
function phonicsOf(word: string, entries: unknown): WordDetailPhonics[] {
  return parsedList(entries).map((entry, index) => {
    const { position: places, sound } = asRecord(entry);
    const soundKey = plainText(sound);
    // Places may come as text. Whatever isn't a whole number from 0 up is dropped, because it
    // can't index a letter.
    const position = normalizePhonicsPositions(places)
      .map(Number)
      .filter((place) => Number.isInteger(place) && place >= 0);
    return {
      letters: lettersAt(word, position),
      sound: soundText(soundKey),
      soundKey,
      position,
      scheme: PHONICS_SCHEME_CYCLE[index % PHONICS_SCHEME_CYCLE.length]!,
      audioUrl: getPhonicsAudioUrl(soundKey),
    };
  });
}

/**
 * An affix without detail is left out. "explain" is preferred as the meaning, and "origin" is used
 * only when that leaves no text.
 */
function affixesOf(stemAffix: unknown): WordAffix[] {
  const affixes = parsedRecord(stemAffix);
  return AFFIXES.flatMap(([key, type, scheme]) => {
    const { detail, explain, origin } = asRecord(affixes[key]);
    return detail ? [{ type, scheme, text: stripTags(detail), meaning: stripTags(explain) || stripTags(origin) }] : [];
  });
}

const collocationOf = (entry: unknown): Collocation => {
  const { phrase, meanings, meaning } = asRecord(entry);
  // A list of meanings wins over the single one: 一篮 and 一筐 become "一篮；一筐".
  return {
    phrase: stripTags(phrase),
    meaning: stripTags(Array.isArray(meanings) ? meanings.join('；') : meaning),
  };
};

const exampleOf = (entry: unknown): ExampleSentence => {
  const { sentence, meaning, audioName } = asRecord(entry);
  return {
    ...splitHighlight(sentence),
    chinese: stripTags(meaning),
    audioName: plainText(audioName),
    audioUrl: buildExampleSentenceAudioUrl(audioName),
  };
};

const spokenExampleOf = (entry: unknown): PracticalSentence => {
  const { exampleEnLabel, exampleEn, exampleCn, exampleId } = asRecord(entry);
  // The labelled sentence comes first; the plain one steps in when the label is empty after its
  // tags are removed.
  return {
    english: stripTags(exampleEnLabel) || stripTags(exampleEn),
    chinese: stripTags(exampleCn),
    exampleId,
    audioUrl: buildPracticalSpokenAudioUrl(exampleId),
  };
};

/**
 * Null means that the source is no document at all. A document without content still gives a
 * record, whose word is then empty, so callers have to check both.
 */
export function normalizeWordDetail(source: unknown): WordDetailRecord | null {
  if (!isRecord(source)) return null;
  const document = unwrapWordDocument(source);
  const info = asRecord(document.wordInfo);
  const word = plainText(document.word) || plainText(info.word);

  // Each longer translation falls back to the shorter one before it, but not the other way round:
  // "simple" stays undefined when only "common" exists.
  const simple = firstTranslation(info.new_tran) || undefined;
  const common = firstTranslation(info.tran_memo) || simple;
  const detailed = firstTranslation(info.whole_tran) || common;

  // Only the first spoken group is used, both for its part of speech and for its examples.
  const [spoken] = parsedList(asRecord(document.spoken).spoken);
  const { wordMean, examples } = asRecord(spoken);
  // The detailed text is split so that later senses count as well: "n. 篮子  v. 投篮" yields "n." and
  // "v.". The Set below removes repeats and keeps the first order, with the spoken part of speech
  // in front.
  const meanings = [simple, common, ...splitMeanings(detailed ?? '')];
  const partsOfSpeech = [plainText(asRecord(wordMean).character), ...meanings.map(extractPOS)];

  const vStatus = parsedRecord(info.v_status);
  const audioFileName = parsedRecord(info.audio_file_name);
  const audioUrls = buildWordAudioUrls({ wid: document.wid, word, vStatus, audioFileName });

  // Kept apart from its fields because its presence decides whether the record has syllables at
  // all. "ws" divides the spelling, which can break elsewhere than the phonetics: "bas-ket" beside
  // "ˈbɑː-skɪt".
  const split = safeParse(info.my_syllable);
  const { us, uk, ws } = asRecord(split);
  const syllablesOf = (variant: 'american' | 'british', phonetic: unknown) =>
    attachSplitAudioToSyllables({
      syllables: parseSyllableString(phonetic),
      variant,
      vStatus,
      audioFileName,
      syllablesBlock: document.syllables,
    });
  const syllables = split ? { british: syllablesOf('british', uk), american: syllablesOf('american', us) } : undefined;
  const phonics = phonicsOf(word, info.y_phonics);

  // The queue ends with the American recording of the whole word. Its syllable ranges come from
  // the spelling, since the positions of the phonics count letters.
  return {
    word,
    partsOfSpeech: [...new Set(partsOfSpeech.filter((pos) => pos !== null && pos !== ''))] as string[],
    phonetics: { british: slashed(info.uk), american: slashed(info.us) },
    audioUrls,
    translations: { simple, common, detailed },
    syllables,
    phonics,
    phonicsPlaybackQueue: buildPhonicsPlaybackQueue({
      phonics,
      syllables,
      syllableRanges: buildSyllableSpellingRanges(ws),
      wholeWordUrl: audioUrls.american,
    }),
    affixes: affixesOf(info.s_stemAffix),
    forms: {
      nouns: parsedList(info.s_exchange)
        .map((form) => stripTags(form).replace(/\s+/g, ' ').trim())
        .filter(Boolean),
      synonyms: [],
      antonyms: [],
    },
    collocations: parsedList(info.y_phrases).map(collocationOf),
    etymology: stripTags(info.y_story).trim() || undefined,
    mnemonic: stripTags(info.s_shortAssist) || undefined,
    exampleSentences: parsedList(info.y_sentences).slice(0, MOST_EXAMPLES).map(exampleOf),
    practicalSentences: asList(examples).map(spokenExampleOf),
  };
}
