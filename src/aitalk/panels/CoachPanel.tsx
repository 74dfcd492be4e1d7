/*
 * Shows the coaches as a grid of cards, followed by the study settings and whatever the caller
 * adds below. Neither the chosen coach nor the settings are stored here: presses go out through
 * the callbacks, and the new values come back as props. The only local state is whether the list
 * of speech rates is unfolded. A lock on the panel reaches the coach cards alone, so the settings
 * can still be changed meanwhile.
 */
import { useState, type ReactNode } from 'react';
import { Image, ScrollView, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { ON_MAIN } from '@/app/theme/roles';
import type { Coach } from '../aiTalkApi';
import { getRoleAvatar } from '../coachPictures';
import {
  DIFFICULTY_LEVELS,
  DISPLAY_SWITCHES,
  rateLabel,
  settingsOfLevel,
  SPEECH_RATES,
  type TalkSettings,
} from '../levels';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';

/**
 * The names settings and onChangeSettings must match those StudySettings expects, because
 * CoachPanel passes them on as a group.
 */
type CoachPanelProps = {
  title: string;
  roles: Coach[];
  /**
   * Null means that no card is marked. Otherwise ids are compared as numbers, so "2" and 2 are the
   * same coach.
   */
  selectedRoleId: Coach['roleId'] | null;
  /**
   * Compared as text, unlike the selected id, so it has to be the string form of a role's id.
   */
  previewingRoleId: string | null;
  isLocked: boolean;
  onSelectRole(role: Coach): unknown;
  settings: TalkSettings;
  /**
   * Receives just the fields that changed, so the receiver must merge them into the current
   * settings rather than replace them.
   */
  onChangeSettings(changes: Partial<TalkSettings>): void;
  children?: ReactNode;
};

/** The panel in which the learner chooses a coach, a level, and what the chat shows. */
export function CoachPanel({
  title,
  roles,
  selectedRoleId,
  previewingRoleId,
  isLocked,
  onSelectRole,
  children,
  ...settings
}: CoachPanelProps) {
  // Title, cards, settings and children share one scroll view, so the whole panel scrolls together
  // when it is taller than its space.
  const s = useAiTalkStyles();
  return (
    <View style={s.coachPanel}>
      <ScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
        <Label style={s.coachPanelTitle}>{title}</Label>
        <View style={s.coachGrid}>
          {roles.map((role) => (
            <CoachCard
              key={role.roleId}
              role={role}
              isSelected={selectedRoleId !== null && Number(role.roleId) === Number(selectedRoleId)}
              isPreviewing={previewingRoleId === String(role.roleId)}
              isLocked={isLocked}
              onPress={() => onSelectRole(role)}
            />
          ))}
        </View>
        <StudySettings {...settings} />
        {children}
      </ScrollView>
    </View>
  );
}

/**
 * The card gets finished flags instead of ids, which leaves the comparing of ids to CoachPanel.
 */
type CoachCardProps = {
  role: Coach;
  isSelected: boolean;
  isPreviewing: boolean;
  isLocked: boolean;
  onPress(): unknown;
};

/**
 * A selected card carries a badge: a waveform while the coach's voice is being previewed, a check
 * mark otherwise. The preview flag has no effect on a card that isn't selected.
 */
function CoachCard({ role, isSelected, isPreviewing, isLocked, onPress }: CoachCardProps) {
  const s = useAiTalkStyles();
  // Without a picture, the card shows the first character of the coach's name, or "A" if there is
  // no name.
  const picture = getRoleAvatar(role);
  // Missing labels become empty text, so the separator stays but the word "undefined" never
  // appears. The same text serves the visible line and the spoken label.
  const about = `${role.accentLabel ?? ''}｜${role.genderLabel ?? ''}`;
  return (
    <Press
      label={`${role.name ?? 'AI 助教'}，${about}`}
      state={{ selected: isSelected }}
      styles={[s.coachCard, isSelected && s.coachCardActive, isLocked && s.settingRowDisabled]}
      disabled={isLocked}
      onPress={onPress}
    >
      {picture ? (
        <View style={s.coachAvatarViewport}>
          <Image source={picture} style={s.coachAvatarImage} resizeMode="contain" />
        </View>
      ) : (
        <View style={[s.coachAvatar, isSelected && s.coachAvatarActive]}>
          <Label style={[s.coachAvatarText, isSelected && s.coachAvatarTextActive]}>{role.name?.[0] ?? 'A'}</Label>
        </View>
      )}
      {isSelected && (
        <View style={s.coachSelected}>
          <Icon name={isPreviewing ? 'waveform' : 'check'} size={14} color={ON_MAIN} />
        </View>
      )}
      <Label style={s.coachName} numberOfLines={1}>
        {role.name}
      </Label>
      <Label style={s.coachMeta} numberOfLines={1}>
        {about}
      </Label>
    </Press>
  );
}

/**
 * Combines three kinds of control that report through the same callback: a level sends what
 * settingsOfLevel returns for it, a rate sends ttsRate, and a switch sends its own field.
 */
function StudySettings({ settings, onChangeSettings }: Pick<CoachPanelProps, 'settings' | 'onChangeSettings'>) {
  const s = useAiTalkStyles();
  const { muted, accent } = useIconColors();
  // Lives here and not in the settings, so the list is folded again whenever the panel is mounted
  // anew.
  const [isChoosingRate, setIsChoosingRate] = useState(false);
  return (
    <View style={s.settingsCard}>
      <View style={s.settingsTitleRow}>
        <Label style={s.sideCardTitle}>学习设置</Label>
      </View>
      <View style={s.settingRows}>
        <View style={s.difficultySettingChoices}>
          {DIFFICULTY_LEVELS.map(({ id, name }) => (
            <Choice
              key={id}
              label={name}
              isChosen={settings.level === id}
              onPress={() => onChangeSettings(settingsOfLevel(id))}
            />
          ))}
        </View>
        <Press
          label={`语速，${rateLabel(settings.ttsRate)}`}
          state={{ expanded: isChoosingRate }}
          styles={s.settingRow}
          onPress={() => setIsChoosingRate(!isChoosingRate)}
        >
          <View style={s.settingRowLabel}>
            <Icon name="gauge" size={18} color={accent} />
            <Label style={s.settingLabel}>语速</Label>
          </View>
          <View style={s.settingRowLabel}>
            <Label style={s.settingValue}>{rateLabel(settings.ttsRate)}</Label>
            <Icon name={isChoosingRate ? 'chevron-up' : 'chevron-down'} size={18} color={muted} />
          </View>
        </Press>
        {isChoosingRate && (
          <View style={s.settingChoices}>
            {SPEECH_RATES.map(({ rate, label }) => (
              <Choice
                key={rate}
                label={label}
                isChosen={settings.ttsRate === rate}
                onPress={() => {
                  // Choosing a rate also folds the list. The row above it then shows the label of
                  // the new rate, once the changed settings come back as props.
                  onChangeSettings({ ttsRate: rate });
                  setIsChoosingRate(false);
                }}
              />
            ))}
          </View>
        )}
        {DISPLAY_SWITCHES.map(([name, label]) => {
          // The first item of each pair is the name of a field in the settings. The same name
          // reads the value here and, as a computed key, writes its opposite on press.
          const isOn = settings[name];
          return (
            <Press
              key={name}
              label={label}
              role="switch"
              state={{ checked: isOn }}
              styles={s.settingRow}
              onPress={() => onChangeSettings({ [name]: !isOn })}
            >
              <View style={s.settingRowLabel}>
                <Icon name="lightbulb-outline" size={18} color={accent} />
                <Label style={s.settingLabel}>{label}</Label>
              </View>
              <View style={[s.feedbackSwitch, !isOn && s.feedbackSwitchOff]}>
                <View style={s.feedbackSwitchDot} />
              </View>
            </Press>
          );
        })}
      </View>
    </View>
  );
}

/**
 * One option of a group, used for levels and speech rates alike. It doesn't know its group: the
 * caller decides which option is chosen, so exclusivity comes from comparing each option with a
 * single value.
 */
function Choice({ label, isChosen, onPress }: { label: string; isChosen: boolean; onPress(): void }) {
  const s = useAiTalkStyles();
  return (
    <Press
      state={{ selected: isChosen }}
      styles={[s.settingChoice, isChosen && s.settingChoiceActive]}
      onPress={onPress}
    >
      <Label style={[s.settingChoiceText, isChosen && s.settingChoiceTextActive]}>{label}</Label>
    </Press>
  );
}
