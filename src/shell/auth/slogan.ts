/**
 * Holds the slogan text, which promises an immersive English learning experience.
 */
export const SLOGAN = '沉浸式英语学习体验';
