// Import nothing here: the services run this file with Node.js, which can't resolve the app's import paths.

export type PhonicsEntry = { letters: string; phonetic: string; name: string };
/**
 * The order of the entries is the order in which they are written in the table's text.
 */
export type PhonicsGroup = { title: string; entries: PhonicsEntry[] };

/**
 * Groups find an entry by its `phonetic`, compared character by character, so it must be unique
 * within its table.
 */
export type PronunciationEntry = { phonetic: string; name: string };
/**
 * A closed list, so a misspelt tone in a group below fails the type check.
 */
type Tone = 'rose' | 'pink' | 'mint' | 'sky' | 'blue' | 'violet' | 'peach' | 'graphite';
/**
 * The `id` is unique only within one accent: both the British and the American sections have a
 * group "voiceless".
 */
export type PronunciationGroup = { id: string; title: string; tone: Tone; entries: PronunciationEntry[] };
export type PronunciationSection = { id: string; title: string; groups: PronunciationGroup[] };

/**
 * Trims first, because the tables begin with a line break, which would otherwise yield an empty
 * first item. Any run of blanks or line breaks separates items, so an item can't contain a blank
 * itself.
 */
const split = (text: string) => text.trim().split(/\s+/);

const phonicsEntry = (letters: string, phonetic: string, name: string): PhonicsEntry => ({ letters, phonetic, name });
const pronunciationEntry = (phonetic: string, name: string): PronunciationEntry => ({ phonetic, name });

/** Reads entries such as "A:æ:A6_A": letters, sound, name of the film. */
const phonicsGroup = (title: string, entries: string): PhonicsGroup => ({
  title,
  entries: split(entries).map((entry) => {
    // The length sign ː is a character of its own, not a colon, so "e:iː:A3_e" still splits into
    // e, iː and A3_e. A missing part becomes "", and a fourth part would be ignored.
    const [letters = '', phonetic = '', name = ''] = entry.split(':');
    return phonicsEntry(letters, phonetic, `${name}.mp4`);
  }),
});

/**
 * Letters may recur with another sound, as in "a:ə:A1_a" and "a:æ:A1_a1", so they can't serve as a
 * key. The film's name can: the test demands that no two entries share one. Where the letters have
 * several films, the names differ by a suffix, such as A3_ow and A3_ow1.
 */
