import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { closeOverlay, type OverlayName, useOverlays } from '@/dialogs/overlays';
import { overlays } from '../screens';

/** Dialogs are rendered outside the pages, to keep their state when the layout changes. */
export function Overlays() {
  // Close all dialogs at sign-out, so that the next learner finds none open.
  useEffect(() => () => useOverlays.setState({ open: [] }), []);
  return (Object.keys(overlays) as OverlayName[]).map((name) => <Overlay key={name} name={name} />);
}

function Overlay({ name }: { name: OverlayName }) {
  const level = useOverlays(({ open }) => open.indexOf(name));
  const isOpen = level >= 0;
  // A closed dialog stays rendered, so that it can fade out.
  const [wasOpened, setWasOpened] = useState(isOpen);
  if (isOpen && !wasOpened) setWasOpened(true);
  if (!wasOpened) return null;
  const Content = overlays[name];
  return (
    <View style={[styles.layer, { zIndex: 4000 + level }]}>
      <Content visible={isOpen} onClose={() => closeOverlay(name)} />
    </View>
  );
}

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } });
