/*
 * Renders the middle of the lobby: a hero with the start button and featured scenes, then the
 * action error, the caller's children, the practice progress and a strip of benefits.
 * SceneSelector first settles whether there is anything to show, with a spinner, a load failure or
 * an empty notice in place of the content. It then measures its own width and passes the resulting
 * size flags down, so the parts agree on one layout. Starting a conversation is left to the
 * callbacks from the caller; the only state held here is the measured width.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Image, ScrollView, View } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Spinner } from '@/app/components/Spinner';
import { useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import type { Coach, Scene, SceneCategory } from '../aiTalkApi';
import { getRoleAvatar } from '../coachPictures';
import type { Usage } from '../practice/practiceTime';
import { Press } from '../Press';
import { HERO_GROUND, SCENE_ICON_COLORS, useIconColors, WAITING } from '../styles/colors';
import { useAiTalkStyles } from '../theme';
import { expectedWidth } from '../widths';
import { PracticeProgress } from './PracticeProgress';

/**
 * The props that SceneSelector doesn't take out by name travel on to Welcome as one group, so a
 * prop added here reaches Welcome unless it is named there.
 */
type SceneSelectorProps = {
  categories: SceneCategory[];
  isLoading: boolean;
  /**
   * An empty string means that loading didn't fail. Any other text becomes the title of the
   * failure notice.
   */
  loadError: string;
  onRetryLoad(): unknown;
  /**
   * Zero counts as no coach and disables the start button.
   */
  selectedRoleId: number;
  activeRole?: Coach;
  onSelectScene(sceneId: Scene['sceneId']): unknown;
  onStart(): unknown;
  isCreating: boolean;
  /**
   * Unlike loadError, this leaves the scenes in place and appears as a line among them. Empty
   * means no error.
   */
  actionError: string;
  compact: boolean;
  usage: Usage;
  /** Shown below the scenes, and scrolls with them. */
  children?: React.ReactNode;
};

/**
 * From this width (px) of the measured content, the hero has room for the coach's picture beside
 * the text.
 */
const LEAST_WIDTH_WITH_PICTURE = 760;
/**
 * Below this width (px), the scene cards show names without descriptions. Between the two limits,
 * at 700 for example, there are descriptions but no picture.
 */
const LEAST_WIDTH_WITH_DESCRIPTIONS = 640;
/** In lower windows (px), the hint would push the scenes' names off the screen. */
const LEAST_HEIGHT_WITH_HINT = 720;

/** The invisible word joiner keeps 对话 together at the end of a line. */
const WHOLE_WORD = '对\u2060话';

/** The middle of the lobby, between the side panels. */
export default function SceneSelector({
  isLoading,
  loadError,
  onRetryLoad,
  actionError,
  compact,
  usage,
  children,
  ...hero
}: SceneSelectorProps) {
  const s = useAiTalkStyles();
  const window = useWindow();
  const [measured, setWidth] = useState(0);
  // Before the first layout the measured width is 0, so an estimate from the window's width stands
  // in. This lets the first render choose a layout close to the final one.
  const width = measured || expectedWidth(window.width);
  const isSmall = width < LEAST_WIDTH_WITH_DESCRIPTIONS;
  // These three checks come after the hooks, because React needs the same hooks in the same order
  // on each render. Their own order matters too: while loading or after a failure the categories
  // may be empty, and that must not be reported as having no scenes.
  if (isLoading) {
    return (
      <View style={s.centerState}>
        <Spinner size="large" color={WAITING} />
        <Label style={s.centerStateText}>正在加载对话场景…</Label>
      </View>
    );
  }
  if (loadError) {
    return <LoadFailure title={loadError} onRetry={onRetryLoad} />;
  }
  if (!hero.categories.length) return <Empty title="暂无可用对话场景" />;
  return (
    <ScrollView style={s.topicCard} contentContainerStyle={s.selectionContent} showsVerticalScrollIndicator={false}>
      <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        <Welcome {...hero} isWide={width >= LEAST_WIDTH_WITH_PICTURE} isSmall={isSmall} />
      </View>
      {/* The error is shown here, next to the button that caused it. */}
      {actionError !== '' && (
        <Label style={s.error} role="alert">
          {actionError}
        </Label>
      )}
      {children}
      <PracticeProgress usage={usage} isCompact={compact || isSmall} />
      <Benefits isCompact={compact || isSmall} />
    </ScrollView>
  );
}

