/*
 * Shows one sentence at a time in `SentenceStructureView`, chosen from samples or typed by hand.
 * Both ways of choosing replace the same state object, so the view below has a single source. The
 * samples cover two extremes: a sentence with data for each word, and one with no word data and an
 * empty translation.
 */
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { SafeAreaView } from '@/app/components/safeArea';
import { useAppTheme } from '@/app/theme/themes';
import { OptionChips } from '@/text/OptionChips';
import SentenceStructureView from './sentence/SentenceStructureView';

// A test page for developers, which learners never see.

const SENTENCES = [
  {
    label: '词语齐全',
    englishSentence: 'The basket is full of apples.',
    chineseSentence: '篮子里装满了苹果。',
    sentenceWordsData: [
      { text: 'The', phonetic: 'ðə', chinese: '这个', pos: '冠词', posColorKey: 'art.' },
      { text: 'basket', phonetic: 'ˈbæskɪt', chinese: '篮子', pos: '名词', posColorKey: 'n.' },
      { text: 'is', phonetic: 'ɪz', chinese: '是', pos: '动词', posColorKey: 'v.' },
      { text: 'full', phonetic: 'fʊl', chinese: '充满的', pos: '形容词', posColorKey: 'adj.' },
      { text: 'of', phonetic: 'əv', chinese: '……的', pos: '介词', posColorKey: 'prep.' },
      { text: 'apples.', phonetic: 'ˈæplz', chinese: '苹果', pos: '名词', posColorKey: 'n.' },
    ],
  },
  {
    label: '只有句子',
    englishSentence: "Don't underestimate the responsibilities of a well-known interpreter, Mr. Smith!",
    chineseSentence: '',
  },
];

export default function WordSpecimen() {
  const { colors, dark } = useAppTheme();
  // `label` is split off because it serves only the chips; the rest is spread into the view as
  // props. A typed sentence gets the label '', which matches no sample, so no chip's value equals
  // `selected`. As the whole object is replaced, word data of the sample shown before can't stay
  // behind with the new text.
  const [{ label, ...sentence }, setSentence] = useState(SENTENCES[0]!);
  return (
    <SafeAreaView style={{ backgroundColor: colors.background }}>
      <View style={styles.settings}>
        <OptionChips
          title="句子"
          options={SENTENCES.map((option) => ({ value: option.label, label: option.label }))}
          selected={label}
          onSelect={(chosen) => setSentence(SENTENCES.find((option) => option.label === chosen)!)}
          isDarkMode={dark}
        />
        <TextInput
          aria-label="自己的句子"
          placeholder="自己的句子，回车显示"
          onSubmitEditing={({ nativeEvent: { text } }) =>
            setSentence({ label: '', englishSentence: text, chineseSentence: '' })
          }
          style={[styles.field, { color: colors.onSurface, borderColor: colors.outline }]}
        />
      </View>
      <SentenceStructureView {...sentence} isDarkMode={dark} englishFontSize={36} />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  settings: { gap: 12, padding: 16 },
  field: { height: 44, paddingHorizontal: 12, borderWidth: 1, borderRadius: 10 },
});
