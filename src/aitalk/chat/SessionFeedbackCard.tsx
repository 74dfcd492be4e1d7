/*
 * Shows the feedback on a finished conversation. The raw feedback is first brought into one form
 * by `normalizeFeedback`, and the card then draws its overview and lists. Feedback marked as
 * caring changes the title and puts buttons for the helplines named in the overview on top.
 */
import { useMemo } from 'react';
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import type { SessionFeedback } from '../aiTalkApi';
import { useAiTalkStyles } from '../theme';
import { HelpNumbers } from './HelpNumbers';
import { hasContent, normalizeFeedback, type FeedbackList } from './feedbackRules';

/**
 * Sets the order and titles on screen. A list without items leaves no trace, because
 * `FeedbackSection` then returns null.
 */
const SECTIONS: readonly [FeedbackList, string][] = [
  ['strengths', '做得好的地方'],
  ['grammarIssues', '语法与互动问题'],
  ['vocabularySuggestions', '词汇与表达建议'],
  ['recommendedPractice', '推荐练习'],
  ['exampleReplies', '示例回复'],
];

export default function SessionFeedbackCard({
  feedback,
  hasUserMessages,
}: {
  feedback?: SessionFeedback;
  /**
   * Checked before the feedback itself: without a message from the learner the card says there is
   * nothing to sum up, even if feedback is given.
   */
  hasUserMessages: boolean;
}) {
  const s = useAiTalkStyles();
  // Null as long as there is no feedback. `hasContent` treats null and a record without any text
  // alike, so both show the waiting line.
  const record = useMemo(() => normalizeFeedback(feedback), [feedback]);
  return (
    <View style={s.sessionFeedbackCard}>
      <View style={s.sessionFeedbackHeader}>
        {!record?.isCaring && <Label style={s.sessionFeedbackIcon}>✦</Label>}
        <Label style={s.sessionFeedbackTitle}>{record?.isCaring ? '可以找谁帮忙' : 'AI助教反馈'}</Label>
      </View>
      {!hasUserMessages ? (
        <Label style={s.sessionFeedbackEmpty}>本轮练习已结束，暂无对话内容可总结。</Label>
      ) : hasContent(record) ? (
        <>
          {record.isCaring && <HelpNumbers text={record.overview} />}
          {record.overview !== '' && <Label style={s.sessionFeedbackOverview}>{record.overview}</Label>}
          {SECTIONS.map(([list, title]) => (
            <FeedbackSection key={list} title={title} items={record[list]} />
          ))}
        </>
      ) : (
        <Label style={s.sessionFeedbackLoading}>本轮练习已结束，正在生成练习反馈。</Label>
      )}
    </View>
  );
}

function FeedbackSection({ title, items }: { title: string; items: string[] }) {
  const s = useAiTalkStyles();
  if (!items.length) return null;
  return (
    <View style={s.sessionFeedbackSection}>
      <Label style={s.sessionFeedbackSectionTitle}>{title}</Label>
      {items.map((item, index) => (
        <View key={`${index}-${item}`} style={s.sessionFeedbackItem}>
          <Label style={s.sessionFeedbackBullet}>•</Label>
          <Label style={s.sessionFeedbackItemText}>{item}</Label>
        </View>
      ))}
    </View>
  );
}
