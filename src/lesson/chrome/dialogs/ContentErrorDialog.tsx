/*
 * Shows a form in which the learner ticks what is wrong with one item, adds an optional comment
 * and submits both. `ContentErrorDialog` works out the look and guards closing, while `ReportForm`
 * holds the ticks and the text as local state. On submit, that state is joined with the item's
 * details into one report for `onSubmit`. The caller owns `submitLoading`, which blocks closing
 * and a second submission while a report is on its way.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { LONGEST_MESSAGE } from '@/app/values/writtenText';
import { FormDialog, type FormDialogProps } from '@/dialogs/parts/FormDialog';
import { FormFrame } from '@/dialogs/parts/FormFrame';
import { FORM_ACCENT } from '@/dialogs/colors';
import { type FormDesign, letters, type Look, useLook } from '@/dialogs/parts/look';
import { TextBox } from '@/dialogs/parts/TextBox';
import type { Issue } from '@/dialogs/submissionApi';

/**
 * `key` is what goes into the report; `label` and `desc` are only shown and read out on the card.
 * The cards appear in this order.
 */
const ISSUES: readonly { key: Issue; label: string; desc: string }[] = [
  { key: 'pronunciation', label: '读音不对', desc: '没声音或发音有误' },
  { key: 'spelling', label: '单词写错', desc: '拼写或标点不对' },
  { key: 'meaning', label: '解释不准', desc: '意思不地道或不对' },
];

/**
 * What the caller must know about the item. In the report, `word` is sent as `english` and
 * `definition` as `translation`; the other three fields keep their names.
 */
export type ReportedItem = {
  bookId: string;
  unitTitle: string;
  wid: number | string;
  word: string;
  definition: string;
};

/**
 * `selected` lists the issues in the order they were ticked, not in the order of `ISSUES`. The
 * form doesn't submit it empty, but `comment` may be ''.
 */
type ContentErrorReport = Pick<ReportedItem, 'bookId' | 'unitTitle' | 'wid'> & {
  selected: Issue[];
  comment: string;
  english: string;
  translation: string;
};

/**
 * Measures of the form for `useLook`, whose result tells the parts below whether they are drawn as
 * a full page (`isPage`) and how to scale a length (`size`).
 */
const DESIGN: FormDesign = {
  width: 800,
  height: 756,
  margins: { width: 80, height: 24 },
  titleSize: 24,
  footerHeight: 100,
  submit: { width: 160, height: 48 },
  page: { headerBottom: 0, footerTop: 8 },
};

type ContentErrorDialogProps = FormDialogProps<ContentErrorReport> & { item: ReportedItem };

/** A form to report a mistake in the content; `useSubmission` sends the report. */
export function ContentErrorDialog({ item, ...props }: ContentErrorDialogProps) {
  const look = useLook(DESIGN);
  // Does nothing while a report is being sent. Both the dialog and the form get this guarded
  // version: it is passed after `{...props}`, so it replaces the caller's own `onClose`. Placed
  // before the spread, it would be overridden and the form could close in the middle of a
  // submission.
  const onClose = () => props.submitLoading || props.onClose();
  return (
    <FormDialog {...props} onClose={onClose} title="内容纠错" isPage={look.isPage} busyText="提交中...">
      <ReportForm {...props} onClose={onClose} item={item} look={look} />
    </FormDialog>
  );
}

type ReportFormProps = Omit<ContentErrorDialogProps, 'visible'> & { look: Look };

/**
 * Ticks and text live here rather than in the dialog, so they last as long as this component stays
 * mounted.
 */
