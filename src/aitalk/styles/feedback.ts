/*
 * Sets the sizes and spacing of the feedback cards, their sections and their loading states. A few
 * shared pieces hold what several entries have in common; an entry takes a piece as it is, or
 * spreads it and adds its own values. There are no colours here: `styles/index.ts` merges them in
 * by entry name, so renaming an entry here also means renaming its colours there.
 */
import { StyleSheet } from 'react-native';

/**
 * The base of the three cards. `as const` keeps values such as 'stretch' as literal types, which
 * `StyleSheet.create` asks for; as plain strings they wouldn't compile. An entry that spreads this
 * must put its own values after it, as the session card does to get a gap of 14 instead of 12.
 */
const card = {
  alignSelf: 'stretch',
  gap: 12,
  padding: 14,
  borderRadius: 14,
  borderWidth: 1,
} as const;
/**
 * An icon beside its text. Three headers and the loading row share it, so a change here moves all
 * four.
 */
const head = { flexDirection: 'row', alignItems: 'center', gap: 6 } as const;
const mark = { fontSize: 15 } as const;
/**
 * For the titles of whole cards, one size above those of the sections inside.
 */
const headline = { fontSize: 14, fontWeight: '700' } as const;
/**
 * As large as `body`, so only the weight sets a label apart from its text.
 */
const title = { fontSize: 13, fontWeight: '700' } as const;
/**
 * Texts that share a row with a word, label or bullet add `flex: 1`, so that they wrap within the
 * width that is left.
 */
const body = { fontSize: 13, lineHeight: 20 } as const;

/** Styles of the feedback on a sentence, and on the whole conversation. */
export const feedbackStyles = StyleSheet.create({
  teacherFeedbackCard: card,
  teacherFeedbackHeader: head,
  teacherFeedbackIcon: mark,
  teacherFeedbackTitle: headline,
  speechFeedbackSection: { gap: 8, padding: 12, borderRadius: 12 },
  feedbackSectionHeader: head,
  feedbackSectionTitle: title,
  speechFeedbackOverview: body,
  speechFeedbackIssues: { gap: 8 },
  speechFeedbackIssue: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  speechFeedbackWord: {
    minWidth: 43,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 8,
    overflow: 'hidden',
    textAlign: 'center',
    fontSize: 13,
    fontWeight: '600',
  },
  speechFeedbackIssueText: { ...body, flex: 1 },
  speechFeedbackFluency: {
    flexDirection: 'row',
    gap: 10,
    paddingTop: 8,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  speechFeedbackFluencyLabel: title,
  speechFeedbackFluencyText: { ...body, flex: 1 },
  teacherFeedbackSectionDivider: { height: StyleSheet.hairlineWidth },
  teacherFeedbackSection: { gap: 10 },
  teacherFeedbackText: body,
  teacherFeedbackRows: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  teacherFeedbackRow: {
    flexGrow: 1,
    flexBasis: 176,
    minWidth: 176,
    gap: 6,
    padding: 10,
    borderRadius: 10,
  },
  teacherFeedbackMetricHeader: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 6 },
  teacherFeedbackLabel: title,
  teacherFeedbackStatus: { paddingHorizontal: 7, paddingVertical: 2, borderRadius: 8 },
  teacherFeedbackStatusText: { fontSize: 12, fontWeight: '600' },
  teacherFeedbackCompactText: { fontSize: 12, lineHeight: 18 },
  teacherRecommendation: { gap: 5, padding: 12, borderRadius: 12 },
  teacherRecommendationHeader: { flexDirection: 'row', alignItems: 'center' },
  teacherRecommendationAudio: { marginLeft: 'auto' },
  teacherRecommendationLabel: { fontSize: 12, fontWeight: '600' },
  teacherRecommendationText: { fontSize: 15, lineHeight: 22, fontWeight: '700' },
  teacherRecommendationTranslation: { fontSize: 13, lineHeight: 19 },
  teacherFeedbackSummary: {
    gap: 4,
    paddingTop: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  teacherFeedbackSummaryLabel: title,
  teacherFeedbackLoadingCard: { ...card, minHeight: 86 },
  teacherFeedbackLoadingRow: head,
  teacherFeedbackLoadingText: body,

  sessionFeedbackCard: { ...card, gap: 14 },
  sessionFeedbackHeader: head,
  sessionFeedbackIcon: mark,
  sessionFeedbackTitle: headline,
  sessionFeedbackOverview: { fontSize: 15, lineHeight: 23 },
  sessionFeedbackLoading: body,
  sessionFeedbackEmpty: body,
  sessionFeedbackSection: { gap: 6 },
  sessionFeedbackSectionTitle: title,
  sessionFeedbackItem: { flexDirection: 'row', gap: 7 },
  sessionFeedbackBullet: { ...body },
  sessionFeedbackItemText: { ...body, flex: 1 },
});
