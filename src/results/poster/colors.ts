// The poster looks the same in both themes.

export const GOLD = '#F5D696';
export const POSTER = {
  ground: '#0a0230',
  avatarGround: 'rgba(255, 255, 255, 0.32)',
  nameShadow: 'rgba(0, 0, 0, 0.5)',
  frame: 'rgba(245, 214, 150, 0.55)',
  frameGround: 'rgba(12, 4, 40, 0.5)',
  chinese: 'rgba(255, 255, 255, 0.78)',
};
