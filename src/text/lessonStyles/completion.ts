import { StyleSheet } from 'react-native';
import { shape } from '@/app/theme/tokens';
import { centred, disc, lifted, palette, row } from './base';

const CARD_WIDTH = 400;

export const completionStyles = StyleSheet.create({
  completedBackground: { flex: 1, overflow: 'hidden' },
  decorCircle1: {
    ...disc(300),
    position: 'absolute',
    top: -100,
    left: -100,
    backgroundColor: palette.primaryContainer,
  },
  decorCircle2: {
    ...disc(200),
    position: 'absolute',
    top: 100,
    right: -50,
    backgroundColor: palette.tertiaryContainer,
  },
  decorCircle3: { ...disc(150), position: 'absolute', bottom: 50, left: 50, backgroundColor: palette.infoContainer },
  completedContent: { ...centred, zIndex: 1, flexGrow: 1, padding: 24 },

  achievementBadge: { ...lifted(8, 18), marginBottom: 20, borderRadius: 50 },
  badgeGradient: disc(100),
  starsContainer: { ...row, justifyContent: 'center', marginBottom: 16 },
  starIcon: { marginHorizontal: 4 },
  completedMainTitle: { fontSize: 36, fontWeight: 'bold', textAlign: 'center', color: palette.onSurface },
  completedSubTitle: { marginTop: 8, fontSize: 16, textAlign: 'center', color: palette.onSurfaceVariant },

  statsCard: {
    ...lifted(4, 16, 0.08),
    width: '100%',
    maxWidth: CARD_WIDTH,
    marginTop: 24,
    padding: 20,
    borderRadius: shape.modal,
    backgroundColor: palette.surface,
  },
  statsRow: { ...row, justifyContent: 'space-between' },
  statBox: { flex: 1, alignItems: 'center' },
  statIconBg: { ...disc(44), marginBottom: 8 },
  statValue: { fontSize: 28, fontWeight: 'bold', color: palette.onSurface },
  statLabel: { fontSize: 13, color: palette.onSurfaceVariant },
  statDivider: { width: 1, height: 60, backgroundColor: palette.outlineVariant },
  accuracySection: { marginTop: 20 },
  accuracyHeader: { ...row, justifyContent: 'space-between', marginBottom: 8 },
  accuracyLabel: { fontSize: 14, color: palette.onSurfaceVariant },
  accuracyValue: { fontSize: 16, fontWeight: 'bold', color: palette.onSurface },
  accuracyBarBg: { height: 10, borderRadius: 5, backgroundColor: palette.outlineVariant, overflow: 'hidden' },
  accuracyBarFill: { height: '100%', borderRadius: 5 },

  encourageBox: {
    ...row,
    justifyContent: 'center',
    gap: 8,
    maxWidth: CARD_WIDTH,
    marginTop: 16,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: shape.button,
    backgroundColor: palette.warningContainer,
  },
  encourageText: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: palette.onWarningContainer },

  completedButtons: { flexDirection: 'row', gap: 12, width: '100%', maxWidth: CARD_WIDTH, marginTop: 24 },
  secondaryButton: {
    ...centred,
    flex: 1,
    minHeight: 46,
    paddingHorizontal: 8,
    borderWidth: 2,
    borderColor: palette.primary,
    borderRadius: shape.button,
    backgroundColor: palette.surface,
  },
  secondaryButtonText: { fontSize: 14, fontWeight: '600', color: palette.primary },
});
