/*
 * Turns the path of a requested mp3 into a wish, which says what to speak and in which voice. The
 * folder part of the path picks a pattern, the pattern picks a finder, and the finder looks up the
 * text or phonetic in the library. A path that fits nothing, or an id that isn't found, gives
 * undefined. Two maps are built from the lessons when a path first needs them and are kept for
 * later calls.
 */
import { decodeFully, type Library } from '../content/library.ts';
import { sentenceId, spokenSentences } from '../content/lessons.ts';
import { phonemesOfSound } from './soundKeys.ts';
import { sayText } from './speak.ts';
import { soundWish, syllablesWish, textWish, voices, type VoiceName, type Wish } from './speech.ts';

/**
 * These are full-width brackets: "走（步行）" becomes "走".
 */
const NOTES_IN_BRACKETS = /（[^）]*）/g;

export type FindSpeech = (path: string) => Wish | undefined;

export function openSpokenFiles({ file, lexicon, sources }: Library): FindSpeech {
  let texts: Map<string, string> | undefined;
  let sentences: Map<string, string> | undefined;

  const say = (text: string, voice: VoiceName = 'aria') => sayText(text, voice, lexicon);

  /** Uses the dictionary entry's own phonetic, since words such as "record" have two. */
  function sayWord(id: string, voice: VoiceName): Wish | undefined {
    const entry = lexicon.findById(Number(id));
    if (!entry) return undefined;
    const words = entry.headword.split(' ');
    // The voice's accent is the name of the field that holds its phonetic.
    const phonetics = entry[voices[voice].accent].split(' ');
    // Words and phonetics are paired by position. Two words with one phonetic, such as "ice cream"
    // with "aɪskriːm", can't be paired, so the plain headword is said instead.
    if (words.length !== phonetics.length) return say(entry.headword, voice);
    return textWish(
      voice,
      words.map((text, i) => ({ text, phonetic: phonetics[i] })),
    );
  }

  function saySyllables(id: string, voice: VoiceName): Wish | undefined {
    const phonetic = lexicon.findById(Number(id))?.[voices[voice].accent];
    return phonetic ? syllablesWish(voice, phonetic) : undefined;
  }

  function sayMeaning(id: string): Wish | undefined {
    const [first] = lexicon.findById(Number(id))?.meanings ?? [];
    const text = first?.senses.join('，').replace(NOTES_IN_BRACKETS, '');
    // A meaning that consists of notes alone is empty by now and counts as not found.
    return text ? { kind: 'chinese', text } : undefined;
  }

  function sayExample(id: string): Wish | undefined {
    const document = file(`words/word_${id}.json`)?.body;
    if (!document) return undefined;
    // `y_sentences` is JSON text inside the JSON document, hence the second parse below.
    const { wordInfo } = JSON.parse(String(document)) as { wordInfo: { y_sentences: string } };
    const [example] = JSON.parse(wordInfo.y_sentences) as { sentence: string }[];
    return example && say(example.sentence.replace(/<[^>]+>/g, ''));
  }

  function saySentence(id: string): Wish | undefined {
    sentences ??= new Map(spokenSentences(sources).map((sentence) => [sentenceId(sentence), sentence.english]));
    const text = sentences.get(id);
    return text === undefined ? undefined : say(text);
  }

  /** A recording's name has no punctuation, so its text is looked up in our lessons: "dont" is said as "don't". */
  function sayName(name: string): Wish | undefined {
    // The rest of a cut blank goes before decoding, since "%2" is no complete escape.
    const text = nameOf(decodeFully(name.replace(CUT_BLANK, '')));
    texts ??= textsByName(sources);
    return say(texts.get(text) ?? text);
  }

  function saySound(number: string, voice: VoiceName): Wish | undefined {
    if (number === 'null') return { kind: 'silence' };
    const phonemes = phonemesOfSound(Number(number), voices[voice].accent);
    return phonemes && soundWish(voice, phonemes);
  }

  /** `voice` has the speed in percent, such as "aria_90". */
  function sayAtRate(text: string, voice: string): Wish | undefined {
    const [name, percent] = voice.split('_');
    const wish = say(text, name as VoiceName);
    // "aria_90" gives 100 / 90, about 1.11 times as long. The pattern admits 10 to 999, and the
    // limits keep the stretch between 0.5 and 2.
    const stretch = 100 / Math.min(200, Math.max(50, Number(percent)));
    return wish?.kind === 'text' ? { ...wish, stretch } : wish;
  }

  // The first group is handed on as the voice and the second as the id or text. Where the voice is
  // fixed, as in `(zg)`, the first group just keeps that order.
  const byFolder: [RegExp, (name: string, voice: string) => Wish | undefined][] = [
    [/^words_mp3_v2\/us\/(aria|alysa)_word\/(\d+)$/, (id, voice) => sayWord(id, voice as VoiceName)],
    [/^words_mp3_v2\/gb\/(ryan|scott)_word\/(\d+)$/, (id, voice) => sayWord(id, voice as VoiceName)],
    [/^words_mp3_v2\/us\/(aria|alysa)_split\/(\d+)$/, (id, voice) => saySyllables(id, voice as VoiceName)],
    [/^words_mp3_v2\/gb\/(ryan|scott)_split\/(\d+)$/, (id, voice) => saySyllables(id, voice as VoiceName)],
    [/^words_mp3_v2\/(zg)\/zg_(\d+)$/, sayMeaning],
    [/^phonic_audio\/(woman|man)\/(\d+|null)$/, (number, voice) => saySound(number, voice === 'man' ? 'ryan' : 'aria')],
    [/^(ex_sentence\/en_v1|word_sentence)\/(\d+)$/, sayExample],
    [/^(spoken_v1\/us_jane)\/(.+)$/, saySentence],
    [/^(transform_v1|fixed_phrase)\/(.+)$/, (text) => say(decodeFully(text))],
    [/^conversation\/((?:aria|alysa|ryan|scott)_\d{2,3})\/(.+)$/, (text, voice) => sayAtRate(decodeFully(text), voice)],
  ];

  return (path) => {
    const [, folder, name] = /^(app_media|web\/mp3\/english-mp3\/normal)\/(.+)\.mp3$/.exec(path) ?? [];
    if (!name) return undefined;
    if (folder !== 'app_media') return sayName(name);
    for (const [pattern, find] of byFolder) {
      const [, voice, rest] = pattern.exec(name) ?? [];
      if (rest) return find(rest, voice!);
    }
    return undefined;
  };
}