/**
 * Picks its fields from the selector's props, so the types of the two can't drift apart.
 */
type WelcomeProps = Pick<
  SceneSelectorProps,
  'categories' | 'selectedRoleId' | 'activeRole' | 'onSelectScene' | 'onStart' | 'isCreating'
> & {
  isWide: boolean;
  isSmall: boolean;
};

/**
 * The size flags come from the measured content, while the hint depends on the window's height,
 * since that decides how much fits above the fold.
 */
function Welcome({
  categories,
  selectedRoleId,
  activeRole,
  onSelectScene,
  onStart,
  isCreating,
  isWide,
  isSmall,
}: WelcomeProps) {
  const s = useAiTalkStyles();
  const { dark } = useAppTheme();
  const { height } = useWindow();
  // A session needs a coach, so the button also stays disabled until a coach's number is known.
  const cantStart = isCreating || !selectedRoleId;
  return (
    <LinearGradient
      colors={HERO_GROUND[dark ? 'dark' : 'light']}
      locations={[0, 0.48, 1]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[s.welcomeHero, !isWide && s.welcomeHeroWithoutVisual]}
    >
      <View style={s.heroTop}>
        <View style={s.heroContent}>
          <Label style={s.welcomeTitle}>
            准备好开始一段<Label style={s.welcomeTitleAccent}>{WHOLE_WORD}</Label>了吗？{' '}
            <Label style={s.sparkle}>✦</Label>
          </Label>
          {height >= LEAST_HEIGHT_WITH_HINT && (
            <Label style={s.topicHint}>
              选择一个场景，或直接点击开始练习{'\n'}和 {activeRole?.name ?? 'Ella'} 进行自然流畅的英语对话。
            </Label>
          )}
          <View style={s.heroActionRow}>
            <Press
              styles={[s.heroStartButton, cantStart && s.heroStartButtonDisabled]}
              disabled={cantStart}
              onPress={onStart}
            >
              {!isCreating && <Icon name="microphone" size={20} color={ON_MAIN} />}
              <Label style={s.heroStartButtonText}>{isCreating ? '正在进入会话…' : '开始练习'}</Label>
            </Press>
          </View>
        </View>
        {isWide && <HeroPicture coach={activeRole} />}
      </View>
      <FeaturedScenes categories={categories} isSmall={isSmall} isLocked={isCreating} onSelectScene={onSelectScene} />
    </LinearGradient>
  );
}

/**
 * Heights (px) of the bars in the voice card. The list is fixed, which is why the index can serve
 * as the key.
 */
const VOICE_BARS = [13, 23, 17, 31, 19, 25, 14];

/**
 * Purely decorative: pointerEvents is off, so touches pass through the picture. A coach without a
 * portrait, or no coach at all, gets a waveform icon instead.
 */
function HeroPicture({ coach }: { coach?: Coach }) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  const portrait = getRoleAvatar(coach);
  return (
    <View style={s.heroVisualColumn} pointerEvents="none">
      <View style={s.heroIllustrationVisual}>
        {portrait ? (
          <Image source={portrait} style={s.heroTeacherImageVisual} resizeMode="contain" />
        ) : (
          <Icon name="waveform" size={120} color={accent} />
        )}
      </View>
      <View style={s.heroVoiceCardVisual}>
        <View style={s.voiceBars}>
          {VOICE_BARS.map((height, index) => (
            <View key={index} style={[s.voiceBar, { height }]} />
          ))}
        </View>
      </View>
      <View style={s.heroHelloVisual}>
        <View style={s.heroHelloTail} />
        <Label style={s.heroHelloText}>Hello!</Label>
      </View>
    </View>
  );
}

