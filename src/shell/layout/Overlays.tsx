import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { closeOverlay, type OverlayName, useOverlays } from '@/dialogs/overlays';
import { overlays } from '../screens';

/** What lies over the main pages. It stays as it is when the window changes its width. */
export function Overlays() {
  // Whoever signs in next finds none of them open.
  useEffect(() => () => useOverlays.setState({ open: [] }), []);
  return (Object.keys(overlays) as OverlayName[]).map((name) => <Overlay key={name} name={name} />);
}

function Overlay({ name }: { name: OverlayName }) {
  const level = useOverlays(({ open }) => open.indexOf(name));
  const isOpen = level >= 0;
  // Once opened it stays: what it says when it is done is shown after it has closed.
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
