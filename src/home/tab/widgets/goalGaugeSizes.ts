import { clamp } from '@/app/values/values';

const { max, min, round } = Math;

/** The half ring and the two texts in it, for the room that a panel has. */
export function goalGaugeSizes(panelWidth: number, panelHeight: number, scale = 1) {
  const width = max(200, panelWidth || 320);
  const height = max(124, panelHeight || 190);
  const size = clamp(min(width / 460, height / 210), 0.78, 1.12);
  const baseline = 0.86 * height;
  const radius = min(0.39 * width, 0.74 * height);
  const lift = max(10, round(16 * size));
  const caption = { fontSize: min(14, 14 * scale), lineHeight: min(18, 18 * scale) };
  const value = { fontSize: min(36, 36 * scale), lineHeight: min(42, 42 * scale) };
  const captionTop = baseline - caption.lineHeight - max(0, round(2 * size)) - lift;
  const insideRing = max(8, baseline - 0.34 * radius - value.lineHeight / 2 - lift);
  const aboveCaption = captionTop - max(4, round(5 * size)) - value.lineHeight;
  const stroke = max(7, 10 * size);
  return {
    /** A panel higher than its ring shows it in the middle. */
    marginTop: -max(0, round((baseline - radius - (height - baseline)) / 2)),
    ring: { width, height, baseline, radius, stroke },
    caption: { ...caption, top: captionTop },
    value: { ...value, top: min(insideRing, aboveCaption) },
  };
}
