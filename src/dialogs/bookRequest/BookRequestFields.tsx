import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { LONGEST_MESSAGE } from '@/app/values/writtenText';
import { FORM_ACCENT, FORM_MISTAKE, useFormColors } from '../colors';
import { letters, type Look } from '../parts/look';
import { TextBox } from '../parts/TextBox';
import type { AddBookFormResult, SlotKey } from '../submissions';
import { PictureSlot } from './PictureSlot';
import { slots } from './slots';
import type { BookRequestForm } from './useBookRequestForm';

const TYPES: readonly { key: AddBookFormResult['resourceType']; label: string }[] = [
  { key: 'hasResource', label: '我有完整资源' },
  { key: 'needCollect', label: '我没资源，求收录' },
];

const NOTES = [
  '资料越详尽，系统评估及上线速度越快。',
  '资料不完整的需求将暂不处理。',
  '优质资源贡献者可获得相应奖励。',
];

type BookRequestFieldsProps = {
  look: Look;
  request: BookRequestForm;
  onPreview: (slot: SlotKey) => void;
  /** Reports where the fields for this kind of request begin, for scrolling there. */
  onDetailsLayout: (top: number) => void;
};

export function BookRequestFields({ look, request, onPreview, onDetailsLayout }: BookRequestFieldsProps) {
  const { form, marks } = request;
  const { isPage, size } = look;
  return (
    <View style={isPage ? styles.page : { paddingHorizontal: size(40), paddingVertical: size(24), gap: size(22) }}>
      <Field look={look} label="资源/教材名称" isRequired isMarked={Boolean(marks.resourceName)}>
        <TextBox
          look={look}
          label="资源/教材名称"
          mark={marks.resourceName}
          value={form.resourceName}
          onChangeText={request.setResourceName}
          placeholder="请准确填写，例如：雅思核心词汇、人教版初二英语上册"
          maxLength={LONGEST_MESSAGE}
          isMain={isPage}
          height={isPage ? 50 : 60}
        />
      </Field>
      <Field look={look} label={isPage ? '资源状态' : '资源情况'} isRequired>
        <TypeTabs look={look} selected={form.resourceType} onSelect={request.setResourceType} />
      </Field>
      <View onLayout={({ nativeEvent }) => onDetailsLayout(nativeEvent.layout.y)}>
        {form.resourceType === 'hasResource' ? (
          <LinkPanel look={look} request={request} />
        ) : (
          <CollectPanel look={look} request={request} onPreview={onPreview} />
        )}
      </View>
      <Field look={look} label="需求补充">
        <TextBox
          look={look}
          label="需求补充"
          value={form.extraNeeds}
          onChangeText={request.setExtraNeeds}
          placeholder="例如：零基础起步、备考人群、职场提升..."
          maxLength={LONGEST_MESSAGE}
          multiline
          height={isPage ? 88 : 108}
        />
      </Field>
      <Notes look={look} />
    </View>
  );
}

type FieldProps = { look: Look; label: string; isRequired?: boolean; isMarked?: boolean; children: ReactNode };

function Field({ look, label, isRequired = false, isMarked = false, children }: FieldProps) {
  const { colors } = useAppTheme();
  const { isPage, size } = look;
  return (
    <View style={{ gap: isPage ? 12 : size(10) }}>
      <View style={styles.row}>
        <Text
          allowFontScaling={false}
          style={[
            styles.label,
            letters(look, isPage ? 16 : 14, 24),
            { color: isMarked ? FORM_MISTAKE : colors.onSurface },
          ]}
        >
          {label}
          {isRequired ? <Text style={styles.required}> *</Text> : null}
        </Text>
        {/* Not everybody tells red from black. */}
        {isMarked ? <Icon name="alert-circle-outline" size={look.text(16)} color={FORM_MISTAKE} /> : null}
      </View>
      {children}
    </View>
  );
}

type TypeTabsProps = {
  look: Look;
  selected: AddBookFormResult['resourceType'];
  onSelect: (type: AddBookFormResult['resourceType']) => void;
};

