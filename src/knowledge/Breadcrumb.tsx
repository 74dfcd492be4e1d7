/*
 * Draws the path to the current page as a row of texts with slashes between them. A crumb with an
 * open function is a link in the accent ink, and one without is plain soft text.
 */
import { Fragment } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useKnowledgeLook } from './knowledgeLook';

/** The current page has no `open`. */
type Crumb = { text: string; open?: () => void };

export function Breadcrumb({ crumbs }: { crumbs: Crumb[] }) {
  const { soft, accentInk } = useKnowledgeLook();
  // Crumbs without text are dropped before the index is counted, so the first one shown never has
  // a slash before it: the texts "", "A" and "B" give "A / B". A caller may therefore pass a crumb
  // whose text is still empty.
  return (
    <View role="navigation" aria-label="所在位置" style={styles.row}>
      {crumbs
        .filter(({ text }) => text)
        .map(({ text, open }, place) => (
          <Fragment key={place}>
            {place ? <Label style={[styles.text, soft]}>/</Label> : null}
            {open ? (
              <Pressable role="link" hitSlop={10} onPress={open} style={whenPressed()}>
                <Label style={[styles.text, { color: accentInk }]}>{text}</Label>
              </Pressable>
            ) : (
              <Label style={[styles.text, soft]}>{text}</Label>
            )}
          </Fragment>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  text: { fontSize: 14, lineHeight: 22 },
});
