// No page uses this panel yet (see knip.config.ts).

import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import { Veil } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { styles } from '@/text/lessonStyles';
import { useLessonColors } from '@/text/lessonStyles/colors';
import { ON_ACCENT } from './colors';

/**
 * The caller holds both settings. The panel shows the values it is given and reports a change
 * through the setters, so a switch moves once the new value comes back as a prop.
 */
type SoundSettingsPanelProps = {
  visible: boolean;
  keyboardSound: boolean;
  effectSound: boolean;
  setKeyboardSound: (isOn: boolean) => void;
  setEffectSound: (isOn: boolean) => void;
  /**
   * Called when the veil is pressed, and passed to the dialog window for its own ways of closing.
   */
  onClose: () => void;
};

/**
 * Needed as a number to work out how far left the panel would reach in a narrow window.
 */
const WIDTH = 280;
/** Distance of the toolbar's sound button from the right edge. */
const RIGHT = 176;
/**
 * The gap kept free at the left edge of the window when the panel can't stand at its usual
 * distance from the right.
 */
const LEAST_MARGIN = 12;

/** Switches for the typing sound and the sounds for right and wrong answers. */
export function SoundSettingsPanel({ visible, onClose, ...sounds }: SoundSettingsPanelProps) {
  const colors = useLessonColors();
  const window = useWindow();
  // The insets shift the panel in both directions: it stands 12 below the top one, and the right
  // one is added to the button's distance.
  const { top, right } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  // The smaller distance wins. Without an inset, a window 1000 wide gives min(176, 708) = 176,
  // below the button. One 400 wide gives min(176, 108) = 108, so the panel moves right until 400 -
  // 108 - 280 = 12 is left on its other side. The limit takes over below a width of 176 + 280 + 12
  // = 468.
  const place = Math.min(right + RIGHT, window.width - WIDTH - LEAST_MARGIN);
  return (
    <DialogWindow visible={visible} title="音效设置" onClose={onClose}>
      <Veil color={colors.toolPanelOverlay} onPress={onClose} />
      <View style={[own.place, { top: top + 12, right: place }]}>
        <View style={styles.toolPanelArrow} />
        <View style={styles.soundPanelContainer}>
          <LinearGradient
            colors={[colors.info, colors.primary]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={styles.soundPanelHeader}
          >
            <Icon name="volume-high" size={18} color={ON_ACCENT} />
            <Label role="heading" style={styles.soundPanelTitle}>
              音效设置
            </Label>
          </LinearGradient>
          <View style={styles.soundPanelContent}>
            <SoundSwitch
              icon="keyboard"
              color={colors.info}
              tile={colors.infoContainer}
              title="按键音"
              description="键盘打字音效"
              isOn={sounds.keyboardSound}
              onChange={sounds.setKeyboardSound}
            />
            <SoundSwitch
              icon="music-note"
              color={colors.primary}
              tile={colors.primaryContainer}
              title="效果音"
              description="答题音效反馈"
              isOn={sounds.effectSound}
              onChange={sounds.setEffectSound}
            />
          </View>
        </View>
      </View>
    </DialogWindow>
  );
}

type SoundSwitchProps = {
  icon: IconName;
  color: string;
  /**
   * Background behind the icon, while `color` is for the icon itself.
   */
  tile: string;
  title: string;
  description: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
};

/**
 * The whole row is the switch, for pressing and for screen readers; the track and thumb at its end
 * just draw the state. The new value is the opposite of the `isOn` prop, as the row keeps no
 * state.
 */
const SoundSwitch = ({ icon, color, tile, title, description, isOn, onChange }: SoundSwitchProps) => (
  <Pressable
    role="switch"
    aria-checked={isOn}
    aria-label={title}
    onPress={() => onChange(!isOn)}
    style={whenPressed(styles.soundPanelItem)}
  >
    <View style={styles.soundPanelItemLeft}>
      <View style={[styles.soundPanelItemIcon, { backgroundColor: tile }]}>
        <Icon name={icon} size={20} color={color} />
      </View>
      <View>
        <Label style={styles.soundPanelItemTitle}>{title}</Label>
        <Label style={styles.soundPanelItemDesc}>{description}</Label>
      </View>
    </View>
    <View style={[styles.switchTrack, isOn && styles.switchTrackActive]}>
      <View style={[styles.switchThumb, isOn && styles.switchThumbActive]} />
    </View>
  </Pressable>
);

/**
 * Named apart from `styles`, which is the shared style sheet of the lessons.
 */
const own = StyleSheet.create({ place: { position: 'absolute' } });