function TypeTabs({ look, selected, onSelect }: TypeTabsProps) {
  const { colors } = useAppTheme();
  const { isPage, size } = look;
  return (
    <View
      role="radiogroup"
      aria-label="资源情况"
      style={[
        styles.tabs,
        { height: size(isPage ? 70 : 48), borderRadius: size(12), borderColor: colors.outlineVariant },
      ]}
    >
      {TYPES.map(({ key, label }) => (
        <Pressable
          key={key}
          role="radio"
          aria-checked={key === selected}
          onPress={() => onSelect(key)}
          style={whenPressed([styles.tab, key === selected && styles.selectedTab])}
        >
          <Text
            allowFontScaling={false}
            numberOfLines={1}
            style={[
              letters(look, isPage ? 15 : 16, 22),
              key === selected ? styles.selectedTabText : { color: colors.onSurfaceVariant },
            ]}
          >
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

function LinkPanel({ look, request }: { look: Look; request: BookRequestForm }) {
  const { netdiskUrl: mark } = request.marks;
  return (
    <Panel look={look} isMarked={Boolean(mark)}>
      <Field look={look} label="网盘链接" isRequired isMarked={Boolean(mark)}>
        <TextBox
          look={look}
          label="网盘链接"
          mark={mark}
          value={request.form.netdiskUrl}
          onChangeText={request.setNetdiskUrl}
          placeholder={look.isPage ? '请输入网盘地址及提取码，请确保链接长期有效' : '请输入网盘链接（包含提取码）'}
          multiline
          height={look.isPage ? 142 : 82}
        />
      </Field>
    </Panel>
  );
}

type CollectPanelProps = Pick<BookRequestFieldsProps, 'look' | 'request' | 'onPreview'>;

function CollectPanel({ look, request, onPreview }: CollectPanelProps) {
  const { isPage } = look;
  const { cover, back } = request.marks;
  const pictures = slots.map((slot) => (
    <PictureSlot
      key={slot.key}
      look={look}
      slot={slot}
      picture={request.form.uploadedFiles[slot.key]}
      mark={request.marks[slot.key]}
      onPick={() => void request.pickPicture(slot)}
      onPreview={() => onPreview(slot.key)}
    />
  ));
  return (
    // In a dialog, the padding makes the ISBN field as wide as the three pictures.
    <Panel look={look} sidePadding={isPage ? 16 : 62}>
      <Field look={look} label="ISBN 码">
        <TextBox
          look={look}
          label="ISBN 码"
          value={request.form.isbnCode}
          onChangeText={request.setIsbnCode}
          placeholder={
            isPage
              ? '请输入教材 ISBN 码（一般在书籍背面右下角）'
              : '请输入教材的 ISBN 码（一般在书籍背面，条形码下的一串数字）'
          }
          inputMode="numeric"
          height={isPage ? 64 : 60}
        />
      </Field>
      <Field look={look} label="上传辞书图片" isMarked={Boolean(cover || back)}>
        {isPage ? (
          <ScrollView
            horizontal
            keyboardShouldPersistTaps="handled"
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.strip}
          >
            {pictures}
          </ScrollView>
        ) : (
          <View style={[styles.slots, { gap: look.size(14) }]}>{pictures}</View>
        )}
      </Field>
    </Panel>
  );
}

type PanelProps = { look: Look; isMarked?: boolean; sidePadding?: number; children: ReactNode };

function Panel({ look, isMarked = false, sidePadding = 16, children }: PanelProps) {
  const { colors } = useAppTheme();
  const { isPage, size } = look;
  return (
    <View
      style={[
        styles.panel,
        { borderRadius: size(12), paddingVertical: size(16), paddingHorizontal: size(sidePadding) },
        { gap: isPage ? 24 : size(16) },
        { borderColor: isMarked ? FORM_MISTAKE : colors.outlineVariant },
      ]}
    >
      {children}
    </View>
  );
}

function Notes({ look }: { look: Look }) {
  const { colors } = useAppTheme();
  const { notes } = useFormColors();
  const { isPage, size } = look;
  const text = [letters(look, isPage ? 14 : 12, 22), { color: colors.onSurfaceVariant }];
  return (
    <View style={[styles.notes, { borderRadius: size(12), padding: size(16), backgroundColor: notes }]}>
      <View style={[styles.row, { gap: 6 }]}>
        <Icon name="alert-circle-outline" size={look.text(isPage ? 20 : 16)} color={FORM_ACCENT} />
        <Text style={[styles.label, letters(look, isPage ? 16 : 14, 22), { color: colors.onSurface }]}>提交须知</Text>
      </View>
      {NOTES.map((note) => (
        <View key={note} style={[styles.row, styles.note]}>
          <Text style={[text, { color: FORM_ACCENT }]}>•</Text>
          <Text style={[styles.noteText, text]}>{isPage ? note.replace('。', '') : note}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: 32, paddingTop: 28, paddingBottom: 32, gap: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { fontWeight: '700' },
  required: { color: FORM_MISTAKE },
  tabs: { flexDirection: 'row', borderWidth: 1, overflow: 'hidden' },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  selectedTab: { backgroundColor: FORM_ACCENT },
  selectedTabText: { color: ON_MAIN, fontWeight: '700' },
  panel: { borderWidth: 1 },
  slots: { flexDirection: 'row', justifyContent: 'center' },
  strip: { gap: 24 },
  notes: { gap: 4 },
  note: { alignItems: 'flex-start', gap: 8 },
  noteText: { flex: 1 },
});