/** The scenes on the three cards, by their numbers in `services/conversation/scenes`. */
const FEATURED = [
  { sceneId: 32, icon: 'music-note', disc: 'featureIconPurple', color: SCENE_ICON_COLORS.light.song },
  { sceneId: 23, icon: 'silverware-fork-knife', disc: 'featureIconBlue', color: SCENE_ICON_COLORS.light.restaurant },
  {
    sceneId: 13,
    icon: 'briefcase-account-outline',
    disc: 'featureIconGreen',
    color: SCENE_ICON_COLORS.light.interview,
  },
] as const;

/**
 * The cards are locked while a session is being created, so a second scene can't be started
 * meanwhile.
 */
type FeaturedProps = Pick<SceneSelectorProps, 'categories' | 'onSelectScene'> & { isSmall: boolean; isLocked: boolean };

function FeaturedScenes({ categories, isSmall, isLocked, onSelectScene }: FeaturedProps) {
  const s = useAiTalkStyles();
  const { dark } = useAppTheme();
  const { chevron } = useIconColors();
  // A category may come without scenes and then adds nothing to the list.
  const scenes = categories.flatMap((category) => category.scenes ?? []);
  // Keeps the order of FEATURED, not that of the catalogue. A featured scene that the catalogue
  // lacks yields an empty array, which flatMap drops, so with two of the three found there are two
  // cards and no gap.
  const shown = FEATURED.flatMap((look) => {
    // Compares as numbers, so an id that arrives as the text "13" still matches 13.
    const scene = scenes.find(({ sceneId }) => Number(sceneId) === look.sceneId);
    // The scene is spread last, so its own sceneId is the one passed on when the card is pressed,
    // in the form the catalogue gave it.
    return scene ? [{ ...look, ...scene }] : [];
  });
  return (
    <View style={[s.featureGrid, isSmall && s.featureGridCompact]}>
      {shown.map(({ sceneId, icon, disc, color, name, description }, index) => (
        <Press
          key={sceneId}
          label={name}
          styles={[s.featureCard, isSmall && s.featureCardCompact]}
          disabled={isLocked}
          onPress={() => onSelectScene(sceneId)}
        >
          <View style={[s.featureIcon, isSmall && s.featureIconCompact, s[disc]]}>
            <Icon name={icon} size={isSmall ? 18 : 21} color={dark ? SCENE_ICON_COLORS.dark[index] : color} />
          </View>
          <View style={[s.featureCopy, isSmall && s.featureCopyCompact]}>
            <Label style={[s.featureTitle, isSmall && s.featureTitleCompact]} numberOfLines={1}>
              {name}
            </Label>
            {!isSmall && (
              <Label style={s.featureDescription} numberOfLines={1}>
                {description || '点击开始练习'}
              </Label>
            )}
          </View>
          {!isSmall && <Icon name="chevron-right" size={18} color={chevron} />}
        </Press>
      ))}
    </View>
  );
}

/**
 * The titles double as list keys, so they must differ from one another.
 */
const BENEFITS: readonly { icon: IconName; title: string; text: string }[] = [
  { icon: 'waveform', title: '实时反馈', text: '即时纠错与建议' },
  { icon: 'star-four-points', title: '发音评分', text: '精确到音素级别' },
  { icon: 'message-text', title: '表达建议', text: '更地道的表达方式' },
  { icon: 'history', title: '对话回顾', text: '复习与巩固提升' },
];

/**
 * Takes the same compact flag as the progress card above it, so both change their layout at the
 * same width.
 */
function Benefits({ isCompact }: { isCompact: boolean }) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  return (
    <View style={[s.benefitStrip, isCompact && s.benefitStripCompact]}>
      {BENEFITS.map(({ icon, title, text }) => (
        <View key={title} style={[s.benefitItem, isCompact && s.benefitItemCompact]}>
          <View style={s.benefitIcon}>
            <Icon name={icon} size={19} color={accent} />
          </View>
          <View style={s.benefitCopy}>
            <Label style={s.benefitTitle}>{title}</Label>
            <Label style={s.benefitDescription}>{text}</Label>
          </View>
        </View>
      ))}
    </View>
  );
}