const LONGEST_NAME = 200;
/** What is left of a blank ("%20") where a long name was cut. */
const CUT_BLANK = /%2?$/;

/** Builds the name of a text's recording as the app does. */
function nameOf(text: string): string {
  const plain = text.replace(/[^A-Za-z0-9 ]/g, '').toLowerCase();
  // Blanks count as three characters when the name is cut, so "go home" takes 9 of the 200.
  const name = plain.split(' ').filter(Boolean).join('%20').slice(0, LONGEST_NAME);
  return name.replaceAll('%20', ' ').replace(CUT_BLANK, '');
}

function textsByName({ words, sentences }: Library['sources']): Map<string, string> {
  const texts = new Map<string, string>();
  const all = [
    ...words.flatMap(({ headword, forms, example, phrases }) => [
      headword,
      ...Object.values(forms).flat(),
      example.english,
      ...phrases.map(({ english }) => english),
    ]),
    ...sentences.flatMap(({ english, groups, steps, core }) => [
      english,
      ...[...groups, ...steps, ...core].map((part) => part.english),
    ]),
  ];
  // Headwords come before sentences, and the first text to take a name keeps it unless a later one
  // is spelled like it.
  for (const text of all) {
    const name = nameOf(text);
    // "We're" and "were" share a name: the text that is spelled like the name wins.
    if (!texts.has(name) || text.toLowerCase() === name) texts.set(name, text);
  }
  return texts;
}
