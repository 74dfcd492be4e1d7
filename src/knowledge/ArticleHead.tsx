/*
 * Draws the card at the top of an article: summary, tags, cover picture and learning goals,
 * leaving out the parts that have no content. The summary and the goals hand their layout events
 * to the handlers that place returns, which ties them to the section ids 'overview' and 'goals'.
 * The cover keeps its own loading state, so a slow or failed picture doesn't hold up the rest of
 * the card.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { Picture } from '@/platform/picture';
import { ACCENT, GOAL_SIGN } from './colors';
import type { KnowledgeArticleDocument } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';
import { type PlaceSection, SECTION_LABELS } from './useSectionSpy';

/**
 * Goals past the third are dropped, and nothing on the card says that there are more.
 */
const MOST_GOALS = 3;

type ArticleHeadProps = { document: KnowledgeArticleDocument; place: PlaceSection };

export function ArticleHead({ document, place }: ArticleHeadProps) {
  const { card, tint, quiet, title, text, soft } = useKnowledgeLook();
  const { summary, goals, coverAddress, explanations, examples } = document;
  // An empty list yields the number 0 here, which filter(Boolean) removes below. With 12
  // practices, no explanations and 5 examples the counts shown are "12 练习" and "5 例句". The
  // practice count is always text, so "0 练习" does stay.
  const tags = [
    document.level || '未标级',
    document.category || '知识库',
    `${document.shownExerciseCount} 练习`,
    explanations.length && `${explanations.length} 解析`,
    examples.length && `${examples.length} 例句`,
  ];
  // The address is also the key of Cover, so another picture mounts a new Cover that starts again
  // at 'idle'; without it the status of the last picture would carry over.
  return (
    <View style={[card, styles.card]}>
      {summary ? (
        <View onLayout={place('overview')} style={[styles.overview, { backgroundColor: tint }]}>
          <Label role="heading" style={[styles.heading, title]}>
            {SECTION_LABELS.overview}
          </Label>
          <Label style={[styles.text, text]}>{summary}</Label>
        </View>
      ) : null}
      <View style={styles.tags}>
        {tags.filter(Boolean).map((tag) => (
          <Label key={String(tag)} style={[styles.tag, soft, { backgroundColor: quiet }]}>
            {tag}
          </Label>
        ))}
      </View>
      {coverAddress ? <Cover key={coverAddress} address={coverAddress} /> : null}
      {goals.length ? (
        <View onLayout={place('goals')} style={styles.goals}>
          <Label role="heading" style={[styles.heading, title]}>
            {SECTION_LABELS.goals}
          </Label>
          {goals.slice(0, MOST_GOALS).map((goal) => (
            <View key={goal} style={styles.goal}>
              <View style={styles.check}>
                <Icon name="check" size={14} color={GOAL_SIGN.sign} />
              </View>
              <Label style={[styles.text, styles.growing, text]}>{goal}</Label>
            </View>
          ))}
        </View>
      ) : null}
    </View>
  );
}

/**
 * Shows a placeholder until the picture reports its end. The box has its 16:9 shape from the
 * start, so the content below doesn't jump when the picture arrives.
 */
function Cover({ address }: { address: string }) {
  const { quiet, soft, colors } = useKnowledgeLook();
  // Goes from 'idle' to 'loaded' or 'error' through the picture's own callbacks.
  const [status, setStatus] = useState<'idle' | 'loaded' | 'error'>('idle');
  // The picture has to be mounted while it loads, or onLoad would never come; until then it lies
  // over the spinner with opacity 0. After an error it is unmounted, and an icon and a text take
  // its place.
  return (
    <View style={[styles.cover, { backgroundColor: quiet }]}>
      {status === 'error' ? <Icon name="image-off-outline" size={32} color={colors.onSurfaceVariant} /> : null}
      {status === 'idle' ? <Spinner color={ACCENT} /> : null}
      {status === 'loaded' ? null : (
        <Label style={[styles.coverText, soft]}>{status === 'idle' ? '图片加载中...' : '图片加载失败'}</Label>
      )}
      {status === 'error' ? null : (
        <View style={[StyleSheet.absoluteFill, { opacity: status === 'loaded' ? 1 : 0 }]}>
          <Picture
            source={{ uri: address }}
            fit="cover"
            onLoad={() => setStatus('loaded')}
            onError={() => setStatus('error')}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 14 },
  overview: { borderRadius: 12, padding: 14, gap: 6 },
  heading: { fontSize: 16, lineHeight: 23 },
  text: { fontSize: 15, lineHeight: 24 },
  growing: { flex: 1 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tag: { fontSize: 12, lineHeight: 18, paddingHorizontal: 10, paddingVertical: 3, borderRadius: 9, overflow: 'hidden' },
  cover: {
    width: '100%',
    aspectRatio: 16 / 9,
    borderRadius: 12,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  coverText: { fontSize: 13 },
  goals: { gap: 10 },
  goal: { flexDirection: 'row', gap: 10 },
  check: {
    width: 22,
    height: 22,
    marginTop: 1,
    borderRadius: 11,
    backgroundColor: GOAL_SIGN.ground,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
