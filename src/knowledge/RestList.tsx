import { useEffect, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useIsMobile } from '@/app/screen/useWindow';
import { getArticleKey } from './catalogueRules';
import { ItemCard } from './ItemCard';
import type { KnowledgeCatalogEntry } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';

type RestListProps = { items: KnowledgeCatalogEntry[]; onOpen: (item: KnowledgeCatalogEntry) => void };

const unfold = (height: Animated.Value, fade: Animated.Value) =>
  Animated.parallel([
    Animated.timing(height, { toValue: 1, duration: 320, easing: Easing.out(Easing.cubic), useNativeDriver: false }),
    Animated.timing(fade, {
      toValue: 1,
      duration: 190,
      delay: 80,
      easing: Easing.out(Easing.quad),
      useNativeDriver: false,
    }),
  ]);

const fold = (height: Animated.Value, fade: Animated.Value) =>
  Animated.sequence([
    Animated.timing(fade, { toValue: 0, duration: 110, easing: Easing.out(Easing.quad), useNativeDriver: false }),
    Animated.timing(height, { toValue: 0, duration: 260, easing: Easing.inOut(Easing.cubic), useNativeDriver: false }),
  ]);

/** All that isn't recommended: it unfolds when asked for. */
export function RestList({ items, onOpen }: RestListProps) {
  const isMobile = useIsMobile();
  const { accentInk, card } = useKnowledgeLook();
  const [isOpen, setIsOpen] = useState(false);
  const [isPresent, setIsPresent] = useState(false);
  const [measured, setMeasured] = useState(0);
  const [{ height, fade }] = useState(() => ({ height: new Animated.Value(0), fade: new Animated.Value(0) }));

  useEffect(() => {
    if (!isPresent) return;
    const move = (isOpen ? unfold : fold)(height, fade);
    move.start(({ finished }) => finished && !isOpen && setIsPresent(false));
    return () => move.stop();
  }, [isOpen, isPresent, height, fade]);

  function toggle(): void {
    setIsOpen(!isOpen);
    setIsPresent(true);
  }

  const whole = measured || items.length * (isMobile ? 174 : 142);
  const slide = fade.interpolate({ inputRange: [0, 1], outputRange: [-10, 0] });
  return (
    <View>
      {isPresent ? (
        <Animated.View
          style={[styles.clip, { height: Animated.multiply(height, whole), pointerEvents: isOpen ? 'auto' : 'none' }]}
        >
          <Animated.View
            onLayout={({ nativeEvent }) => setMeasured(Math.ceil(nativeEvent.layout.height))}
            style={[styles.content, { opacity: fade, transform: [{ translateY: slide }] }]}
          >
            {items.map((item, place) => (
              <ItemCard key={getArticleKey(item, place)} item={item} onOpen={onOpen} />
            ))}
          </Animated.View>
        </Animated.View>
      ) : null}
      <Pressable role="button" aria-expanded={isOpen} onPress={toggle} style={whenPressed([card, styles.button])}>
        <Label style={[styles.label, { color: accentInk }]}>{isOpen ? '收起' : '展开全部'}</Label>
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={20} color={accentInk} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  content: { position: 'absolute', left: 0, right: 0, top: 0 },
  button: { minHeight: 46, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  label: { fontSize: 15, fontWeight: '600' },
});
