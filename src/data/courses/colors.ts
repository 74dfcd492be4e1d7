/**
 * Colours for each kind of practice, in a light and a dark variant: a translucent background `bg`
 * and an opaque foreground `fg`. Dark variants pair a brighter foreground with a less transparent
 * background.
 */
export const PRACTICE_TINTS = {
  study: {
    light: { bg: 'rgba(59,130,246,0.14)', fg: '#2563eb' },
    dark: { bg: 'rgba(37,99,235,0.22)', fg: '#60a5fa' },
  },
  writing: {
    light: { bg: 'rgba(99,102,241,0.12)', fg: '#6157f4' },
    dark: { bg: 'rgba(99,102,241,0.24)', fg: '#818cf8' },
  },
  speaking: {
    light: { bg: 'rgba(244,63,94,0.14)', fg: '#e11d48' },
    dark: { bg: 'rgba(244,63,94,0.20)', fg: '#fb7185' },
  },
  choosing: {
    light: { bg: 'rgba(6,182,212,0.14)', fg: '#0891b2' },
    dark: { bg: 'rgba(6,182,212,0.20)', fg: '#22d3ee' },
  },
  listening: {
    light: { bg: 'rgba(16,185,129,0.14)', fg: '#059669' },
    dark: { bg: 'rgba(16,185,129,0.20)', fg: '#34d399' },
  },
};