export const PHONICS_GROUPS: readonly PhonicsGroup[] = [
  phonicsGroup(
    '26个字母',
    `
    A:æ:A6_A B:b:A6_B C:k:A6_C D:d:A6_D E:e:A6_E F:f:A6_F G:ɡ:A6_G H:h:A6_H I:ɪ:A6_I J:dʒ:A6_J K:k:A6_K L:l:A6_L
    M:m:A6_M N:n:A6_N O:ɒ:A6_O P:p:A6_P Q:kw:A6_Q R:r:A6_R S:s:A6_S T:t:A6_T U:ʌ:A6_U V:v:A6_V W:w:A6_W X:ks:A6_X
    Y:j:A6_Y Z:z:A6_Z`,
  ),
  phonicsGroup(
    '短元音',
    `
    a:ə:A1_a a:æ:A1_a1 e:ə:A1_e e:e:A1_e1 i:ə:A1_i i:ɪ:A1_i1 o:ɒ:A1_o u:ʊ:A1_u u:ʌ:A1_u1 u:ə:A1_u2 y:i:A1_y
    ad:æd:A1_ad ag:æg:A1_ag at:æt:A1_at am:æm:A1_am an:æn:A1_an ap:æp:A1_ap ea:e:A1_ea ed:ed:A1_ed en:en:A1_en
    et:et:A1_et ig:ɪɡ:A1_ig in:ɪn:A1_in ib:ɪb:A1_ib ip:ɪp:A1_ip id:ɪd:A1_id it:ɪt:A1_it ix:ɪks:A1_ix o-1:ʌ:A1_o-1
    o-2:ə:A1_o-2 oo:ʊ:A1_oo op:ɒp:A1_op ot:ɒt:A1_ot ub:ʌb:A1_ub up:ʌp:A1_up ud:ʌd:A1_ud um:ʌm:A1_um un:ʌn:A1_un
    ug:ʌɡ:A1_ug ut:ʌt:A1_ut`,
  ),
  phonicsGroup(
    '长元音',
    `
    a:eɪ:A3_a e:iː:A3_e i:aɪ:A3_i o:əʊ:A3_o u:juː:A3_u a_e:eɪ:A3_a_e i_e:aɪ:A3_i_e o_e:əʊ:A3_o_e u_e:juː:A3_u_e
    ai:eɪ:A3_ai ay:eɪ:A3_ay ee:iː:A3_ee ea:iː:A3_ea ey:iː:A3_ey ie:aɪ:A3_ie igh:aɪ:A3_igh y:aɪ:A3_y oa:əʊ:A3_oa
    ow:əʊ:A3_ow1 ew:juː:A3_ew ue:uː:A3_ue ui:uː:A3_ui oo:uː:A3_oo oar:ɔː(r):A3_oar`,
  ),
  phonicsGroup(
    '辅音字母组合',
    `
    bl:bl:A5_bl pl:pl:A5_pl cl:kl:A5_cl fl:fl:A5_fl gl:ɡl:A5_gl sl:sl:A5_sl br:br:A5_br cr:kr:A5_cr gr:ɡr:A5_gr
    fr:fr:A5_fr tr:tr:A4_tr dr:dr:A4_dr nd:nd:A5_nd nt:nt:A5_nt sm:sm:A5_sm sn:sn:A5_sn sw:sw:A5_sw str:str:A5_str
    sp:sp:A5_sp spl:spl:A5_spl spr:spr:A5_spr squ:skw:A5_squ st:st:A5_st st:s:A4_st sk:sk:A5_sk sc:sk:A5_sc
    sh:ʃ:A4_sh rh:r:A4_rh ph:f:A4_ph th:ð:A4_th th:θ:A4_th1 wh:w:A4_wh ch:tʃ:A4_ch tch:tʃ:A4_tch ck:k:A4_ck
    qu:kw:A5_qu mp:mp:A5_mp g:dʒ:A2_g`,
  ),
  phonicsGroup(
    '元音及辅音组合',
    `
    ar:ɑː(r):A3_ar ir:ɜː:A3_ir ur:ɜː:A3_ur er:ə(r):A1_er or:ə(r):A1_or or:ɔː:A3_or ce:s:A2_ce ve:v:A2_ve se:z:A2_se
    oi:ɔɪ:A3_oi oy:ɔɪ:A3_oy ou:aʊ:A3_ou ow:aʊ:A3_ow air:eə(r):A3_air are:eə(r):A3_are ear:eə(r):A3_ear1
    eer:ɪə(r):A3_eer ear:ɪə(r):A3_ear au:ɔː:A3_au aw:ɔː:A3_aw all:ɔːl:A5_all mb:m:A4_mb kn:n:A4_kn wr:r:A4_wr
    wa:wɔː:A5_wa sure:ʒə(r):A5_sure ture:tʃə(r):A5_ture tion:ʃn:A5_tion sion:ʒn:A5_sion ous:əs:A5_ous ful:fl:A5_ful
    ng:ŋ:A5_ng nk:ŋk:A5_nk lt:lt:A5_lt`,
  ),
];

/**
 * Like the phonics tables, but with two parts to an entry: "iː:bbc_3" becomes the phonetic iː with
 * the film bbc_3.mp4.
 */
const pronunciations = (entries: string): readonly PronunciationEntry[] =>
  split(entries).map((entry) => {
    const [phonetic = '', name = ''] = entry.split(':');
    return pronunciationEntry(phonetic, `${name}.mp4`);
  });

/**
 * The numbers don't follow the order of the entries, so a name can't be worked out from its place.
 * A phonetic added here must also be added to a group in the British sections, or the test fails.
 */
export const BRITISH_PRONUNCIATIONS = pronunciations(`
  iː:bbc_3 ɑː:bbc_7 ɔː:bbc_9 ɜː:bbc_11 uː:bbc_5 ʌ:bbc_6 ɒ:bbc_8 ə:bbc_10 ɪ:bbc_2 ʊ:bbc_4 e:bbc_12 æ:bbc_13
  eɪ:bbc_21 aɪ:bbc_16 ɔɪ:bbc_17 əʊ:bbc_18 aʊ:bbc_20 ɪə:bbc_14 eə:bbc_19 ʊə:bbc_15 p:bbc_23 b:bbc_24 t:bbc_25
  d:bbc_26 k:bbc_27 g:bbc_28 f:bbc_29 v:bbc_30 θ:bbc_31 ð:bbc_32 s:bbc_33 z:bbc_34 ʃ:bbc_35 ʒ:bbc_36 tʃ:bbc_37
  dʒ:bbc_38 m:bbc_39 n:bbc_40 ŋ:bbc_41 h:bbc_42 l:bbc_43 r:bbc_44 w:bbc_45 j:bbc_46`);

