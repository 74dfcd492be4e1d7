/** Colours of the badge at a lesson's end, for each style of badge. */
export const COMPLETION_BADGES = {
  default: {
    nativeBackgroundColor: 'rgba(139,92,246,0.14)',
    nativeBorderColor: 'rgba(139,92,246,0.28)',
    nativeTextColor: '#7c3aed',
  },
  confettiTube: {
    nativeBackgroundColor: 'rgba(59,130,246,0.16)',
    nativeBorderColor: 'rgba(59,130,246,0.3)',
    nativeTextColor: '#2563eb',
  },
  trophyCup: {
    nativeBackgroundColor: 'rgba(234,179,8,0.16)',
    nativeBorderColor: 'rgba(234,179,8,0.3)',
    nativeTextColor: '#ca8a04',
  },
};
