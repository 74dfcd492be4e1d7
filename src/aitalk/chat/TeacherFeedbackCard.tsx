/*
 * Draws the feedback on one sentence, with a part on speech and a part on wording. The wording
 * part has two forms: three ratings with a summary if `isRated` finds them, else a plain text.
 * While streaming, each text gets a position, and the position times a fixed step is the delay
 * before `StreamingText` begins to type it. The delays set when texts start, not when they end, so
 * a long text may still be growing when the next one begins.
 */
import { View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import type { SpeechFeedback, TeacherFeedback } from '../aiTalkApi';
import { FEEDBACK_WAITING, useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';
import { AssistantAudioButton } from './AssistantAudioButton';
import { isRated, type RatedFeedback } from './feedbackRules';
import { StreamingText } from './StreamingText';

const TEACHER_STEP_MS = 220;
const SPEECH_STEP_MS = 180;
/**
 * Position 2 starts after 2 × 220 = 440 ms. Without streaming the delay is 0, and `StreamingText`
 * shows the text at once anyway.
 */
const feedbackStreamDelay = (position: number, isStreaming: boolean) => (isStreaming ? position * TEACHER_STEP_MS : 0);

/**
 * A status other than `good` counts as the weaker result, with the `no` wording and the warning
 * style. The index of a row is also its position, so these three take 0 to 2; the positions 3 to 5
 * in `RatedSection` are written out and must move if a row is added.
 */
const RATINGS = [
  { field: 'sceneRelevance', label: '场景相关性', good: 'match', yes: '符合', no: '偏离' },
  { field: 'grammarAndSpelling', label: '语法与拼写', good: 'ok', yes: '无问题', no: '需注意' },
  { field: 'naturalness', label: '表达自然度', good: 'ok', yes: '自然', no: '可优化' },
] as const;

/**
 * Shared by the waiting card and the finished one, so the heading stays the same when one replaces
 * the other.
 */
function CardHead() {
  const s = useAiTalkStyles();
  return (
    <View style={s.teacherFeedbackHeader}>
      <Label style={s.teacherFeedbackIcon}>✦</Label>
      <Label style={s.teacherFeedbackTitle}>AI助教反馈</Label>
    </View>
  );
}

export function TeacherFeedbackLoadingCard() {
  const s = useAiTalkStyles();
  return (
    <View style={s.teacherFeedbackLoadingCard}>
      <CardHead />
      <View style={s.teacherFeedbackLoadingRow}>
        <Spinner size="small" color={FEEDBACK_WAITING} />
        <Label style={s.teacherFeedbackLoadingText}>正在分析…</Label>
      </View>
    </View>
  );
}

/**
 * At least one of the two parts should be given, as `LearnerLine` makes sure; with neither, just
 * the heading would be drawn.
 */
type FeedbackCardProps = { teacher?: TeacherFeedback; speech?: SpeechFeedback; isStreaming: boolean };

/** Feedback on one of the learner's sentences. */
export function TeacherFeedbackCard({ teacher, speech, isStreaming }: FeedbackCardProps) {
  const s = useAiTalkStyles();
  return (
    <View style={s.teacherFeedbackCard}>
      <CardHead />
      {speech && <SpeechFeedbackSection speech={speech} isStreaming={isStreaming} />}
      {speech && teacher && <View style={s.teacherFeedbackSectionDivider} />}
      {teacher && (
        <View style={s.teacherFeedbackSection}>
          <SectionHead icon="lightbulb-on-outline" title="表达建议" />
          {isRated(teacher) ? (
            <RatedSection feedback={teacher} isStreaming={isStreaming} />
          ) : (
            <UnratedSection feedback={teacher} isStreaming={isStreaming} />
          )}
        </View>
      )}
    </View>
  );
}

function SectionHead({ icon, title }: { icon: 'waveform' | 'lightbulb-on-outline'; title: string }) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  return (
    <View style={s.feedbackSectionHeader}>
      <Icon name={icon} size={16} color={accent} />
      <Label style={s.feedbackSectionTitle}>{title}</Label>
    </View>
  );
}

function SpeechFeedbackSection({ speech, isStreaming }: { speech: SpeechFeedback; isStreaming: boolean }) {
  const s = useAiTalkStyles();
  // An absent list of issues becomes an empty one, because its length is also needed for the delay
  // of the fluency text.
  const { overallFeedback, pronunciationIssues = [], fluency } = speech;
  // The overall text starts at once, the issues follow from position 1, and fluency comes after
  // the last issue. With two issues that makes 180, 360 and 540 ms. The count begins at 0 here and
  // in the wording part too, so both parts start typing together.
  const delay = (position: number) => (isStreaming ? position * SPEECH_STEP_MS : 0);
  return (
    <View style={s.speechFeedbackSection}>
      <SectionHead icon="waveform" title="口语表现" />
      {Boolean(overallFeedback) && (
        <StreamingText value={overallFeedback} isStreaming={isStreaming} style={s.speechFeedbackOverview} />
      )}
      {pronunciationIssues.length > 0 && (
        <View style={s.speechFeedbackIssues}>
          {pronunciationIssues.map(({ word, issue = '', suggestion = '' }, index) => (
            <View key={`${word}-${index}`} style={s.speechFeedbackIssue}>
              <Label style={s.speechFeedbackWord}>{word || '发音'}</Label>
              <StreamingText
                value={`${issue} ${suggestion}`.trim()}
                isStreaming={isStreaming}
                delayMs={delay(index + 1)}
                style={s.speechFeedbackIssueText}
              />
            </View>
          ))}
        </View>
      )}
      {Boolean(fluency?.feedback) && (
        <View style={s.speechFeedbackFluency}>
          <Label style={s.speechFeedbackFluencyLabel}>流利度</Label>
          <StreamingText
            value={fluency?.feedback}
            isStreaming={isStreaming}
            delayMs={delay(pronunciationIssues.length + 1)}
            style={s.speechFeedbackFluencyText}
          />
        </View>
      )}
    </View>
  );
}

/**
 * Needs feedback that passed `isRated`, since the ratings are read without checks for missing
 * ones.
 */
function RatedSection({ feedback, isStreaming }: { feedback: RatedFeedback; isStreaming: boolean }) {
  const s = useAiTalkStyles();
  // In rated feedback the suggested reply, its translation and its audio belong to the naturalness
  // rating; in unrated feedback the reply and translation lie at the top level. The reply takes
  // position 3 (660 ms), its translation 4 (880 ms) and the summary 5 (1100 ms). The summary keeps
  // that delay even when there is no reply to show.
  const { recommendedReply, recommendedReplyTranslation, audioUrl } = feedback.naturalness;
  return (
    <>
      <View style={s.teacherFeedbackRows}>
        {RATINGS.map(({ field, label, good, yes, no }, index) => {
          const { status, message } = feedback[field];
          // Each row has its own good value, `match` or `ok`, so the status can't be compared with
          // one constant.
          const isGood = status === good;
          return (
            <View key={field} style={s.teacherFeedbackRow}>
              <View style={s.teacherFeedbackMetricHeader}>
                <Label style={s.teacherFeedbackLabel}>{label}</Label>
                <View
                  style={[
                    s.teacherFeedbackStatus,
                    isGood ? s.teacherFeedbackStatusPositive : s.teacherFeedbackStatusWarning,
                  ]}
                >
                  <Label
                    style={[
                      s.teacherFeedbackStatusText,
                      isGood ? s.teacherFeedbackStatusTextPositive : s.teacherFeedbackStatusTextWarning,
                    ]}
                  >
                    {isGood ? yes : no}
                  </Label>
                </View>
              </View>
              <StreamingText
                value={message}
                isStreaming={isStreaming}
                delayMs={feedbackStreamDelay(index, isStreaming)}
                style={s.teacherFeedbackCompactText}
              />
            </View>
          );
        })}
      </View>
      {Boolean(recommendedReply) && (
        <Recommendation
          label="更自然说法"
          reply={recommendedReply}
          translation={recommendedReplyTranslation}
          audioUrl={audioUrl}
          position={3}
          isStreaming={isStreaming}
        />
      )}
      <View style={s.teacherFeedbackSummary}>
        <Label style={s.teacherFeedbackSummaryLabel}>综合建议</Label>
        <StreamingText
          value={feedback.summary}
          isStreaming={isStreaming}
          delayMs={feedbackStreamDelay(5, isStreaming)}
          style={s.teacherFeedbackText}
        />
      </View>
    </>
  );
}

/**
 * Takes over as soon as one of the four parts that `isRated` asks for is missing. The text starts
 * at once, the reply after 220 ms and its translation after 440 ms. No audio address is passed on,
 * so this form has no audio button.
 */
function UnratedSection({ feedback, isStreaming }: { feedback: TeacherFeedback; isStreaming: boolean }) {
  const s = useAiTalkStyles();
  return (
    <>
      <StreamingText value={feedback.feedback} isStreaming={isStreaming} style={s.teacherFeedbackText} />
      {Boolean(feedback.recommendedReply) && (
        <Recommendation
          label="更自然的说法"
          reply={feedback.recommendedReply}
          translation={feedback.recommendedReplyTranslation}
          position={1}
          isStreaming={isStreaming}
        />
      )}
    </>
  );
}

type RecommendationProps = {
  label: string;
  /**
   * Optional because the feedback types allow it to be absent; both callers draw the
   * recommendation just when there is a reply.
   */
  reply?: string;
  translation?: string;
  audioUrl?: string;
  /** The text's place in the order in which the card's texts appear. */
  position: number;
  isStreaming: boolean;
};

function Recommendation({ label, reply, translation, audioUrl, position, isStreaming }: RecommendationProps) {
  // The block takes up two positions, its own for the reply and the next one for the translation,
  // so whatever follows it should start at `position + 2`.
  const s = useAiTalkStyles();
  return (
    <View style={s.teacherRecommendation}>
      <View style={s.teacherRecommendationHeader}>
        <Label style={s.teacherRecommendationLabel}>{label}</Label>
        {Boolean(audioUrl) && (
          <View style={s.teacherRecommendationAudio}>
            <AssistantAudioButton audioUrl={audioUrl} />
          </View>
        )}
      </View>
      <StreamingText
        value={reply}
        isStreaming={isStreaming}
        delayMs={feedbackStreamDelay(position, isStreaming)}
        style={s.teacherRecommendationText}
      />
      {Boolean(translation) && (
        <StreamingText
          value={translation}
          isStreaming={isStreaming}
          delayMs={feedbackStreamDelay(position + 1, isStreaming)}
          style={s.teacherRecommendationTranslation}
        />
      )}
    </View>
  );
}