function ReportForm({ look, item: shown, onClose, onSubmit, submitLoading = false }: ReportFormProps) {
  const { colors } = useAppTheme();
  // `useState` takes its argument on the first render only, so a later `item` prop changes neither
  // the texts shown nor the report sent.
  const [item] = useState(shown); // the lesson can go on behind the form
  const [selected, setSelected] = useState<Issue[]>([]);
  const [comment, setComment] = useState('');
  const { isPage, size } = look;
  // Takes out the two renamed fields; `place` keeps the rest, which is `bookId`, `unitTitle` and
  // `wid`, and is spread into the report as it is.
  const { word: english, definition: translation, ...place } = item;

  // Builds a new array each time, because React skips the update when it gets the same one back.
  // Ticking spelling and then meaning gives ['spelling', 'meaning']; pressing spelling again
  // leaves ['meaning'].
  const toggle = (issue: Issue) =>
    setSelected(selected.includes(issue) ? selected.filter((one) => one !== issue) : [...selected, issue]);
  const heading = (text: string) => (
    <Label style={[own.heading, letters(look, 14, 28), { color: colors.onSurface }]}>{text}</Label>
  );

  // Submitting needs at least one ticked issue; a comment alone isn't enough. `isBegun` is true as
  // soon as there is a tick or any text, and turns false during sending. Outside page mode the
  // column is at most `size(688)` wide and leaves 56 of the look's width free: a width of 600
  // allows no more than 544.
  return (
    <FormFrame
      look={look}
      title="内容纠错"
      cancelText={isPage ? '取消' : '先不改了'}
      submitText={submitLoading ? '提交中...' : '确认提交'}
      isSubmitDisabled={!selected.length || submitLoading}
      onClose={onClose}
      isBegun={(selected.length > 0 || comment !== '') && !submitLoading}
      onSubmit={() => onSubmit({ ...place, english, translation, selected, comment })}
    >
      <View
        style={
          isPage
            ? own.page
            : [own.column, { width: Math.min(size(688), look.width - 56), paddingVertical: size(12), gap: size(8) }]
        }
      >
        <Label style={[own.centred, letters(look, 14, 22), { color: colors.onSurfaceVariant }]}>
          感谢你的细心！我们会根据你的反馈尽快修正
        </Label>
        <View style={[own.item, { backgroundColor: colors.surfaceVariant, gap: size(12), padding: size(16) }]}>
          <Fact look={look} name="英文" text={english} />
          <Fact look={look} name="释义" text={translation} />
        </View>
        {heading('你觉得哪里需要改进？（可多选）')}
        <View style={[own.issues, { gap: isPage ? 8 : size(12) }]}>
          {ISSUES.map(({ key, ...issue }) => (
            <IssueCard key={key} {...issue} look={look} isTicked={selected.includes(key)} onPress={() => toggle(key)} />
          ))}
        </View>
        {heading('还有什么想说的？')}
        <TextBox
          look={look}
          label="补充说明"
          value={comment}
          onChangeText={setComment}
          placeholder="欢迎补充具体问题，帮助我们更快修正"
          maxLength={LONGEST_MESSAGE}
          multiline
          autoFocus={!isPage}
          height={isPage ? 184 : 160}
          radius={8}
        />
        <Label style={[own.limit, letters(look, 12, 18), { color: colors.onSurfaceVariant }]}>
          {`${LONGEST_MESSAGE}字${isPage ? '符' : ''}`}
        </Label>
      </View>
    </FormFrame>
  );
}

/**
 * A long text is cut to one line here, yet the report carries it in full, since that is built from
 * the item and not from what is displayed.
 */
function Fact({ look, name, text }: { look: Look; name: string; text: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={own.fact}>
      <Label style={[own.badge, letters(look, 13, 22), { color: FORM_ACCENT, backgroundColor: colors.surface }]}>
        {name}
      </Label>
      <Label
        numberOfLines={1}
        style={[own.grow, letters(look, look.isPage ? 16 : 18, 26), { color: colors.onSurface }]}
      >
        {text}
      </Label>
    </View>
  );
}

type IssueCardProps = { look: Look; label: string; desc: string; isTicked: boolean; onPress: () => void };

function IssueCard({ look, label, desc, isTicked, onPress }: IssueCardProps) {
  const { colors } = useAppTheme();
  const { isPage, size } = look;
  const ink = isTicked ? ON_MAIN : colors.onSurface;
  // Made once and placed in one of two spots: beside the title in the dialog, or at the foot of
  // the card in page mode.
  const mark = (
    <Icon
      name={isTicked ? 'check-circle' : 'circle-outline'}
      size={isPage ? 18 : size(18)}
      color={isTicked ? ink : colors.outline}
    />
  );
  // The label joins title and description, so a screen reader announces the card as a single
  // checkbox.
  return (
    <Pressable
      role="checkbox"
      aria-checked={isTicked}
      aria-label={`${label}，${desc}`}
      onPress={onPress}
      style={whenPressed([
        own.issue,
        isPage ? own.pageIssue : { minHeight: size(64), padding: size(12) },
        isTicked
          ? { backgroundColor: FORM_ACCENT, borderColor: FORM_ACCENT }
          : { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
      ])}
    >
      <View style={own.issueTitle}>
        <Label style={[own.bold, letters(look, 14, 20), { color: ink }]}>{label}</Label>
        {isPage ? null : mark}
      </View>
      <Label style={[letters(look, 12, 17), { color: isTicked ? ink : colors.onSurfaceVariant }]}>{desc}</Label>
      {isPage ? <View style={own.pageMark}>{mark}</View> : null}
    </Pressable>
  );
}

/**
 * The issue cards start from a basis of 80 and grow to share the row. Three of them with gaps of 8
 * need 256; on anything narrower the last one wraps. The automatic top margin of `pageMark` pushes
 * the marks to the bottom, so they line up in cards of equal height.
 */
const own = StyleSheet.create({
  page: { paddingHorizontal: 20, paddingTop: 14, paddingBottom: 20, gap: 10 },
  column: { alignSelf: 'center' },
  centred: { textAlign: 'center' },
  item: { borderRadius: 8 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  badge: { paddingHorizontal: 10, borderRadius: 6, overflow: 'hidden', fontWeight: '600' },
  grow: { flex: 1 },
  heading: { marginTop: 6, fontWeight: '600' },
  issues: { flexDirection: 'row', flexWrap: 'wrap' },
  issue: { flexGrow: 1, flexBasis: 80, borderWidth: 1, borderRadius: 8, gap: 2 },
  pageIssue: { padding: 10 },
  issueTitle: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  pageMark: { marginTop: 'auto', paddingTop: 6, alignItems: 'center' },
  bold: { fontWeight: 'bold' },
  limit: { textAlign: 'right' },
});
