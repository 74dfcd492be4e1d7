/*
 * Draws the tabs as a row that scrolls sideways and keeps the active one in view. Each tab records
 * its horizontal place when it is laid out, and `show` scrolls to the recorded place. This happens
 * without animation when the active tab is laid out, and with animation when a tab is pressed.
 * Which tab is active is decided by the caller.
 */
import { type ComponentRef, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { ACCENT, usePanelColors } from './colors';
import type { SettingsTab, SettingsTabKey } from './tabs';

type TabStripProps = { tabs: readonly SettingsTab[]; active: SettingsTabKey; onSelect: (key: SettingsTabKey) => void };

/** How much of the previous tab stays visible, to show that the tabs can be scrolled. */
const PEEK = 40;

/** The tabs in one row, scrolled to the active one if there isn't room for all. */
export function TabStrip({ tabs, active, onSelect }: TabStripProps) {
  const colors = usePanelColors();
  const strip = useRef<ComponentRef<typeof ScrollView>>(null);
  // A ref and not state, because a new measurement needs no new render.
  const places = useRef(new Map<SettingsTabKey, number>());
  // A tab at 200 scrolls the strip to 200 - 40 = 160. One at 30 would give -10, so the strip goes
  // to 0, as it does for a tab that hasn't been measured yet.
  const show = (key: SettingsTabKey, animated: boolean) =>
    strip.current?.scrollTo({ x: Math.max(0, (places.current.get(key) ?? 0) - PEEK), animated });
  return (
    <ScrollView
      ref={strip}
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, { borderColor: colors.edge }]}
      contentContainerStyle={styles.tabs}
    >
      <View role="tablist" style={styles.tabs}>
        {tabs.map(({ key, label }) => {
          // Taken from the prop, so a pressed tab is highlighted once the caller has passed it
          // back as `active`.
          const isActive = key === active;
          return (
            <Pressable
              key={key}
              role="tab"
              aria-selected={isActive}
              onLayout={({ nativeEvent }) => {
                places.current.set(key, nativeEvent.layout.x);
                // Must come after the place is stored, since `show` reads it from the map. Without
                // animation, the strip doesn't visibly travel when the panel opens.
                if (isActive) show(key, false);
              }}
              onPress={() => {
                onSelect(key);
                // Scrolls by the pressed `key`, without waiting for `active` to change.
                show(key, true);
              }}
              style={whenPressed([styles.tab, isActive && styles.activeTab])}
            >
              <Label
                style={[
                  styles.tabText,
                  isActive ? [styles.activeText, { color: colors.accent }] : { color: colors.quiet },
                ]}
              >
                {label}
              </Label>
            </Pressable>
          );
        })}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, borderBottomWidth: 1 },
  tabs: { flexDirection: 'row', paddingHorizontal: 4 },
  tab: {
    justifyContent: 'center',
    height: 44,
    paddingHorizontal: 8, // narrow enough to show on a phone that a fifth tab follows
    borderBottomWidth: 2,
    borderColor: 'transparent',
  },
  activeTab: { borderColor: ACCENT },
  tabText: { fontSize: 13 },
  activeText: { fontWeight: '600' },
});