/**
 * The order here doesn't decide the order on the page, which comes from the groups: ɑr stands
 * among the V films but is shown with the complex vowels.
 */
export const AMERICAN_PRONUNCIATIONS = pronunciations(`
  p:C-1 b:C-2 t:C-3 d:C-4 tʃ:C-5 dʒ:C-6 k:C-7 g:C-8 f:C-9 v:C-10 θ:C-11 ð:C-12 s:C-13 z:C-14 ʃ:C-15 ʒ:C-16 h:C-17
  m:C-18 n:C-19 ŋ:C-20 l:C-21 r:C-22 w:C-23 j:C-24 eɪ:D-1 aɪ:D-2 ɔɪ:D-3 oʊ:D-4 aʊ:D-5 ɪr:D-6 ɛr:D-7 ʊr:D-8 ju:D-9
  ɑ:V-1 ɪ:V-2 i:V-3 ɛ:V-4 ɝ:V-5 æ:V-6 ɑr:V-7 ʌ:V-8 ɒ:V-9 ɔ:V-10 ʊ:V-11 u:V-12 ə:V-13 ɚ:V-14`);

/**
 * Binds a table first, so that the sections need to name only phonetics. The entries are the
 * table's own objects, in the order of `phonetics`: 'm n ŋ' in the British table gives bbc_39,
 * bbc_40 and bbc_41. A phonetic that isn't found is left out without an error. The letter g and
 * the phonetic sign ɡ are different characters, and these tables use g.
 */
const groupOf =
  (table: readonly PronunciationEntry[]) =>
  (id: string, title: string, tone: Tone, phonetics: string): PronunciationGroup => ({
    id,
    title,
    tone,
    entries: split(phonetics).flatMap((phonetic) => table.find((entry) => entry.phonetic === phonetic) ?? []),
  });

/**
 * Must stand below the tables and above the sections, since the module runs from top to bottom and
 * the sections call these at once.
 */
const britishGroup = groupOf(BRITISH_PRONUNCIATIONS);
const americanGroup = groupOf(AMERICAN_PRONUNCIATIONS);

/**
 * Spreads the 44 British entries over the groups, each entry once: 20 vowels and 24 consonants.
 */
export const BRITISH_PRONUNCIATION_SECTIONS: readonly PronunciationSection[] = [
  {
    id: 'vowels',
    title: '元音',
    groups: [
      britishGroup('long-vowels', '长元音', 'rose', 'iː ɑː ɔː ɜː uː'),
      britishGroup('short-vowels', '短元音', 'pink', 'ɪ ə ʌ ʊ ɒ e æ'),
      britishGroup('diphthongs', '双元音', 'mint', 'eɪ aɪ ɔɪ əʊ aʊ ɪə eə ʊə'),
    ],
  },
  {
    id: 'consonants',
    title: '辅音',
    groups: [
      britishGroup('voiceless', '清辅音', 'sky', 'p t k f θ s ʃ h tʃ'),
      britishGroup('voiced', '浊辅音', 'blue', 'b d g v ð z ʒ dʒ r'),
      britishGroup('nasals', '鼻音', 'violet', 'm n ŋ'),
      britishGroup('semivowels', '半元音', 'peach', 'w j'),
      britishGroup('lateral', '侧面近音', 'graphite', 'l'),
    ],
  },
];

/**
 * Holds 47 entries, 23 vowels and 24 consonants. The consonant groups name the same phonetics as
 * the British ones, but find other films, because they search the American table.
 */
export const AMERICAN_PRONUNCIATION_SECTIONS: readonly PronunciationSection[] = [
  {
    id: 'vowels',
    title: '元音',
    groups: [
      americanGroup('monophthongs', '单元音', 'pink', 'ɑ ɪ i ɛ ɝ æ ʌ ɒ ɔ ʊ u ə ɚ'),
      americanGroup('complex-vowels', '双元音与 R 控制音', 'mint', 'eɪ aɪ ɔɪ oʊ aʊ ɪr ɛr ʊr ju ɑr'),
    ],
  },
  {
    id: 'consonants',
    title: '辅音',
    groups: [
      americanGroup('voiceless', '清辅音', 'sky', 'p t k f θ s ʃ h tʃ'),
      americanGroup('voiced', '浊辅音', 'blue', 'b d g v ð z ʒ dʒ r'),
      americanGroup('nasals', '鼻音', 'violet', 'm n ŋ'),
      americanGroup('semivowels', '半元音', 'peach', 'w j'),
      americanGroup('lateral', '侧面近音', 'graphite', 'l'),
    ],
  },
];
