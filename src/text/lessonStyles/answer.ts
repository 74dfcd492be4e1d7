import { StyleSheet } from 'react-native';
import { shape } from '@/app/theme/tokens';
import {
  POS_BADGE_PADDING_HORIZONTAL,
  POS_BADGE_PADDING_VERTICAL,
  SYNTAX_CHUNK_COLUMN_GAP,
  SYNTAX_CHUNK_ROW_GAP,
} from '../fontFit';
import { centred, disc, lifted, MONOSPACE, palette, row } from './base';

// What a lesson card tells: the meaning, the answer with its sentence structure, the hints and the word's picture.
// Sizes that follow the learner's level are laid over these by the views.

const syntaxText = { fontWeight: '400', textAlign: 'center' } as const;

/** The hint lies above whatever else the app may show. */
const TOPMOST = 2147483647;

const above = (level: number) => ({ zIndex: level, elevation: level });

export const answerStyles = StyleSheet.create({
  meaningSection: { ...centred, width: '100%' },
  chineseText: { fontSize: 32, fontWeight: 'bold', textAlign: 'center', color: palette.onSurface },
  phoneticText: {
    marginBottom: 16,
    fontFamily: MONOSPACE,
    fontSize: 18,
    textAlign: 'center',
    color: palette.onSurfaceVariant,
  },
  answerSection: { ...centred, width: '100%' },
  englishAnswer: { fontWeight: 'bold', textAlign: 'center', color: palette.onSurface },
  correctText: { color: palette.primary },
  incorrectText: { color: palette.error },

  sentenceSyntaxContainer: { alignItems: 'center', width: '100%' },
  syntaxChunksRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    justifyContent: 'center',
    rowGap: SYNTAX_CHUNK_ROW_GAP,
    columnGap: SYNTAX_CHUNK_COLUMN_GAP,
    width: '100%',
  },
  syntaxChunkItem: { alignItems: 'center', maxWidth: '100%' },
  posBadgesRow: { ...row, flexWrap: 'nowrap', justifyContent: 'center', gap: 6 },
  posBadge: {
    ...centred,
    minWidth: 28,
    paddingHorizontal: POS_BADGE_PADDING_HORIZONTAL,
    paddingVertical: POS_BADGE_PADDING_VERTICAL,
    borderWidth: 1,
    borderColor: palette.outlineVariant,
    borderRadius: 4,
  },
  posBadgeText: { ...syntaxText, fontSize: 12, color: palette.onSurfaceVariant },
  syntaxWordBlock: { ...centred, gap: 10, minWidth: 32, maxWidth: '100%', borderRadius: 8 },
  syntaxWordText: { ...syntaxText, color: palette.onSurface },
  syntaxPhoneticText: { ...syntaxText, flexShrink: 1, fontFamily: MONOSPACE, color: palette.onSurfaceVariant },
  syntaxMeaningText: { ...syntaxText, flexShrink: 1, color: palette.onSurfaceVariant },
  syntaxRoleText: { ...syntaxText, flexShrink: 0, marginTop: 6, color: palette.onSurfaceVariant },

  answerHintPortalLayer: {
    ...StyleSheet.absoluteFill,
    ...above(TOPMOST - 1),
    alignItems: 'center',
    justifyContent: 'flex-start',
    pointerEvents: 'box-none',
  },
  answerHintFloating: {
    ...row,
    ...lifted(5, 14),
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.outlineVariant,
    borderRadius: shape.card,
    backgroundColor: palette.surface,
  },
  answerHintFloatingTop: { ...above(TOPMOST), width: 'auto' },
  answerHintFloatingText: {
    flexShrink: 1,
    fontSize: 35,
    fontWeight: '600',
    lineHeight: 47,
    letterSpacing: 0,
    textAlign: 'center',
    color: palette.primary,
  },
  answerHintCloseBtn: { ...disc(18), flexShrink: 0, opacity: 0.72 },
  answerHintSwitchBtn: { ...disc(18), flexShrink: 0, opacity: 0.72 },
  answerHintSyntaxContainer: { flexShrink: 1, maxWidth: '100%' },
  answerHintSyntaxChunksRow: { rowGap: 10, columnGap: 6 },

  sideAnswerCard: {
    ...lifted(8, 16),
    justifyContent: 'center',
    width: 170,
    minHeight: 120,
    maxHeight: 320,
    paddingHorizontal: 10,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: palette.outlineVariant,
    borderTopRightRadius: 12,
    borderBottomRightRadius: 12,
    backgroundColor: palette.surface,
  },
  sideAnswerText: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: palette.onSurface },

  imageContainer: { alignSelf: 'center', width: '100%', maxWidth: 180, aspectRatio: 4 / 3, overflow: 'hidden' },
  wordImage: { width: '100%', height: '100%' },
});
